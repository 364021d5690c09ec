namespace Quorvel.Ecs;

/// <summary>Runs only for the entities that changed since its last run, each once, judged by their state at this moment.</summary>
public abstract class ReactiveSystem<TEntity> : IExecuteSystem, IReactive
    where TEntity : Entity
{
    private readonly Collector<TEntity> collector;
    private readonly List<TEntity> changed = [];

    /// <summary>Asks for the trigger at once, before the constructor of the derived class has run.</summary>
    protected ReactiveSystem(Context<TEntity> context) => collector = GetTrigger(context);

    public void Activate() => collector.Activate();

    public void Deactivate() => collector.Deactivate();

    public void Clear() => collector.Clear();

    public void Execute()
    {
        if (collector.Count == 0)
        {
            return;
        }

        try
        {
            // Cleared before anything else runs: a filter that throws must not meet the same entity in every frame.
            collector.CopyTo(changed);
            collector.Clear();
            var passed = 0;
            for (var i = 0; i < changed.Count; i++)
            {
                if (Filter(changed[i]))
                {
                    changed[passed++] = changed[i];
                }
            }

            changed.RemoveRange(passed, changed.Count - passed);
            if (passed > 0)
            {
                Execute(changed);
            }
        }
        finally
        {
            changed.Clear();
        }
    }

    protected abstract Collector<TEntity> GetTrigger(Context<TEntity> context);

    protected abstract bool Filter(TEntity entity);

    /// <summary>The list is reused: do not keep it.</summary>
    protected abstract void Execute(List<TEntity> entities);
}
