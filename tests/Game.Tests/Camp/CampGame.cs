using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Framework;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;
using Quorvel.Shadeforge.Camp;
using Quorvel.Shadeforge.Data;
using Quorvel.Shadeforge.Presentation;
using Quorvel.Shadeforge.Sounds;
using Quorvel.Tutorial;

namespace Quorvel.Game.Tests.Camp;

/// <summary>The camp in play, with everything but a window, views and the player's fingers.</summary>
internal sealed class CampGame : IDisposable
{
    private readonly GameWorld world = new();
    private readonly TemporaryFolder folder;
    private readonly Feature systems = new();

    public CampGame()
        : this(new TemporaryFolder())
    {
    }

    private CampGame(TemporaryFolder folder)
    {
        this.folder = folder;
        PlayerFolder.Current = folder.Path;
        StartServices();
        GameServices.Data.LoadDB();
        Stage.Current.Add("Camera").Add<Camera>();
        foreach (ISystem system in (ISystem[])
        [
            new InitializeGameSystem(Contexts), new GameStateSystems(Contexts), new InputSystems(Contexts),
            new CameraSystems(Contexts), new CampSystems(Contexts), new DestroyEntitySystem(Contexts),
        ])
        {
            systems.Add(system);
        }

        systems.Initialize();
    }

    public Contexts Contexts => world.Contexts;

    public GameContext Context => Contexts.game;

    public List<string> Errors => world.Errors;

    public EntityGrid Grid => CampBoard.Grid!;

    /// <summary>What lies on the board.</summary>
    public IEnumerable<GameEntity> Objects => Context.GetGroup(GameMatcher.CampObject);

    /// <summary>A plain board of living ground in place of the real camp.</summary>
    public void AddBoard(int width, int height)
    {
        world.AddCamp(width, height);
        Context.SetCampSession(new CampSessionComponent.Data { harvestedAuto = [], harvestedByUser = [] });
    }

    /// <summary>Goes to the real camp, out of whatever the game is in.</summary>
    public void Enter()
    {
        Context.ChangeStateWithTransition(GameState.Camp, -1);
        Frames(20);
        Assert.Equal(GameState.Camp, Context.gameState.currentState);
    }

    public GameEntity Add(string id, int x, int y) => GameServices.Entity.CreateCampObject(id, new Vector2Int(x, y));

    public GameEntity? At(int x, int y) => Grid.Get(CampBoard.Objects, new Vector2Int(x, y), out var entity) ? entity : null;

    public GameEntity Tile(Vector2Int cell) => Grid.Get(CampBoard.Tiles, cell, out var tile) ? tile : throw new ArgumentException($"No ground at {cell}.");

    public void Frame(float seconds = 1 / 60f)
    {
        Stage.Current.Step(seconds);
        systems.Execute();
        systems.Cleanup();
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Frame();
    }

    public void PickUp(GameEntity entity)
    {
        entity.isPickUp = true;
        Frame();
    }

    /// <summary>Moves the finger that holds the object and waits for the object to follow.</summary>
    public void Hold(GameEntity entity, Vector2 position)
    {
        for (var i = 0; i < 30; i++)
        {
            entity.ReplaceDragging(Context.camera.comp.WorldToScreen(position));
            Frame();
        }
    }

    public void Release(GameEntity entity)
    {
        LetGo(entity);
        Frame();
    }

    public void LetGo(GameEntity entity)
    {
        if (entity.hasDragging)
            entity.RemoveDragging();
        entity.isPickUp = false;
        entity.isPutDown = true;
    }

    /// <summary>Drags the object to the cell and lets it go there.</summary>
    public void Drop(GameEntity entity, int x, int y)
    {
        PickUp(entity);
        Hold(entity, Grid.Presenter.GetWorldPosition(new Vector2Int(x, y)));
        Release(entity);
    }

    /// <summary>Ends the game as a crash does, and starts it anew with what was saved.</summary>
    public CampGame Restart()
    {
        Close();
        return new CampGame(folder);
    }

    public void Dispose()
    {
        Close();
        folder.Dispose();
    }

    private void Close()
    {
        GameServices.Data.DB.Dispose();
        ServiceLocator.Reset();
        Quorvel.Framework.Context.Destroy();
        Stage.Current.Quit();
        world.Dispose();
    }

    private static void StartServices()
    {
        ServiceLocator.Reset();
        ContextInitializer.Initialize();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(new StoredSettings())),
            [typeof(IAnalyticsService)] = new AnalyticsService(),
            [typeof(IAudioService)] = new AudioService(new SilentSoundPlayer()),
            [typeof(TutorialService)] = new TutorialService(new NoTutorial()),
        });
    }

    private sealed class NoTutorial : ITutorialPersistency
    {
        public TutorialData Load() => new();

        public void Save(TutorialData data)
        {
        }
    }
}
