/*
 * Collects action entities as they get DestroyAction and destroys them in one batch.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Data;

/// <summary>Removes the actions that have run.</summary>
public sealed class ActionDestroySystem(Contexts contexts) : ReactiveSystem<ActionEntity>(contexts.action)
{
    protected override Collector<ActionEntity> GetTrigger(Context<ActionEntity> context) =>
        context.CreateCollector(ActionMatcher.DestroyAction.Added());

    /// <summary>
    /// An entity may have been destroyed by someone else since it was collected, and must not be
    /// destroyed twice.
    /// </summary>
    protected override bool Filter(ActionEntity entity) => entity.isEnabled;

    protected override void Execute(List<ActionEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.Destroy();
        }
    }
}
