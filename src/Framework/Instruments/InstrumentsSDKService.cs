using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Asks the maker's address service anew each time.</summary>
public sealed class InstrumentsSDKService(string address) : AbstractService, IInstrumentsSDKService
{
    private readonly QVInstrumentsSDKServiceAPIWebRequestAdapter adapter = new(address);

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    public void GetPublicIP(Action<string> onSuccess, Action onError) => GetPublicIPAndLocation("/ip", (ip, _, _) => onSuccess(ip), onError);

    public void GetPublicIPAndLocation(Action<string, string, string> onSuccess, Action onError) =>
        GetPublicIPAndLocation("/ipAndLocation", onSuccess, onError);

    private void GetPublicIPAndLocation(string path, Action<string, string, string> onSuccess, Action onError) => adapter.Get(path, response =>
    {
        if (response?.IPAddress is { Length: > 0 } ip)
        {
            onSuccess(ip, response.Country ?? "", response.Location ?? "");
        }
        else
        {
            onError();
        }
    });
}

internal sealed class QVInstrumentsSDKServiceAPIWebRequestAdapter(string address) : AbstractQVRESTAdapter(EnvironmentUrls.Everywhere(address), "")
{
    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl());

    /// <summary>Null when no answer can be had.</summary>
    public void Get(string path, Action<GetPublicIPAndLocationRESTResponse?> onAnswer) =>
        DoHttpAdapterGET<GetPublicIPAndLocationRESTResponse>(path, (response, _) => onAnswer(response), (_, _) => onAnswer(null), i_skipValidation: true);
}

/// <summary>Where a device is; the address alone when no more was asked for. The answer is not signed.</summary>
internal sealed class GetPublicIPAndLocationRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("ipAddress")]
    public string? IPAddress { get; set; }

    [JsonPropertyName("country")]
    public string? Country { get; set; }

    [JsonPropertyName("city")]
    public string? City { get; set; }

    [JsonPropertyName("location")]
    public string? Location { get; set; }

    public override string CreateValidationString(string sharedSecret) =>
        $"{ResponseTimestamp}-{IPAddress}-{Country}-{City}-{Location}-{sharedSecret}";
}

/// <summary>One address, whatever the application runs as.</summary>
internal static class EnvironmentUrls
{
    public static Dictionary<QVEnvironment, string> Everywhere(string address) =>
        Enum.GetValues<QVEnvironment>().ToDictionary(environment => environment, _ => address.TrimEnd('/'));
}
