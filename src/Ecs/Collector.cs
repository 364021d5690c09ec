namespace Quorvel.Ecs;

public enum TriggerEvent
{
    Added,
    Removed,
    AddedOrRemoved,
}

/// <summary>Which changes a collector gathers: entities entering the matcher's group, leaving it, or both.</summary>
public readonly record struct Trigger<TEntity>(Matcher<TEntity> Matcher, TriggerEvent Event)
    where TEntity : Entity
{
    public static implicit operator Trigger<TEntity>(Matcher<TEntity> matcher) => matcher.Added();
}

/// <summary>
/// Gathers changed entities until it is cleared, each once, in the order of their first change. It is active from the
/// start. A replaced component counts as removed and added; look at the entity's state before acting on it.
/// </summary>
public sealed class Collector<TEntity> : EntitySet<TEntity>, IReactive
    where TEntity : Entity
{
    private readonly (Group<TEntity> Group, TriggerEvent Event)[] sources;
    private readonly EntityChanged<TEntity> collect;
    private bool isActive;

    internal Collector((Group<TEntity> Group, TriggerEvent Event)[] sources)
    {
        this.sources = sources;
        collect = (entity, _, _) => Join(entity);
        Activate();
    }

    public void Activate()
    {
        if (isActive)
        {
            return;
        }

        isActive = true;
        foreach (var (group, trigger) in sources)
        {
            if (trigger != TriggerEvent.Removed)
            {
                group.Entered += collect;
            }

            if (trigger != TriggerEvent.Added)
            {
                group.Left += collect;
            }
        }
    }

    /// <summary>Stops gathering; what was gathered stays until it is cleared.</summary>
    public void Deactivate()
    {
        isActive = false;
        foreach (var (group, _) in sources)
        {
            group.Entered -= collect;
            group.Left -= collect;
        }
    }

    public void Clear() => Empty();

    /// <summary>For its owner's end: gathers no more, and forgets what it has.</summary>
    public void Stop()
    {
        Deactivate();
        Clear();
    }

    /// <summary>
    /// What was gathered, for one loop. It is forgotten before the loop begins, so that a fault there never meets the same
    /// entities again.
    /// </summary>
    public Enumerator TakeAll()
    {
        var gathered = GetEnumerator();
        Clear();
        return gathered;
    }
}
