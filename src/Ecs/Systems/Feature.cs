namespace Quorvel.Ecs;

/// <summary>
/// Systems that run together, in each step in the order in which they were added. A feature is itself a system, so
/// features nest. Exceptions are left to the caller.
/// </summary>
public class Feature : IInitializeSystem, IExecuteSystem, ICleanupSystem, ITearDownSystem, IReactive
{
    private readonly List<ISystem> systems = [];
    private readonly List<IInitializeSystem> initialize = [];
    private readonly List<IExecuteSystem> execute = [];
    private readonly List<ICleanupSystem> cleanup = [];
    private readonly List<ITearDownSystem> tearDown = [];
    private readonly List<IReactive> reactive = [];

    public Feature(params ReadOnlySpan<ISystem> systems)
    {
        foreach (var system in systems)
        {
            Add(system);
        }
    }

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyList<ISystem> Systems => systems;

    /// <summary>What <see cref="Execute"/> runs, in order.</summary>
    public IReadOnlyList<IExecuteSystem> ExecuteSystems => execute;

    public Feature Add(ISystem system)
    {
        systems.Add(system);
        AddTo(initialize, system);
        AddTo(execute, system);
        AddTo(cleanup, system);
        AddTo(tearDown, system);
        AddTo(reactive, system);
        return this;
    }

    public void Initialize()
    {
        foreach (var system in initialize)
        {
            system.Initialize();
        }
    }

    public void Execute()
    {
        foreach (var system in execute)
        {
            system.Execute();
        }
    }

    public void Cleanup()
    {
        foreach (var system in cleanup)
        {
            system.Cleanup();
        }
    }

    public void TearDown()
    {
        foreach (var system in tearDown)
        {
            system.TearDown();
        }
    }

    /// <summary>Lets all reactive systems below gather changes again.</summary>
    public void Activate()
    {
        foreach (var system in reactive)
        {
            system.Activate();
        }
    }

    /// <summary>Stops all reactive systems below from gathering changes.</summary>
    public void Deactivate()
    {
        foreach (var system in reactive)
        {
            system.Deactivate();
        }
    }

    /// <summary>Makes all reactive systems below forget the changes they gathered.</summary>
    public void Clear()
    {
        foreach (var system in reactive)
        {
            system.Clear();
        }
    }

    private static void AddTo<T>(List<T> list, ISystem system)
    {
        if (system is T part)
        {
            list.Add(part);
        }
    }
}
