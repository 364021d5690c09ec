/*
 * Holds the strings that go to the analytics collector, so that senders share one spelling of
 * each. The constant's name matters only to the code and may be renamed freely; the value is what
 * the collector matches, and changing it would split the records between an old and a new name.
 */
namespace Quorvel.Shadeforge;

public static partial class Constants
{
    /// <summary>Names of events and values as the collector knows them, its spelling included.</summary>
    public static class Analytics
    {
        public const string MERGE = "merge";
        public const string CAMP = "camp";
        public const string NEWG = "newg";
        public const string USE = "use";
        public const string ZONE_UNLOCK = "zone_unlock";
        public const string START = "start";
        public const string ENDGAME = "endgame";
        public const string ECON_EARN = "econ_earn";
        public const string ECON_SPEND = "econ_spend";
        public const string DAILY_QUEST = "daily_quest";
        public const string DRONE_UPDATE = "drone_update";
        public const string CHEST = "chest";
        public const string DAILY_LEVEL_GOALS = "daily_level_goals";
        public const string UI = "ui";
        public const string TUTORIAL_FUNNEL = "tutorial_funnel";
        public const string STORE_FUNNEL = "store_funnel";
        public const string DISCOVER = "discover";
        public const string LOAD_FAILED = "load_failed";
        public const string MINION_BOOK = "minion_book";
        /// <summary>
        /// Also the beginning of LOAD_FAILED's value, so the two are told apart only by comparing
        /// the whole string, not a prefix.
        /// </summary>
        public const string LOAD = "load";
        public const string STORAGE_PATH = "storage_path";
        public const string HARVEST_INFO = "harvest_info";
        public const string P_GENERATOR = "p_generator";
        public const string PLAYER_LEVEL = "player_level";
        public const string LEVEL_EXPERIENCE = "level_experience";
        public const string CURRENT_ZONE = "current_zone";
        public const string MS_TIMESTAMP = "ms_timestamp";
        public const string FPS = "fps";
        public const string GEM_AMOUNT = "gem_amount";
        public const string GOLD_AMOUNT = "gold_amount";
        public const string ENERGY_AMOUNT = "energy_amount";
        public const string CONNECTION_TYPE = "connection_type";
        public const string HEALED_TILES = "healed_tiles";
        public const string AVAILABLE_TILES = "available_tiles";
        public const string AUTO_HARVEST_ENABLED = "auto_harvest_enabled";
        /// <summary>
        /// The value has a single t while the constant has two. Keep the value as it stands: it is
        /// the key the collector knows, and "battery_level" would be counted as a different one.
        /// </summary>
        public const string BATTERY_LEVEL = "batery_level";
        public const string DEVICE_INFO = "device_info";
        public const string CLAIM_IAP = "claim_iap";
    }
}
