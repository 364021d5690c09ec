/*
 * Runs the presentation systems on a stage, over a GameWorld that holds the entities. The
 * constructor fills the static object pool and service locator, makes the camera, then lines up
 * input, camera, the caller's systems, views, events, effects and destruction, and hands them to a
 * Runner on the stage's root. A test puts things on the board with AddBoard and Add, and moves
 * time with Frame or Play; stepping the stage is what drives the Runner. Dispose tears the systems
 * down first, while stage and world still exist.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

/// <summary>A world that can be seen and touched: views, camera and fingers, without the rules of the camp.</summary>
internal sealed class ViewWorld : IDisposable
{
    private readonly GameWorld world = new();
    private readonly Feature systems = new();

    /// <param name="more">Systems that run after those for input, before the views.</param>
    public ViewWorld(params ReadOnlySpan<Func<Contexts, ISystem>> more)
    {
        PresentationTemplates.Register();
        SceneObjectPool.Instance = new SceneObjectPool();
        ServiceLocator.Instance.LoadServices(
            new OrderedDictionary<Type, IService> { [typeof(IAudioService)] = new AudioService(new SilentSoundPlayer()) });
        MainCamera.Create(Stage);
        systems.Add(new InputSystems(Contexts));
        systems.Add(new CameraSystems(Contexts));
        foreach (var create in more)
        {
            systems.Add(create(Contexts));
        }

        // DestroyViewSystem stands before DestroyEntitySystem, so a view is dealt with while its
        // entity can still be asked about it.
        foreach (var system in (ISystem[])
        [
            new AddViewSystem(Contexts), new GameEventSystems(Contexts), new VFXSystem(Contexts), new DestroyViewSystem(Contexts), new DestroyEntitySystem(Contexts),
        ])
        {
            systems.Add(system);
        }

        Input = Stage.Add("_Game").Add(new InputController());
        Stage.Root.Add(new Runner(systems));
        systems.Initialize();
    }

    /// <summary>
    /// Initializers run from top to bottom, so this takes the stage that is current once the
    /// GameWorld is built.
    /// </summary>
    public Stage Stage { get; } = Stage.Current;

    public InputController Input { get; }

    public Contexts Contexts => world.Contexts;

    public GameContext Context => Contexts.game;

    public GameEntity CameraEntity => Context.cameraEntity!;

    public List<string> Errors => world.Errors;

    public void AddBoard(int width, int height)
    {
        world.AddCamp(width, height);
        foreach (var tile in Context.GetGroup(GameMatcher.Tile))
        {
            // The tile stays in the Tile group without its prefab, so the group can be walked
            // meanwhile.
            tile.RemovePrefab();
        }
    }

    /// <summary>
    /// The config decides whether the object is placed by cell or by world position; the latter
    /// needs the grid that AddBoard lays. One frame runs before the entity is returned.
    /// </summary>
    public GameEntity Add(string id, int x, int y)
    {
        var cell = new Vector2Int(x, y);
        var entity = ConfigManager.GetConfigEntity(id)!.hasGridObject
            ? GameServices.Entity.CreateCampObject(id, cell)
            : GameServices.Entity.CreateCampObject(id, CampBoard.Grid!.Presenter.GetWorldPosition(cell));
        Frame();
        return entity;
    }

    /// <summary>A point on the screen where the object is seen.</summary>
    public Vector2 PointOf(GameEntity entity) =>
        CameraEntity.camera.comp.WorldToScreen(new Vector2(entity.position.value.X, entity.position.value.Y + .3f));

    public void Frame(float seconds = 1f / 60f)
    {
        Stage.Step(seconds);
        Stage.EndFrame();
    }

    public void Play(float seconds)
    {
        // Time is rounded to whole frames: .5 s gives 30, .01 s gives 1 and .005 s gives none.
        for (var i = 0; i < MathF.Round(seconds * 60f); i++)
        {
            Frame();
        }
    }

    public void Dispose()
    {
        systems.TearDown();
        Stage.Quit();
        world.Dispose();
    }

    /// <summary>As in the game, a fault loses the rest of its frame, clean-up included.</summary>
    private sealed class Runner(Feature systems) : SceneComponent, IEarlyStepped
    {
        public void EarlyStep()
        {
            systems.Execute();
            systems.Cleanup();
        }
    }
}
