using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Runs one kind of action. An action that fails or throws is reported and gone; only a successful one may destroy
/// whoever set it off.
/// </summary>
public abstract class ActionSystem(Contexts contexts, Matcher<ActionEntity> actionFilter)
    : ReactiveSystem<ActionEntity>(contexts.action, actionFilter)
{
    protected readonly ActionContext actionContext = contexts.action;

    protected override bool Filter(ActionEntity entity) => entity.isEnabled;

    protected override void Execute(List<ActionEntity> entities)
    {
        foreach (var entity in entities)
        {
            try
            {
                if (OnExecute(entity) && entity.isDestroyActivator)
                {
                    DestroyActivator(entity);
                }
            }
            catch (Exception error)
            {
                Report(error, entity.hasActionInfo ? entity.actionInfo.info.source : "");
            }

            entity.isDestroyAction = true;
        }
    }

    /// <summary>Returns whether the action succeeded.</summary>
    protected abstract bool OnExecute(ActionEntity entity);

    /// <summary>Null, with a report, when nobody set the action off. It may have been destroyed since: then it holds nothing.</summary>
    protected static GameEntity? RequireActivator(ActionEntity entity)
    {
        var activator = entity.hasActionInfo ? entity.actionInfo.info.activator : null;
        if (activator == null)
        {
            ErrorReporting.RecordException("Activator is null", "");
        }

        return activator;
    }

    /// <summary>
    /// Reports and shows what has been done. When that fails the action still counts as done, or a coin could be
    /// collected twice.
    /// </summary>
    protected void Show(Action effects)
    {
        try
        {
            effects();
        }
        catch (Exception error)
        {
            Report(error, "");
        }
    }

    private void Report(Exception error, string? source) =>
        ErrorReporting.RecordException("Action Execution Failed", $"[{GetType().Name}] {error} | Source: {source}");

    private void DestroyActivator(ActionEntity entity)
    {
        var followUp = actionContext.CreateEntity();
        if (entity.hasActionInfo)
        {
            followUp.AddActionInfo(entity.actionInfo.info);
        }

        followUp.isDestroySelf = true;
    }
}
