/*
 * Reacts to tapped camp objects and requests each configured tap action in turn. Objects without
 * tap actions are passed over with their tap flag untouched.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Runs what the game data says about a tap on an object. That uses the tap up.</summary>
public sealed class TapActionSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Tapped, GameMatcher.CampObject))
{
    private readonly ActionContext actionContext = contexts.action;

    protected override bool Filter(GameEntity entity) => entity is { isTapped: true, isDestroyed: false };

    protected override void Execute(GameEntity entity)
    {
        if (ConfigManager.GetConfigEntity(entity) is not { hasObjectActionConfig: true, objectActionConfig.tap: { } actions })
        {
            return;
        }

        foreach (var id in actions)
        {
            if (string.IsNullOrEmpty(id))
            {
                continue;
            }

            // The info is made anew for each id and without a seed, whereas a double tap hands one
            // seeded info to all its actions.
            actionContext.ExecuteAction(id, ActionExtensions.InfoOf(entity, "tap_action"));
            // Reached only after a request, so a list of nothing but empty ids leaves the object
            // tapped.
            entity.isTapped = false;
        }
    }
}
