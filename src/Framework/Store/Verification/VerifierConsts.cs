/*
 * Holds the names that requests, saved receipts and the server must agree on, and builds the
 * server's address from the settings. VerifierAbstract writes the server keys into each payload,
 * and GooglePlayVerifier posts to API_ENDPOINT.
 */
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Store.Verification;

/// <summary>What the verification server and its clients have agreed on.</summary>
public static class VerifierConsts
{
    /// <summary>
    /// Written into a payload when it is built, so a receipt recovered after an update still
    /// carries the earlier value.
    /// </summary>
    public const string SDK_VERSION = "2.5.4";
    public const string SERVICE_MODULE_NAME = "IAP-VERIFIER-API";
    public const string LOG_PREFIX = "[IappVerifier] ";
    /// <summary>
    /// With another key here, receipts saved by earlier runs would no longer be found.
    /// </summary>
    public const string PERSISTENCY_PENDING_RECEIPTS = "razu/inappverification/pending_receipts";
    public const float HTTP_DEFAULT_TIMEOUT = 15f;

    public const string PLATFORM_IOS = "ios";
    public const string PLATFORM_ANDROID = "android";
    public const string PLATFORM_UNKNOWN = "unknown";

    /// <summary>
    /// These equal the JSON names that Receipt spells out for itself, so a change must be made in
    /// both places.
    /// </summary>
    public const string RECEIPT_KEY_APPID = "appId";
    public const string RECEIPT_KEY_BUNDLEID = "bundleId";
    public const string RECEIPT_KEY_APPVERSION = "appVersion";
    public const string RECEIPT_KEY_USERID = "userId";
    public const string RECEIPT_KEY_PRODUCTID = "productId";
    public const string RECEIPT_KEY_RECEIPT = "receipt";
    public const string RECEIPT_KEY_SIGNATURE = "signature";
    public const string SERVER_KEY_SDKVERSION = "sdkVersion";
    public const string SERVER_KEY_REVENUE_EVENT = "serverRevenueEvent";

    /// <summary>Each store has a path of its own.</summary>
    public const string ENDPOINT_URL_POSTFIX_IOS = "/ios";
    public const string ENDPOINT_URL_POSTFIX_ANDROID = "/android";
    public const string ENDPOINT_URL_POSTFIX_AMAZON = "/amazon";

    /// <summary>Null where no publisher runs such a server.</summary>
    public static string? API_ENDPOINT =>
        ServiceSettings.Get("verification.address") is { } address ? address.TrimEnd('/') + ENDPOINT_URL_POSTFIX_ANDROID : null;
}
