using System.Numerics;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

/// <summary>The camp in play, with everything but a window and the player's fingers.</summary>
internal sealed class CampGame : IDisposable
{
    private readonly GameWorld world = new();
    private readonly string folder;
    private readonly GameSystems systems;
    private TemporaryFolder? ownFolder;

    public CampGame()
        : this(new TemporaryFolder())
    {
    }

    /// <summary>Goes on with the saved game in the folder, or starts a new one there.</summary>
    public CampGame(string folder)
    {
        this.folder = folder;
        PlayerFolder.Current = folder;
        PresentationTemplates.Register();
        MainCamera.Create(Stage.Current);
        StartServices();
        GameServices.Data.LoadDB();
        AppServices.Tutorial.Initialize();
        systems = new GameSystems(Contexts);
        systems.Initialize();
    }

    private CampGame(TemporaryFolder ownFolder)
        : this(ownFolder.Path) => this.ownFolder = ownFolder;

    public Contexts Contexts => world.Contexts;

    public GameContext Context => Contexts.game;

    public List<string> Errors => world.Errors;

    public SilentSoundPlayer Sound { get; } = new();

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

    public GameEntity Tile(Vector2Int cell) =>
        Grid.Get(CampBoard.Tiles, cell, out var tile) ? tile : throw new ArgumentException($"No ground at {cell}.");

    public void Frame(float seconds = 1 / 60f)
    {
        Stage.Current.Step(seconds);
        systems.Execute();
        systems.Cleanup();
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Frame();
        }
    }

    /// <summary>The bytes that so many quiet frames allocate. The best of three counts: a collection in between blurs one.</summary>
    public long GetAllocation(int frames)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 3 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Frames(frames);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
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
        {
            entity.RemoveDragging();
        }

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

    /// <summary>What no lesson teaches counts as learnt: without theirs, the first level as played and the first chest as opened.</summary>
    public static void Teach(string lesson) =>
        AppServices.Tutorial.LoadGraph(TutorialContent.Load().graphs.Single(group => group.name == lesson).asset);

    /// <summary>Ends the game as a crash does, and starts it anew with what was saved, some time later.</summary>
    public CampGame Restart(int secondsAway = 0)
    {
        Close();
        using (var save = new SqliteConnection($"Data Source={Path.Combine(folder, "vrim_db.db")};Pooling=False"))
        {
            save.Open();
            using var command = save.CreateCommand();
            command.CommandText = $"UPDATE storage SET writeDate = strftime('%Y-%m-%d %H:%M:%f', writeDate, '{-secondsAway} seconds')";
            command.ExecuteNonQuery();
        }

        return new CampGame(folder) { ownFolder = ownFolder };
    }

    public void Dispose()
    {
        Close();
        ownFolder?.Dispose();
    }

    private void Close()
    {
        GameServices.Data.DB.Dispose();
        Stage.Current.Quit();
        world.Dispose();
    }

    private void StartServices()
    {
        LastGame.ForgetServices();
        var isStarted = false;
        ContextInitializer.Initialize();
        AppServices.Initialize(Sound, () => isStarted = true);
        while (!isStarted)
        {
            Stage.Current.Step(.1f);
        }
    }
}
