namespace Quorvel.Ecs;

/// <summary>Runs only for the entities that changed since its last run, each once, judged by their state at this moment.</summary>
public abstract class ReactiveSystem<TEntity> : IExecuteSystem, IReactive
    where TEntity : Entity
{
    private readonly Collector<TEntity> collector;
    private readonly Trigger<TEntity>[] triggers;
    private readonly List<TEntity> changed = [];

    protected ReactiveSystem(Context<TEntity> context, params Trigger<TEntity>[] triggers)
    {
        this.triggers = triggers;
        collector = context.CreateCollector(triggers);
    }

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

    /// <summary>Judged when the system runs. Unless overridden: whether the entity still is what a trigger asks for.</summary>
    protected virtual bool Filter(TEntity entity)
    {
        foreach (var (matcher, change) in triggers)
        {
            if (change != TriggerEvent.Added || matcher.Matches(entity.ComponentIndices))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The list is reused: do not keep it.</summary>
    protected virtual void Execute(List<TEntity> entities)
    {
        foreach (var entity in entities)
        {
            Execute(entity);
        }
    }

    protected virtual void Execute(TEntity entity) => throw new NotImplementedException($"{GetType().Name} must override one of the two.");
}
