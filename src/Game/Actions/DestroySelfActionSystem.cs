/*
 * Lifts the activator off the board before marking it destroyed; one that is no longer enabled
 * makes the action fail and is not touched again.
 */
namespace Quorvel.Shadeforge;

/// <summary>Destroys whoever set the action off.</summary>
public sealed class DestroySelfActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.DestroySelf)
{
    protected override bool OnExecute(ActionEntity entity)
    {
        if (RequireActivator(entity) is not { isEnabled: true } activator)
        {
            return false;
        }

        CampBoard.Lift(activator);
        activator.isDestroyed = true;
        return true;
    }
}
