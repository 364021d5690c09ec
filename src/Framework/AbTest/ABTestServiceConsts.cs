/*
 * Holds the fixed texts and numbers that the test service shares with its storage, its analytics
 * and the server. The service compares statuses from answers and from the stored test with these
 * texts, so a changed spelling would make the comparisons fail without any compile error.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Framework.AbTest;

public static class ABTestServiceConsts
{
    public const string SDK_VERSION = "2.6.0";
    public const string SERVICE_MODULE_NAME = "AB-API";
    /// <summary>
    /// Twelve hours (12 * 3600), used when the context holds no limit of its own.
    /// </summary>
    public const long DEFAULT_CALL_REGISTER_TIME_RATE_LIMIT_SECONDS = 43200;

    /// <summary>
    /// Data is found again only under the same key. After a rename, a player's stored test, history
    /// or throttle time would no longer be read.
    /// </summary>
    public const string PERSISTENCY__CURRENT_AB_TEST_INSTANCE = "razu/abservice/abconfig";
    public const string PERSISTENCY__AB_TEST_HISTORY = "razu/abservice/abtest_history";
    public const string PERSISTENCY__AB_TEST_SERVICE_CONFIG = "razu/abservice/config";

    public const string ANALYTICS_EVENT_PAYLOAD_KEY__AB_TEST_KEY = "test_key";
    public const string ANALYTICS_EVENT_PAYLOAD_KEY__AB_VARIANT_KEY = "variant_key";

    public static class API
    {
        public const string REGISTER_ENDPOINT = "/v2/register";
        public const string NOTIFY_STATUS_ENDPOINT = "/v2/test/{0}/notify-status";
        /// <summary>
        /// A format text: {0} belongs in the path and {1} in the query.
        /// </summary>
        public const string GET_TEST_ENDPOINT = "/v2/test/{0}?appVersion={1}";
        /// <summary>
        /// Applies only when the context gives no float for the timeout.
        /// </summary>
        public const float HTTP_TIMEOUT = 15f;
        public const string PAYLOAD_KEY__RESPONSE_STATUS = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS;
        public const string PAYLOAD_KEY__RESPONSE_STATUS__SUCCESS = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__SUCCESS;
        public const string PAYLOAD_KEY__RESPONSE_STATUS__ERROR = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__ERROR;
    }
}

/// <summary>How far a test is.</summary>
public static class TestStatus
{
    public const string DRAFT = "DRAFT";
    /// <summary>
    /// The only status at which an assigned test has its acceptance sent again.
    /// </summary>
    public const string PUBLISHED = "PUBLISHED";
    public const string STOPPED = "STOPPED";
    public const string COMPLETED = "COMPLETED";
    public const string LIMIT_REACHED = "LIMIT_REACHED";
    public const string EXPIRED = "EXPIRED";
    /// <summary>
    /// This and USERS_RELEASED make the service move the test to the history.
    /// </summary>
    public const string ABORTED = "ABORTED";
    public const string USERS_RELEASED = "USERS_RELEASED";
}

/// <summary>
/// Sent with the register call and chosen by whether this is the first install.
/// </summary>
public static class UserType
{
    public const string NEW_USER = "NEW_USER";
    public const string EXISTING_USER = "EXISTING_USER";
}

/// <summary>How the player stands to a test.</summary>
public static class TestInstanceStatus
{
    /// <summary>
    /// Set on this device when an offer is taken; it becomes ACCEPTED only after the server
    /// confirms.
    /// </summary>
    public const string ASSIGNED = "ASSIGNED";
    public const string ACCEPTED = "ACCEPTED";
    public const string REJECTED = "REJECTED";
}

/// <summary>Why the player takes no part.</summary>
public static class TestRejectReason
{
    public const string UNKNOWN = "UNKNOWN";
    public const string TIMEOUT = "TIMEOUT";
    public const string ALREADY_IN_TEST = "ALREADY_IN_TEST";
    public const string HTTP_ERROR = "HTTP_ERROR";
    public const string INVALID_JSON = "INVALID_JSON";
    public const string INVALID_VARIANT = "INVALID_VARIANT";
    public const string NO_CLIENT_TEST_INSTANCE_IMPL = "NO_CLIENT_TEST_INSTANCE_IMPL";
    public const string CLIENT_FORCED_TO_REJECT = "CLIENT_FORCED_TO_REJECT";
}

/// <summary>The same for the application. A server's refusal keeps its own code.</summary>
public static class ClientErrorCodes
{
    public const int UNKNOWN = 900;
    public const int TIMEOUT = 901;
    public const int ALREADY_IN_TEST = 902;
    public const int HTTP_ERROR = 903;
    public const int INVALID_JSON = 904;
    public const int INVALID_VARIANT = 905;
    /// <summary>
    /// Also given for a test left by force, which has a reject reason of its own but no code of its
    /// own.
    /// </summary>
    public const int NO_CLIENT_TEST_INSTANCE_IMPL = 906;
}
