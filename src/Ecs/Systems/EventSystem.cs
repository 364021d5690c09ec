namespace Quorvel.Ecs;

/// <summary>The objects that want to hear of one kind of change, kept on an entity. A listener may be in it twice.</summary>
public abstract class ListenerComponent<TListener> : IComponent
{
    public List<TListener> value = null!;
}

/// <summary>
/// Tells listeners of the changes of one component, once per entity and run, with the values it holds by then. Listeners
/// may join, leave, change and destroy entities while they are called; the calls under way go to copies of the lists.
/// </summary>
/// <param name="context">Where the component lives.</param>
/// <param name="component">The index of the observed component.</param>
/// <param name="listeners">The index of the component that lists the listeners.</param>
/// <param name="isRemoval">Whether the event tells of removals.</param>
/// <param name="isAny">Whether all listeners hear of every entity, not only those listed on the changed one.</param>
public abstract class EventSystem<TEntity, TListener>(Context<TEntity> context, int component, int listeners, bool isRemoval, bool isAny)
    : ReactiveSystem<TEntity>(context, new Trigger<TEntity>(context.MatcherOf(component), isRemoval ? TriggerEvent.Removed : TriggerEvent.Added))
    where TEntity : Entity
{
    // Initialisers run before the base constructor, which asks for the trigger.
    private readonly int component = component;
    private readonly int listeners = listeners;
    private readonly bool isRemoval = isRemoval;
    private readonly Group<TEntity>? holders = isAny ? context.GetGroup(context.MatcherOf(listeners)) : null;
    private readonly List<TEntity> holderBuffer = [];
    private readonly List<TListener> listenerBuffer = [];
    private int nextHolder;
    private int nextListener;

    /// <summary>Calls each listener that <see cref="Next"/> yields. Read the fields before: a listener may change them.</summary>
    protected abstract void Notify(TEntity entity);

    protected override bool Filter(TEntity entity) =>
        entity.HasComponent(component) != isRemoval && (holders is not null || entity.HasComponent(listeners));

    protected override void Execute(List<TEntity> entities)
    {
        foreach (var entity in entities)
        {
            // A listener called earlier in this run may have changed or destroyed the entity.
            if (!Filter(entity))
            {
                continue;
            }

            nextHolder = nextListener = 0;
            listenerBuffer.Clear();
            holderBuffer.Clear();
            if (holders is null)
            {
                holderBuffer.Add(entity);
            }
            else
            {
                holders.CopyTo(holderBuffer);
            }

            Notify(entity);
        }
    }

    protected bool Next(out TListener listener)
    {
        while (nextListener == listenerBuffer.Count)
        {
            if (nextHolder == holderBuffer.Count)
            {
                listener = default!;
                return false;
            }

            nextListener = 0;
            listenerBuffer.Clear();
            var holder = holderBuffer[nextHolder++];
            if (holder.HasComponent(listeners))
            {
                listenerBuffer.AddRange(((ListenerComponent<TListener>)holder.GetComponent(listeners)).value);
            }
        }

        listener = listenerBuffer[nextListener++];
        return true;
    }
}
