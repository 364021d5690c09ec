/*
 * Holds the two vocabularies of the address check, the risk service's actions and the statuses
 * given to the game, which CheckIPResponse translates, along with the module's name and version.
 */
namespace Quorvel.Framework.Instruments;

public static class OFACIntegrationServiceConsts
{
    public const string SERVICE_MODULE_NAME = "OFAC-API";
    public const string SDK_VERSION = "0.5.0";
    /// <summary>
    /// Ten minutes, counted from the moment the question was asked.
    /// </summary>
    public const double DEFAULT_REFRESH_CLIENT_OFAC_STATUS_INTERVAL_SECONDS = 600;

    public static class ERROR_REASONS
    {
        public const string MALFORMED_RESPONSE = "MALFORMED_RESPONSE";
    }

    /// <summary>What the game is told about an address.</summary>
    public static class CLIENT_OFAC_STATE
    {
        public const string ENABLED = "enabled";
        public const string BLOCKED = "blocked";
        public const string ERROR = "error";
    }

    /// <summary>What the risk service wants done with it.</summary>
    public static class ORVANE_OFAC_ACTIONS
    {
        public const string SCREEN = "screen";
        public const string REJECT = "reject";
        /// <summary>
        /// Set on this side when no usable answer came; it leads to the status "error".
        /// </summary>
        public const string UNKNOWN = "unknown";
    }
}
