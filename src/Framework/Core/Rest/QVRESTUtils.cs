using System.Text;
using System.Text.Json;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Core;

/// <summary>Signing, checking and error reading that all clients of the maker's back ends share.</summary>
public static class QVRESTUtils
{
    /// <summary>Sees every request before it is written, for platforms whose servers want another form. No desktop does.</summary>
    public static void FixRequestPlatform(QVRESTBaseRequest request)
    {
    }

    /// <summary>Signs the parameters in their order; null when there are none.</summary>
    public static string? createHeaderHash(string sharedSecret, IReadOnlyCollection<string?>? parameters) =>
        parameters is { Count: > 0 } ? Sign(string.Join('-', parameters) + "-" + sharedSecret) : null;

    /// <summary>Whether the answer is complete and signed with the secret.</summary>
    public static bool IsSigned(QVRESTBaseResponse? response, string sharedSecret) =>
        response is not null && response.Validate() && !string.IsNullOrEmpty(response.Header)
        && response.CreateValidationString(sharedSecret) is { Length: > 0 } text && Sign(text) == response.Header;

    /// <summary>Null when the call did not fail.</summary>
    public static QVRESTErrorResponse? ParseErrorResponse(string? responseText, HttpError error, string? errorPayload)
    {
        if (error == HttpError.None)
        {
            return null;
        }

        return TryRead<QVRESTErrorResponse>(errorPayload) ?? CreateGenericResponseParseError(responseText);
    }

    public static QVRESTErrorResponse CreateGenericResponseParseError(string? responseText) =>
        new(RemoteCoreErrorCodes.UNKNOWN,
            string.IsNullOrEmpty(responseText) ? "Cannot parse error response" : responseText, null, null, null);

    public static string CreateCallLogString(
        string serviceName, string httpMethod, string endpointPath, string endpointUrl, string? requestData, string sdkVersion) =>
        $"<color={QVLogger.COLOR__ORANGE}>Calling service {serviceName} endpoint path \"{endpointPath}\"</color> "
        + $"\n\t-- URL Path    : {endpointPath}"
        + $"\n\t-- URL         : {endpointUrl}"
        + $"\n\t-- HTTP Method : {httpMethod}"
        + $"\n\t-- RequestData : {requestData}"
        + $"\n\t-- SDKVersion  : {sdkVersion}";

    public static string CreateResponseLogString(
        string serviceName, string endpointPath, string endpointUrl, string? responseData, HttpError error, string? errorPayload) =>
        $"<color={QVLogger.COLOR__ORANGE}>Response to service {serviceName} endpoint path \"{endpointPath}\"</color>"
        + $"\n\t-- URL Path     : {endpointPath}"
        + $"\n\t-- URL          : {endpointUrl}"
        + $"\n\t-- ResponseData : {responseData}"
        + $"\n\t-- HTTPError    : {error}"
        + $"\n\t-- ErrorPayload : {errorPayload}";

    /// <summary>The object in the text; null when the text holds none.</summary>
    internal static T? TryRead<T>(string? text) where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : QVJson.Deserialize<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string Sign(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(MD5Tool.CalculateMD5Hash(text)));
}
