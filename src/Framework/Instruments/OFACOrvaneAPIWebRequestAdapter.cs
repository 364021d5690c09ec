using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Instruments;

/// <summary>The signed question to the payment risk service.</summary>
/// <param name="address">Where it is.</param>
/// <param name="secret">The signing key shared with it.</param>
public sealed class OFACOrvaneAPIWebRequestAdapter(string address, string secret) : AbstractQVRESTAdapter(EnvironmentUrls.Everywhere(address), secret)
{
    private const string CLIENT_KEY = "kelm";

    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl());

    /// <summary>The answer is one of <see cref="OFACStatus"/>.</summary>
    public void CheckIP(string ip, Action<string> onAnswer) => DoHttpAdapterGET<OrvaneOFACResponse>(
        "/riskservice/riskservice" + CreateQuery(ip, sharedS),
        (response, _) => onAnswer(response.ClientOFACStatus),
        (_, _) => onAnswer(OFACStatus.ERROR),
        i_skipValidation: true);

    internal static string CreateQuery(string ip, string secret)
    {
        // Whoever answered the question for the address must not be able to write more into the message.
        var message = Base64Url.EncodeToString(Encoding.UTF8.GetBytes($"{{\"ip_address\": {QVJson.Serialize(ip)}}}"));
        var signature = Base64Url.EncodeToString(HMACSHA1.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(message)));
        return $"?client={CLIENT_KEY}&msg={message}&sig={signature}";
    }

    private sealed class OrvaneOFACResponse : QVRESTBaseResponse
    {
        [JsonPropertyName("success")]
        public bool Success { get; set; }

        [JsonPropertyName("action")]
        public string? Action { get; set; }

        public string ClientOFACStatus => (Success, Action) switch
        {
            (true, null or "" or "screen") => OFACStatus.ENABLED,
            (true, "reject") => OFACStatus.BLOCKED,
            _ => OFACStatus.ERROR,
        };

        public override string? CreateValidationString(string sharedSecret) => null;
    }
}
