/*
 * Checks how requests are signed, how signed answers are verified and how failed requests become
 * an error code and message. A signature covers the values joined by hyphens with the secret last,
 * and Answer has to build the same text for its own value.
 */
using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Tests.Core;

public sealed class RestTests
{
    private const string Secret = "secret";

    [Fact]
    public void A_request_is_signed_over_its_parameters_in_order()
    {
        // Base64 of the hexadecimal MD5 of "a-b-secret".
        Assert.Equal("NGPyUvL4D9YvSnEcEVL1JVA9BKFsZvG5RnAaCWF1L2D=", QVRESTUtils.createHeaderHash(Secret, ["a", "b"]));
        Assert.NotEqual(QVRESTUtils.createHeaderHash(Secret, ["b", "a"]), QVRESTUtils.createHeaderHash(Secret, ["a", "b"]));
        Assert.Null(QVRESTUtils.createHeaderHash(Secret, []));
    }

    [Fact]
    public void An_answer_is_accepted_only_with_the_signature_of_what_it_says()
    {
        // The header signs "12-secret", which is also what CreateValidationString returns while
        // Value is 12. With 13 the texts differ and the old header no longer fits.
        var answer = new Answer { Status = "ok", Value = "12", Header = QVRESTUtils.createHeaderHash(Secret, ["12"]) };
        Assert.True(QVRESTAdapterHelper.validateAPIResponse(answer, Secret));

        answer.Value = "13";
        Assert.False(QVRESTAdapterHelper.validateAPIResponse(answer, Secret));

        answer.Header = "";
        Assert.False(QVRESTAdapterHelper.validateAPIResponse(answer, Secret));
    }

    /// <summary>
    /// A body that parses wins, even when it holds no code and leaves 0 and null. Timeout is not
    /// JSON, and null is JSON without an object, so both fall back to code 10000.
    /// </summary>
    [Theory]
    [InlineData("text", HttpError.Client, "{}", 0, null)]
    [InlineData("text", HttpError.Client, """{"errorCode":10001,"errorMessage":"gone"}""", 10001, "gone")]
    [InlineData("text", HttpError.Timeout, "Timeout", 10000, "text")]
    [InlineData("", HttpError.Network, "null", 10000, "Cannot parse error response")]
    public void A_failure_tells_what_the_server_said_or_what_was_received(
        string text, HttpError error, string payload, int expectedCode, string? expectedMessage)
    {
        var failure = QVRESTUtils.ParseErrorResponse(text, error, payload);

        Assert.Equal((expectedCode, expectedMessage), (failure!.ErrorCode, failure.ErrorMessage));
    }

    private sealed class Answer : QVRESTBaseResponse
    {
        [JsonPropertyName("value")]
        public string? Value { get; set; }

        public override string CreateValidationString(string sharedSecret) => $"{Value}-{sharedSecret}";
    }
}
