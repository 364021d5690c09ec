/*
 * Compares the id of new living camp objects with the player's discovery book. An unknown,
 * discoverable id is entered together with its chain and its actions are run; the summed rewards
 * then go to a popup, and a tutorial event carries the id.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Notes the first sight of each kind of object in the player's book, and pays for it.</summary>
public sealed class NewDiscoverySystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.CampObject).NoneOf(GameMatcher.DeadObject))
{
    private readonly ActionContext actionContext = contexts.action;
    private readonly PlayerContext playerContext = contexts.player;

    protected override void Execute(List<GameEntity> entities)
    {
        var book = playerContext.PlayerData().discoveryBook;
        foreach (var entity in entities)
        {
            var id = entity.id.value;
            if (book.discoveredObjects.Contains(id) || ConfigManager.GetConfigEntity(entity) is not { hasDiscoverable: true } config)
            {
                continue;
            }

            if (config.hasObjectChain && !book.discoveredChains.Contains(config.objectChain.id))
            {
                book.discoveredChains.Add(config.objectChain.id);
            }

            // The book is updated inside the loop, so of two new objects with the same id in one
            // batch only the first is paid for.
            book.discoveredObjects.Add(id);
            Announce(config, Pay(entity, config.discoverable.actions ?? []));
        }
    }

    private Dictionary<string, double> Pay(GameEntity entity, string[] actions)
    {
        var rewards = new Dictionary<string, double>();
        foreach (var action in actions)
        {
            actionContext.ExecuteAction(action, ActionExtensions.InfoOf(entity, "discovery"));
            // The content is read only to tell the player what was given. Two actions that give 5
            // and 10 of one id are shown as 15.
            foreach (var (id, amount) in ActionExtensions.GetActionContent(action))
            {
                rewards[id] = rewards.GetValueOrDefault(id) + amount;
            }
        }

        return rewards;
    }

    private static void Announce(ConfigEntity config, Dictionary<string, double> rewards)
    {
        var id = config.id.value;
        // Only the analytics event depends on these configs; the popup and the tutorial event
        // follow for each discovery.
        if (config is { hasObjectConfig: true, hasInfo: true, hasObjectChain: true })
        {
            AnalyticsUtils.SendDiscoverEvent(id);
        }

        NewDiscoveryPopup.Queue(id, rewards);
        TutorialEvents.OnDiscovery.Dispatch(new Dictionary<string, object> { ["id"] = id });
    }
}
