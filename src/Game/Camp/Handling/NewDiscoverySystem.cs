using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Notes the first sight of each kind of object in the player's book, and pays for it.</summary>
public sealed class NewDiscoverySystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.CampObject).NoneOf(GameMatcher.DeadObject))
{
    private readonly ActionContext actionContext = contexts.action;
    private readonly PlayerContext playerContext = contexts.player;

    protected override void Execute(List<GameEntity> entities)
    {
        var book = playerContext.playerDataEntity!.discoveryBook;
        foreach (var entity in entities)
        {
            var id = entity.id.value;
            if (book.discoveredObjects.Contains(id) || ConfigManager.GetConfigEntity(entity) is not { hasDiscoverable: true } config)
            {
                continue;
            }

            var isNewChain = !config.hasObjectChain || !book.discoveredChains.Contains(config.objectChain.id);
            if (config.hasObjectChain && !book.discoveredChains.Contains(config.objectChain.id))
            {
                book.discoveredChains.Add(config.objectChain.id);
            }

            book.discoveredObjects.Add(id);
            Announce(entity, config, Pay(entity, config.discoverable.actions ?? []), isNewChain || entity.hasHarvester);
        }
    }

    private Dictionary<string, double> Pay(GameEntity entity, string[] actions)
    {
        var rewards = new Dictionary<string, double>();
        foreach (var action in actions)
        {
            actionContext.ExecuteAction(action, ActionExtensions.InfoOf(entity, "discovery"));
            foreach (var (id, amount) in ActionExtensions.GetActionContent(action))
            {
                rewards[id] = rewards.GetValueOrDefault(id) + amount;
            }
        }

        return rewards;
    }

    /// <summary>New chains and new creatures stop the game for a moment; what comes later in a chain only says its name.</summary>
    private static void Announce(GameEntity entity, ConfigEntity config, Dictionary<string, double> rewards, bool isGreat)
    {
        var id = config.id.value;
        if (config is { hasObjectConfig: true, hasInfo: true, hasObjectChain: true })
        {
            AnalyticsUtils.SendDiscoverEvent(id);
        }

        if (isGreat)
        {
            NewDiscoveryPopup.Queue(id, rewards);
        }
        else if (config.hasInfo)
        {
            FloatingTextManager.ShowAt(entity.position.value.Flat(), $"New: {config.info.name}", duration: 2f);
        }

        TutorialEvents.OnDiscovery.Dispatch(new Dictionary<string, object> { ["id"] = id });
    }
}
