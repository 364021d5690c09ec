/*
 * Builds the events about earning, spending, using and buying, and holds the helpers that fill
 * groups of fields. SendEconEarnEvent and SendEconSpendEvent differ just in the event name and
 * share SendEconomyEvent. AddLevel, AddItem and AddStamina write into the dictionary they are
 * given and set all their keys even when there is nothing to tell, so an event keeps the same
 * fields. They read the current game and player contexts, so call them while the state to be
 * reported still holds.
 */
using System.Globalization;
using Quorvel.Framework.Store;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <param name="currency">What was earned.</param>
    /// <param name="type">Where it came from.</param>
    /// <param name="amount">How much of it.</param>
    /// <param name="itemId">The object that paid it, if any.</param>
    public static void SendEconEarnEvent(string currency, string? type, double amount, string? itemId) =>
        SendEconomyEvent(Constants.Analytics.ECON_EARN, currency, type, amount, itemId);

    /// <param name="currency">What was spent.</param>
    /// <param name="type">What it was spent for.</param>
    /// <param name="amount">How much of it.</param>
    /// <param name="itemId">What was bought, if it has an id.</param>
    public static void SendEconSpendEvent(string currency, string? type, double amount, string? itemId) =>
        SendEconomyEvent(Constants.Analytics.ECON_SPEND, currency, type, amount, itemId);

    /// <summary>
    /// The id may be a currency as well as an object: BuyObjectActionSystem passes the currency it
    /// has just spent.
    /// </summary>
    public static void SendUseEvent(string? itemId)
    {
        var data = new Dictionary<string, string>();
        AddItem(data, itemId);
        AddStamina(data);
        Send(Constants.Analytics.USE, data);
    }

    public static void SendStoreFunnelEvent(string? storeType, string type, string? itemId, string screen)
    {
        var data = new Dictionary<string, string> { ["store_type"] = storeType ?? "", ["type"] = type };
        AddItem(data, itemId);
        data["screen"] = screen;
        Send(Constants.Analytics.STORE_FUNNEL, data);
    }

    /// <summary>
    /// The payload is passed on as the caller built it.
    /// </summary>
    public static void SendClaimIAPEvent(StoreProduct product, string payload) => Send(Constants.Analytics.CLAIM_IAP, new()
    {
        ["sku"] = product.StoreProductDefinition.ProductId,
        ["payload"] = payload,
        ["transaction_id"] = product.TransactionId,
    });

    private static void SendEconomyEvent(string name, string currency, string? type, double amount, string? itemId)
    {
        var data = new Dictionary<string, string> { ["currency"] = currency, ["type"] = type ?? "" };
        AddLevel(data);
        AddItem(data, itemId);
        // The invariant culture keeps the decimal point: 1.5 is sent as "1.5" even where the
        // player's system writes a comma.
        data["amount"] = amount.ToString(CultureInfo.InvariantCulture);
        Send(name, data);
    }

    private static void AddLevel(Dictionary<string, string> data)
    {
        // Null when no level is being played; the fields below then describe the camp.
        var session = contexts.game.levelSessionEntity?.levelSession.data;
        // The level in play is the one after those completed: with 7 completed it is sent as 8.
        data["level"] = session == null ? CampLevel : Text(contexts.player.PlayerData().metrics.data.completedLevelCount + 1);
        data["level_index"] = session == null ? "" : Text(session.Value.index);
        data["level_difficulty"] = session?.levelId ?? "";
    }

    private static void AddItem(Dictionary<string, string> data, string? itemId)
    {
        // Existence is checked before the lookup, so an empty or unknown id leads to empty fields.
        // The id itself is sent as given, even when no config knows it.
        var config = string.IsNullOrEmpty(itemId) || !ConfigManager.ConfigEntityExists(itemId) ? null : ConfigManager.GetConfigEntity(itemId);
        data["chain_id"] = config is { hasObjectChain: true } ? config.objectChain.id : "";
        data["item_name"] = config is { hasInfo: true } ? config.info.name : "";
        data["item_id"] = itemId ?? "";
        // This is the level of the object config, not the one in the object chain that
        // SendMinionBookEvent counts.
        data["item_level"] = config is { hasObjectConfig: true } ? Text(config.objectConfig.level) : "";
    }

    /// <summary>The strength of all minions together; a level has none.</summary>
    private static void AddStamina(Dictionary<string, string> data)
    {
        var (total, left) = (0, 0);
        foreach (var minion in contexts.game.GetGroup(GameMatcher.Harvester))
        {
            // The total is the configured stamina, the rest what the minion has now. Two minions
            // of 5, one fresh and one down to 2, give 10 and 7. One without config adds nothing to
            // the total.
            total += ConfigManager.GetConfigEntity(minion)?.harvesterConfig.stamina ?? 0;
            left += minion.harvester.currentStamina;
        }

        // During a level both fields are sent empty and not as 0, which would read as exhausted
        // minions.
        var isInCamp = !contexts.game.hasLevelSession;
        data["stamina_total"] = isInCamp ? Text(total) : "";
        data["stamina_left"] = isInCamp ? Text(left) : "";
    }
}
