/*
 * Starts one step of a sequence per run, passing on the same action info, and advances a counter
 * on the activator; without an enabled activator it does nothing and returns false.
 */
namespace Quorvel.Shadeforge;

/// <summary>Runs the next action of a sequence. How far it has come is kept on whoever sets it off.</summary>
public sealed class ActionSequenceSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.ActionSequence)
{
    protected override bool OnExecute(ActionEntity entity)
    {
        if (RequireActivator(entity) is not { isEnabled: true } activator)
        {
            return false;
        }

        var actions = entity.actionSequence.actions;
        if (!activator.hasActionSequenceCounter)
        {
            activator.AddActionSequenceCounter(0, actions.Values.Sum());
        }

        var (current, max) = (activator.actionSequenceCounter.currentAction, activator.actionSequenceCounter.max);
        var end = 0;
        foreach (var (id, count) in actions)
        {
            // With counts a: 2, b: 1 the ends are 2 and 3: counters 0 and 1 run a, 2 runs b, and 3
            // runs nothing.
            end += count;
            if (current >= end)
            {
                continue;
            }

            actionContext.ExecuteAction(id, entity.actionInfo.info);
            activator.ReplaceActionSequenceCounter(current + 1, max);
            return true;
        }

        return false;
    }
}
