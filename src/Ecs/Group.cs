namespace Quorvel.Ecs;

/// <summary>What happened to an entity, with the component that brought it about.</summary>
public delegate void EntityChanged<TEntity>(TEntity entity, int index, IComponent component);

/// <summary>
/// The entities of a context that match, always up to date. Replacing a component that the matcher requires signals
/// left (with the old component), then entered (with the new one).
/// </summary>
public sealed class Group<TEntity> : EntitySet<TEntity>
    where TEntity : Entity
{
    private TEntity? single;

    internal Group(Matcher<TEntity> matcher) => Matcher = matcher;

    public event EntityChanged<TEntity>? Entered;

    public event EntityChanged<TEntity>? Left;

    public Matcher<TEntity> Matcher { get; }

    /// <summary>The one member, or null when there is none; several are an error.</summary>
    public TEntity? GetSingleEntity()
    {
        if (single is null && Count > 0)
        {
            if (Count > 1)
            {
                throw new EcsException(
                    $"Cannot get the single entity of {Matcher}: {Count} entities match!",
                    "Make sure that only one entity holds the component, or read the whole group.");
            }

            foreach (var entity in this)
            {
                single = entity;
            }
        }

        return single;
    }

    internal void Track(TEntity entity, in ComponentMask before, in ComponentMask now)
    {
        var isMember = Matcher.Matches(now);
        if (isMember == Matcher.Matches(before))
        {
            return;
        }

        single = null;
        if (isMember)
        {
            Join(entity);
        }
        else
        {
            Leave(entity);
        }
    }

    internal void Signal(TEntity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now)
    {
        var isMember = Matcher.Matches(now);
        if (isMember != Matcher.Matches(before))
        {
            (isMember ? Entered : Left)?.Invoke(entity, index, component);
        }
    }

    internal void SignalReplaced(TEntity entity, int index, IComponent old, IComponent component, in ComponentMask held)
    {
        if (Matcher.Matches(held))
        {
            Left?.Invoke(entity, index, old);
            Entered?.Invoke(entity, index, component);
        }
    }
}
