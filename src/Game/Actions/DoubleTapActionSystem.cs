/*
 * Reacts to double tapped camp objects and turns the tap into requests in the action context.
 * Execute hands the configured action ids to Run, which asks for each with one shared info and
 * adds a spawn request for collected drops. Chest reporting, the sound and the tutorial event
 * follow, whether or not any action was configured.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Runs what the game data says about a double tap on an object, and hands out the finds of a level that it holds.</summary>
public sealed class DoubleTapActionSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.DoubleTapped))
{
    private readonly ActionContext actionContext = contexts.action;

    protected override bool Filter(GameEntity entity) => entity is { isDoubleTapped: true, isDestroyed: false };

    protected override void Execute(GameEntity entity)
    {
        var config = ConfigManager.GetConfigEntity(entity);
        if (config is { hasObjectActionConfig: true, objectActionConfig.doubleTap: { } actions })
        {
            Run(entity, actions);
        }

        // Stands apart from the actions: a chest without double tap actions is still reported as
        // opened and heard.
        if (config.HasTag("Chest"))
        {
            AnalyticsUtils.SendChestEvent("open", entity);
            AppServices.Audio.PlayEffect(SoundOf(entity.id.value), 1, 1);
        }

        TutorialEvents.OnObjectDoubleTapped.Dispatch(new Dictionary<string, object> { ["id"] = entity.id.value });
    }

    private static string SoundOf(string chest) => chest switch
    {
        "chest_iron" => Constants.Audio.Clip.CHEST_OPENED_2,
        "chest_gilded" => Constants.Audio.Clip.CHEST_OPENED_3,
        _ => Constants.Audio.Clip.CHEST_OPENED_1,
    };

    private void Run(GameEntity entity, string[] actions)
    {
        // SendChestEvent derives its seed from the same unique id, so the content it reports is
        // worked out from the seed that the actions get here.
        var info = ActionExtensions.InfoOf(entity, "double_tap", ActionExtensions.GetSeedFromUniqueId(entity.uniqueId.id));
        // Stays false when all ids are empty; the object then keeps its collected drops.
        var isRun = false;
        foreach (var id in actions)
        {
            if (string.IsNullOrEmpty(id))
            {
                continue;
            }

            isRun = true;
            actionContext.ExecuteAction(id, info);
            if (!entity.hasCollectedDrops)
            {
                continue;
            }

            // The drops travel as a spawn request of their own with the same info, so they start
            // where the configured action happens.
            var drops = actionContext.CreateEntity();
            drops.AddActionInfo(info);
            drops.AddSpawnObjects(entity.collectedDrops.drops, false);
        }

        // The object may stay, and be opened again.
        if (isRun && entity.hasCollectedDrops)
        {
            entity.RemoveCollectedDrops();
        }
    }
}
