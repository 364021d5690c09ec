/*
 * Destroys each entity that the base class passes on for the DestroyAction matcher, ending that
 * action's life.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Removes the actions that have run.</summary>
public sealed class ActionDestroySystem(Contexts contexts)
    : ReactiveSystem<ActionEntity>(contexts.action, ActionMatcher.DestroyAction)
{
    protected override void Execute(ActionEntity entity)
    {
        entity.Destroy();
    }
}
