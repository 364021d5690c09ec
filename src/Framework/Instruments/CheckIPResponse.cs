/*
 * Carries the question about an address and turns the risk service's answer into the form the game
 * uses. From copies a successful OrvaneOFACResponse into a CheckIPResponse and turns a missing or
 * unsuccessful one into an error response. ClientOFACStatus then reduces the action to "enabled",
 * "blocked" or "error".
 */
using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using static Quorvel.Framework.Instruments.OFACIntegrationServiceConsts;

namespace Quorvel.Framework.Instruments;

public sealed class CheckIPRequest(string ip) : QVRESTBaseResponse
{
    public string IP { get; } = ip;

    public override string CreateValidationString(string sharedSecret) => "";
}

/// <summary>The judgement on an address, also when none was to be had.</summary>
public sealed class CheckIPResponse : QVRESTBaseResponse
{
    public bool ResponseStatus { get; private init; }
    public string? Action { get; private init; }
    public string? Reason { get; private init; }

    /// <summary>What went wrong on this side.</summary>
    public string? Detail { get; private init; }

    /// <summary>One of <see cref="CLIENT_OFAC_STATE"/>.</summary>
    [JsonIgnore]
    public string ClientOFACStatus => Action switch
    {
        null or "" or ORVANE_OFAC_ACTIONS.SCREEN => CLIENT_OFAC_STATE.ENABLED,
        ORVANE_OFAC_ACTIONS.REJECT => CLIENT_OFAC_STATE.BLOCKED,
        _ => CLIENT_OFAC_STATE.ERROR,
    };

    /// <summary>
    /// Failed responses pass the test on Action too, because Failed fills it with "unknown".
    /// </summary>
    public override bool Validate() => base.Validate() && !string.IsNullOrEmpty(Action);

    public override string CreateValidationString(string sharedSecret) => "";

    /// <summary>
    /// An answer with success true and action "reject" becomes "blocked", and one with "screen"
    /// becomes "enabled". With success false its action is ignored and the status is "error".
    /// </summary>
    internal static CheckIPResponse From(OrvaneOFACResponse? answer) => answer switch
    {
        null => Malformed("Response object is null."),
        { Success: true } => new CheckIPResponse
        {
            Status = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__SUCCESS,
            ResponseStatus = true,
            Action = answer.Action,
            Reason = answer.Reason,
        },
        _ => Failed(answer.Error),
    };

    internal static CheckIPResponse Malformed(string detail) => Failed(ERROR_REASONS.MALFORMED_RESPONSE, detail);

    /// <summary>
    /// The action "unknown" matches neither "screen" nor "reject", and that is what makes
    /// ClientOFACStatus say "error".
    /// </summary>
    private static CheckIPResponse Failed(string? reason, string? detail = null) => new()
    {
        Status = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__ERROR,
        Action = ORVANE_OFAC_ACTIONS.UNKNOWN,
        Reason = reason,
        Detail = detail,
    };
}

/// <summary>The risk service's own words.</summary>
internal sealed class OrvaneOFACResponse : QVRESTBaseResponse
{
    [JsonPropertyName("success")]
    public bool Success { get; set; }

    /// <summary>
    /// Read from the answer, but From does not pass it on.
    /// </summary>
    [JsonPropertyName("prob_cb")]
    public string? ProbCB { get; set; }

    [JsonPropertyName("action")]
    public string? Action { get; set; }

    [JsonPropertyName("reason")]
    public string? Reason { get; set; }

    [JsonPropertyName("error")]
    public string? Error { get; set; }

    public override string? CreateValidationString(string sharedSecret) => null;
}
