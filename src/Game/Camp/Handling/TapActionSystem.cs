/*
 * Runs the tap actions from an object's config, in their order, for tapped camp objects that
 * aren't destroyed. Objects without such actions keep their tapped flag.
 */
using Quorvel.Ecs;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Runs what the game data says about a tap on an object. That uses the tap up.</summary>
public sealed class TapActionSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly ActionContext actionContext = contexts.action;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Tapped, GameMatcher.CampObject).Added());

    /// <summary>
    /// Another system may have used up the tap or destroyed the object since it was collected.
    /// </summary>
    protected override bool Filter(GameEntity entity) => entity is { isTapped: true, isDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (ConfigManager.GetConfigEntity(entity) is not { hasObjectActionConfig: true, objectActionConfig.tap: { } actions })
            {
                continue;
            }

            foreach (var id in actions)
            {
                if (string.IsNullOrEmpty(id))
                {
                    continue;
                }

                actionContext.ExecuteAction(id, ActionExtensions.InfoOf(entity, "tap_action"));
                // Cleared only after an action has run: a list of nothing but empty ids leaves the
                // tap in place, while ["", "a"] runs a and clears it.
                entity.isTapped = false;
            }
        }
    }
}
