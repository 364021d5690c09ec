using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core;

/// <summary>What a <see cref="QVException"/> reports. Its text form is its JSON.</summary>
public sealed class QVError
{
    public int ErrorCode { get; set; }
    public int SubErrorCode { get; set; }
    public string ErrorMessage { get; set; } = "";
    public string? DetailMessage { get; set; }

    [JsonConverter(typeof(ExceptionTextConverter))]
    public Exception? RootException { get; set; }

    public override string ToString() => QVJson.Serialize(this);
}
