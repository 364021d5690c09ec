using System.Runtime.ExceptionServices;

namespace Quorvel.Ecs;

/// <summary>
/// Systems that run together, in each step in the order in which they were added. A feature is itself a system, so
/// features nest. One that fails does not stop the others: the caller gets its exception when all have run.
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

    /// <param name="name">For whoever reads the call; it is not kept.</param>
    /// <param name="systems">The first systems.</param>
    public Feature(string name, params ReadOnlySpan<ISystem> systems)
        : this(systems)
    {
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

    /// <summary>Here the first exception ends it: later systems may build on what the earlier ones have made.</summary>
    public void Initialize()
    {
        foreach (var system in initialize)
        {
            system.Initialize();
        }
    }

    public void Execute() => RunAll(execute, static system => system.Execute());

    public void Cleanup() => RunAll(cleanup, static system => system.Cleanup());

    public void TearDown() => RunAll(tearDown, static system => system.TearDown());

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

    private static void RunAll<T>(List<T> systems, Action<T> step)
    {
        List<Exception>? faults = null;
        foreach (var system in systems)
        {
            try
            {
                step(system);
            }
            catch (Exception fault)
            {
                (faults ??= []).Add(fault);
            }
        }

        if (faults is [var only])
        {
            ExceptionDispatchInfo.Throw(only);
        }

        if (faults is not null)
        {
            throw new AggregateException(faults);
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
