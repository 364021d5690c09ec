/*
 * Registers values about the player, the camp and the device with the analytics service, as
 * functions and not as fixed texts. Each function looks up the player entity when it is called, so
 * it reports the state of that moment, or an empty text when there is no player. The tile figures
 * come from CountTiles, which walks the tiles anew for each of them.
 */
using Quorvel.Engine;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <summary>Adds to every later event how far the player is. Call it once the player's data is there.</summary>
    public static void InitializePayload()
    {
        Add(Constants.Analytics.PLAYER_LEVEL, static player => Text(player.playerLevel.value));
        Add(Constants.Analytics.LEVEL_EXPERIENCE, static player => Text(player.xp.point));
        Add(Constants.Analytics.CURRENT_ZONE, static _ => Text(CampHelper.GetLastUnlockedZoneIndex()));
        Add(Constants.Analytics.MS_TIMESTAMP, static _ => Text(TimeUtils.GetCurrentDate().Ticks));
        Add(Constants.Analytics.FPS, static _ => FPSUtil.GetFramesPerSecond());
        Add(Constants.Analytics.GEM_AMOUNT, static _ => Amount(Constants.Currencies.GEM));
        Add(Constants.Analytics.GOLD_AMOUNT, static _ => Amount(Constants.Currencies.GOLD));
        Add(Constants.Analytics.ENERGY_AMOUNT, static _ => Amount(Constants.Currencies.ENERGY));
        // IsOnline knows only yes and no, so this reports either wifi_or_cable_connection or
        // not_connected.
        Add(Constants.Analytics.CONNECTION_TYPE, static _ => GetInternetConnectivity(Device.Current.IsOnline ? 2 : 0));
        Add(Constants.Analytics.HEALED_TILES, static _ => CountTiles().Healed);
        Add(Constants.Analytics.AVAILABLE_TILES, static _ => CountTiles().Available);
        Add(Constants.Analytics.AUTO_HARVEST_ENABLED, static player => player.isAutoMinions.ToString());
        Add(Constants.Analytics.BATTERY_LEVEL, static _ => Text(Device.Current.BatteryLevel));
    }

    public static string GetInternetConnectivity(int reachability) => reachability switch
    {
        1 => "carrier_data_network_connection",
        2 => "wifi_or_cable_connection",
        _ => "not_connected",
    };

    private static void Add(string key, Func<PlayerEntity, string> value) =>
        AppServices.Analytics.AddConfigFromContext(key, () => contexts.player.playerDataEntity is { } player ? value(player) : "");

    /// <summary>
    /// A currency without an entry gives the default, zero, and not an empty text.
    /// </summary>
    private static string Amount(string currencyId) => Text(contexts.player.currency.dict.GetValueOrDefault(currencyId));

    /// <summary>Counts the camp's ground; a level has none.</summary>
    private static (string Healed, string Available, string Dead, string Unhealed) CountTiles()
    {
        // Empty texts keep a level apart from a camp whose counts are really zero.
        if (contexts.game.hasLevelSession)
        {
            return ("", "", "", "");
        }

        var (available, dead, unhealed) = (0, 0, 0);
        foreach (var tile in contexts.game.GetGroup(GameMatcher.Tile))
        {
            // Locked tiles are left out before the check for dead ones, so dead can't exceed
            // available.
            if (tile.hasLockedTile)
            {
                continue;
            }

            available++;
            if (tile.hasDeadTile)
            {
                dead++;
                unhealed += tile.deadTile.remainingOrbs;
            }
        }

        // Ten tiles, three of them locked and two dead with 4 and 6 orbs remaining, give 7
        // available, 2 dead, 5 healed and 10 unhealed.
        return (Text(available - dead), Text(available), Text(dead), Text(unhealed));
    }
}
