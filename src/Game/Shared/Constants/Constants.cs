namespace Quorvel.Shadeforge;

/// <summary>The game's fixed words and figures. Times are seconds, distances world units, speeds world units a second.</summary>
public static partial class Constants
{
    public static class App
    {
        public const string DB_NAME = "vrim_db";
    }

    public static class Currencies
    {
        public const string GOLD = "gold";
        public const string GEM = "gem";
        public const string ENERGY = "energy";
        public const string UPGRADE_POINT = "upgrade_point";
    }

    /// <summary>Keys of the stored notification switches.</summary>
    public static class DBKeys
    {
        public const string NOTIFICATION_ENABLE = "notification_enabled";
        public const string NOTIFICATION_STATE = "notification_active";
    }

    public static class DroneStat
    {
        public const string HEALTH = "health";
        public const string SHIELD = "shield";
        public const string SPEED = "speed";
        public const string ALERT_RADIUS = "alert_radius";
        public const string RADAR = "radar";
        public const string DODGE = "dodge";
    }

    public static class Shop
    {
        public const string VIP_BOOST = "vip_boost";
    }

    public static class Input
    {
        /// <summary>A longer touch is no tap.</summary>
        public const float TAP_MAX_TIME = 0.5f;
    }
}
