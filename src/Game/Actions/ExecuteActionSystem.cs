/*
 * Replaces the command on an action entity with the component of the configured kind, so that the
 * same entity, with its action info, goes on to the system for that kind. An id without an action
 * config is marked for destruction instead.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Turns each requested action id into the kind of action that the game data describes.</summary>
public sealed class ExecuteActionSystem(Contexts contexts)
    : ReactiveSystem<ActionEntity>(contexts.action, ActionMatcher.ExecuteActionCommand)
{
    private readonly ActionContext actionContext = contexts.action;

    protected override void Execute(ActionEntity entity)
    {
        if (ConfigManager.GetConfigEntity(entity.executeActionCommand.id) is { hasActionConfig: true } config)
        {
            Expand(entity, config.actionConfig);
        }
        else
        {
            entity.isDestroyAction = true;
        }
    }

    private void Expand(ActionEntity entity, ActionConfig config)
    {
        var index = config.actionClassInfo.index;
        // A config without deserialized data gets a newly created component of that index, so the
        // system for the kind still has one to match.
        entity.AddCopy(index, config.deserializedActionData ?? actionContext.CreateComponent(index));
        // ActionSystem reads this flag after the action has succeeded.
        entity.isDestroyActivator = config.destroy;
        entity.RemoveExecuteActionCommand();
    }
}
