/*
 * Draws one id by the seed of the action info and requests it with that same info, so the drawn
 * action keeps the activator, position and seed.
 */
namespace Quorvel.Shadeforge;

/// <summary>Runs one of several actions, drawn by weight.</summary>
public sealed class ExecuteRandomActionActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.ExecuteRandomAction)
{
    protected override bool OnExecute(ActionEntity entity)
    {
        var info = entity.hasActionInfo ? entity.actionInfo.info : default;
        actionContext.ExecuteAction(ActionExtensions.Pick(entity.executeRandomAction.actions, info.seed), info);
        return true;
    }
}
