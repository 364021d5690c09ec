/*
 * Checks how GooglePlayVerifier sends a receipt, reads the reply, tries again and keeps unanswered
 * receipts for later. Server stands in for the network: it records each payload and replies with
 * whatever the test has set, or not at all. AtOnce runs scheduled work immediately, so all the
 * retries are over when Verify returns. Each call of Start creates a new verifier over the same
 * database, which plays a restart of the app, and their results gather in one list.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;
using Quorvel.Framework.Services;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Tests.Store;

public sealed class VerifierTests
{
    private static readonly Receipt receipt = new() { appId = "a", userId = "u", receipt = "token", bundleId = "b", productId = "p", appVersion = "1" };

    private readonly Server server = new();
    /// <summary>
    /// Shared by all the verifiers of one test; a receipt without an answer can reach the next
    /// verifier only through it.
    /// </summary>
    private readonly PersistencyService db = new(new DevicePrefsAdapter(new StoredSettings()));
    private readonly List<(string? Product, bool IsVerified, VerificationErrorType Type)> answers = [];

    public VerifierTests() => new ServiceDecorator(db).Wake();

    /// <summary>
    /// The last number counts the requests. A network error or a reply with allowRetry leads to
    /// eight, the first and seven retries; the rest are final after one. The body counts even with
    /// an HTTP error: INVALID_RECEIPT is reported as such, while a 404 without readable JSON
    /// becomes Http.
    /// </summary>
    [Theory]
    [InlineData("""{"status":"OK"}""", HttpError.None, VerificationErrorType.None, 1)]
    [InlineData("""{"status":"ERROR","type":"WRONG_BUNDLE_ID"}""", HttpError.None, VerificationErrorType.WrongBundleId, 1)]
    [InlineData("""{"status":"ERROR","type":"SERVER_ERROR","allowRetry":true}""", HttpError.None, VerificationErrorType.Server, 8)]
    [InlineData("""{"status":"ERROR"}""", HttpError.None, VerificationErrorType.Unknown, 1)]
    [InlineData("<html>Please log in</html>", HttpError.None, VerificationErrorType.Unknown, 1)]
    [InlineData("", HttpError.Network, VerificationErrorType.Network, 8)]
    [InlineData("HTTP/1.1 404 Not Found", HttpError.Client, VerificationErrorType.Http, 1)]
    [InlineData("""{"status":"ERROR","type":"INVALID_RECEIPT"}""", HttpError.Client, VerificationErrorType.InvalidReceipt, 1)]
    public void TheServerDecidesAndIsAskedAgainWhereThatMayHelp(string text, HttpError error, VerificationErrorType type, int tries)
    {
        server.Answer = (text, error);
        Start().Verify(receipt, "revenue");
        // One result is expected however many requests were made, so a retry must not report its
        // own failure.
        Assert.Equal([("p", type == VerificationErrorType.None, type)], answers);
        Assert.Equal(tries, server.Received.Count);
        Assert.Contains("\"serverRevenueEvent\":\"revenue\"", server.Received[0]);
    }

    [Fact]
    public void WhatHadNoAnswerIsAskedForAtTheNextStart()
    {
        // Without an answer the server takes the payload but never calls back, as if the app had
        // been closed while waiting.
        server.Answer = null;
        Start().Verify(receipt, "");
        server.Answer = ("""{"status":"OK"}""", HttpError.None);
        Start().VerifyPendingReceipts();
        // The server would answer again if asked, so the single result shows that an answered
        // receipt is no longer pending.
        Start().VerifyPendingReceipts();
        Assert.Equal([("p", true, VerificationErrorType.None)], answers);
        // The stored receipt must give exactly the payload of the first attempt.
        Assert.Equal(server.Received[0], server.Received[1]);
    }

    /// <summary>Also when there was no verifier to hear of it.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void AfterARefusalAReceiptTellsNothingButThePurchase(bool isHeard)
    {
        server.Answer = null;
        var verifier = Start();
        verifier.Verify(receipt, "revenue");
        if (isHeard)
        {
            verifier.ForgetRevenueEvents();
        }
        else
        {
            // Only the decision is stored here and the first verifier is not told, so the next one
            // has to find it in the database and leave the revenue event out.
            new ComplianceDecisions(db).CCPA = ConsentStatus.DENY;
        }

        Start().VerifyPendingReceipts();
        // The second payload must be the first without its revenue event, and otherwise unchanged.
        Assert.Equal(server.Received[0].Replace(",\"serverRevenueEvent\":\"revenue\"", ""), server.Received[1]);
        // Had the Replace found nothing, the comparison above would also pass with two equal
        // payloads; this rules that out.
        Assert.NotEqual(server.Received[0], server.Received[1]);
    }

    [Fact]
    public void AReceiptWithoutATokenIsNotSent()
    {
        // The copy made by "with" leaves the shared static receipt as it is for the other tests.
        Start().Verify(receipt with { receipt = "" }, "");
        Assert.Equal(VerificationErrorType.InvalidReceipt, Assert.Single(answers).Type);
        Assert.Empty(server.Received);
    }

    private GooglePlayVerifier Start()
    {
        var verifier = new GooglePlayVerifier(server, new AtOnce(), db);
        // A missing error is listed as None, so success and failure can be compared in the same
        // form.
        verifier.OnVerificationFinished += (found, isVerified, error) => answers.Add((found?.productId, isVerified, error?.type ?? VerificationErrorType.None));
        return verifier;
    }

    private sealed class Server : IHttpAdapter
    {
        public (string Text, HttpError Error)? Answer { get; set; }
        public List<string> Received { get; } = [];

        public void Post(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
            IReadOnlyDictionary<string, string>? i_headers = null)
        {
            // Recorded before the callback, because a retry calls Post again from inside it; the
            // list therefore stays in the order of sending.
            Received.Add(i_payload!);
            if (Answer is { } answer)
            {
                i_callback!(answer.Text, answer.Error, null, null, null);
            }
        }

        public void Get(string i_url, HttpResponseHandler? i_callback, bool i_onlyBytes = false, bool i_includeHTTPHeadersInCallback = false,
            IReadOnlyDictionary<string, string>? i_headers = null) => throw new NotSupportedException();

        public void Post(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
            IReadOnlyDictionary<string, string>? i_headers = null) => throw new NotSupportedException();

        public void Put(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
            IReadOnlyDictionary<string, string>? i_headers = null) => throw new NotSupportedException();

        public void Put(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
            IReadOnlyDictionary<string, string>? i_headers = null) => throw new NotSupportedException();
    }

    private sealed class AtOnce : AbsentService, ITaskSchedulerService
    {
        public Action ScheduleTask(float delayMilliseconds, Action callback) => ScheduleTaskRealtime(delayMilliseconds, callback);

        /// <summary>
        /// Ignores the delay and runs the callback before returning, so the returned cancel action
        /// has nothing left to cancel.
        /// </summary>
        public Action ScheduleTaskRealtime(float delayMilliseconds, Action callback)
        {
            callback();
            return static () => { };
        }
    }
}
