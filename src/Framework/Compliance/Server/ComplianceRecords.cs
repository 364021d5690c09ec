/*
 * Holds the JSON bodies of the compliance calls: one request shared by them all, and a response
 * type for each kind of answer. Properties are nullable, since a field that does not arrive stays
 * null; Validate then tells whether the needed ones are there. CreateValidationString joins a
 * response's values with the shared secret into the text for checking its signature, so the order
 * of the parts and the dashes between them must stay as they are.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Compliance;

/// <summary>A question to the compliance server. Calls read what concerns them; the rest is null.</summary>
public sealed class ComplianceRequest : QVRESTBaseRequest
{
    [JsonPropertyName("language")] public string? Language { get; set; }
    [JsonPropertyName("locale")] public string? Locale { get; set; }
    [JsonPropertyName("email")] public string? Email { get; set; }
    [JsonPropertyName("emailVerificationCode")] public string? EmailVerificationCode { get; set; }
    [JsonPropertyName("idfa")] public string? IDFA { get; set; }
    /// <summary>
    /// Null means that nothing is said about the terms, which differs from false.
    /// </summary>
    [JsonPropertyName("tosStatus")] public bool? ToSStatus { get; set; }
    [JsonPropertyName("gdprStatus")] public bool? GDPRStatus { get; set; }
    [JsonPropertyName("textKey")] public string? TextKey { get; set; }
    /// <summary>
    /// Filled by the adapter for the two calls that fetch texts.
    /// </summary>
    [JsonPropertyName("hash")] public string? Hash { get; set; }

    public override bool Validate() => base.Validate() && !string.IsNullOrEmpty(Language);
}

/// <summary>What the server knows about the player.</summary>
public sealed class UserDataResponse : QVRESTBaseResponse
{
    /// <summary>
    /// Serves twice: as keys that must be present, and, in this order, as the first four parts of
    /// the signed text.
    /// </summary>
    private static readonly string[] SignedKeys = ["appId", "appVersion", "language", "platform"];

    [JsonPropertyName("userdata")] public Dictionary<string, JsonElement>? UserData { get; set; }

    /// <summary>
    /// No data, a missing key and a JSON null all give null. Other values become text, so the
    /// number 7 gives "7".
    /// </summary>
    public string? Get(string key) => UserData?.TryGetValue(key, out var value) == true && value.ValueKind != JsonValueKind.Null ? value.ToString() : null;

    /// <summary>
    /// Asks for the keys, not for their values: a key that holds a JSON null passes, and is an
    /// empty part in the signed text.
    /// </summary>
    public override bool Validate() =>
        base.Validate() && UserData is { Count: > 0 } data && SignedKeys.All(data.ContainsKey) && data.ContainsKey("sdkVersion") && data.ContainsKey("userId");

    /// <summary>
    /// The timestamp stands between platform and sdkVersion, which is why the last two keys are not
    /// in SignedKeys. Example: a-1.0-en-ios-5-1.1.1-7-secret.
    /// </summary>
    public override string? CreateValidationString(string sharedSecret) => UserData is not { Count: > 0 } ? null
        : string.Join('-', [.. SignedKeys.Select(Get), $"{ResponseTimestamp}", Get("sdkVersion"), Get("userId"), sharedSecret]);
}

/// <summary>The version of the terms that holds now, as the moment at which it was made.</summary>
public sealed class GetLastAmendedLegalRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("version")] public string? Version { get; set; }

    /// <summary>
    /// Made of the version and the secret alone, without the timestamp that the other responses
    /// include.
    /// </summary>
    public override string CreateValidationString(string sharedSecret) => $"{Version}-{sharedSecret}";
}

/// <summary>One phrase of the dialogs.</summary>
public sealed class GetTextRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("language")] public string? Language { get; set; }
    [JsonPropertyName("textKey")] public string? TextKey { get; set; }
    [JsonPropertyName("textValue")] public string? TextValue { get; set; }

    public override bool Validate() =>
        base.Validate() && !string.IsNullOrEmpty(Language) && !string.IsNullOrEmpty(TextKey) && !string.IsNullOrEmpty(TextValue);

    public override string CreateValidationString(string sharedSecret) => $"{Language}-{TextKey}-{TextValue}-{ResponseTimestamp}-{sharedSecret}";
}

/// <summary>All phrases of one language, by their keys, for <see cref="Translator.SetTranslationsFromJSON"/>.</summary>
public sealed class GetLanguageContentRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("language")] public string? Language { get; set; }
    [JsonPropertyName("languageText")] public JsonElement? LanguageText { get; set; }
    [JsonIgnore] public string? LanguageTextStr => LanguageText?.ToString();
    /// <summary>
    /// Parsed anew at each read, so keep the result when looking up several phrases.
    /// </summary>
    [JsonIgnore] public Dictionary<string, string>? LanguageTextDict => LanguageTextStr is { } text ? QVJson.Deserialize<Dictionary<string, string>>(text) : null;

    public override bool Validate() => base.Validate() && LanguageText != null;

    /// <summary>
    /// An object is written here as the raw JSON that arrived, spacing included.
    /// </summary>
    public override string CreateValidationString(string sharedSecret) => $"{LanguageText}-{ResponseTimestamp}-{sharedSecret}";
}
