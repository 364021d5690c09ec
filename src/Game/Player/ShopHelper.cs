namespace Quorvel.Shadeforge;

/// <summary>The terms on which the shop sells objects for the game's currencies.</summary>
public static class ShopHelper
{
    private static PlayerEntity player => Contexts.sharedInstance.player.PlayerData();

    /// <summary>The price rises with each purchase.</summary>
    public static double GetBuyCost(string id)
    {
        var config = ConfigManager.Of(id).objectConfig;
        if (player.ingamePurchases.dict.TryGetValue(id, out var bought))
        {
            return config.buyCost + (config.buyCostIncrease * bought);
        }

        return config.isFirstPurchaseFree ? 0 : config.buyCost;
    }

    /// <summary>A minion is offered once one of its chain was discovered, a building once it was discovered itself.</summary>
    public static bool IsUnlock(ConfigEntity entity)
    {
        if (!entity.hasObjectChain || !entity.hasObjectTag)
        {
            return true;
        }

        var book = player.discoveryBook;
        return entity.objectTag.tags.LastOrDefault(tag => tag is "Minion" or "Building") switch
        {
            "Minion" => book.discoveredChains.Contains(entity.objectChain.id),
            "Building" => book.discoveredObjects.Contains(entity.id.value),
            _ => true,
        };
    }
}
