/*
 * When the player's currency changes, counts for each tab the tagged objects that pass CanBuy, and
 * stores one counter per tab and their sum for the shop. It needs ObjectTagLookup, which the
 * start-up fills after the game data is loaded.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts the objects of the shop that the player can buy now.</summary>
public sealed class ShopNotificationSystem(Contexts contexts)
    : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.Currency)
{
    private static readonly string[] tabs = [Constants.UI.SHOP_MINIONS_BADGE_ID, Constants.UI.SHOP_BUILDINGS_BADGE_ID];

    protected override void Execute(List<PlayerEntity> entities)
    {
        var badges = contexts.game.GetBadges();
        var total = 0;
        foreach (var tab in tabs)
        {
            // The tabs are called like the tags that they show.
            if (ObjectTagLookup.GetEntitiesWithTag(tab) is not { } objects)
            {
                // The tab keeps the counter it had and adds nothing to the total.
                continue;
            }

            var count = 0;
            for (var i = 0; i < objects.Count; i++)
            {
                if (CanBuy(objects[i]))
                {
                    count++;
                }
            }

            badges[tab] = count;
            total += count;
        }

        badges[Constants.UI.SHOP_BADGE_ID] = total;
        contexts.game.AnnounceBadges();
    }

    /// <summary>
    /// The order matters: the config is read only once it is known to exist, and the cost is worked
    /// out only for unlocked objects that name a currency.
    /// </summary>
    private static bool CanBuy(ConfigEntity entity) =>
        entity.hasObjectConfig
        && !string.IsNullOrEmpty(entity.objectConfig.buyCostCurrency)
        && ShopHelper.IsUnlock(entity)
        && GameServices.Wallet.CanAfford(entity.objectConfig.buyCostCurrency, ShopHelper.GetBuyCost(entity.id.value));
}
