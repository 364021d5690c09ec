/*
 * Serialises a record, posts it to the event address or the attribution address, and reports
 * through one of two callbacks. Both entry points share Send and differ only in the address;
 * SendEvent needs config.Address to be set.
 */
using System.Text.RegularExpressions;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>Posts records to the collector. Only its "ok" counts.</summary>
internal static partial class HTTPAdapter
{
    public static void SendEvent(IHttpAdapter http, KAConfig config, Event record, Action onSuccess, Action onFailure) =>
        Send(http, config.Address!, record, onSuccess, onFailure);

    public static void SendAttribution(IHttpAdapter http, KAConfig config, Event record, Action onSuccess, Action onFailure) =>
        Send(http, config.AttributionAddress, record, onSuccess, onFailure);

    private static void Send(IHttpAdapter http, string address, Event record, Action onSuccess, Action onFailure) =>
        http.Post(address, QVJson.Serialize(record), (text, error, _, _, _) =>
        {
            // The comparison is exact: a reply of "OK", or "ok" with a line break, counts as a
            // failure even without a transport error.
            if (error == HttpError.None && text == "ok")
            {
                onSuccess();
                return;
            }

            var details = error == HttpError.None ? "" : text;
            // A text that starts with "HTTP/1.1 503" gives 503; one without such a start gives 0.
            var code = StatusPattern().Match(text) is { Success: true } status ? status.Groups[1].Value : "0";
            EngineLog.Warning($"[KA, HTTP] There was an error sending event, event will be buffered in local storage. Details: {details} Code: {code}");
            onFailure();
        });

    [GeneratedRegex(@"^HTTP/\d+\.\d+ (\d{3})")]
    private static partial Regex StatusPattern();
}
