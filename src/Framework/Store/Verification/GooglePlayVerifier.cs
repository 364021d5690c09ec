/*
 * Supplies the two parts that VerifierAbstract leaves open, the server address and the way from
 * saved values back to a receipt; checking, sending and remembering come from the base class.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Store.Verification;

public sealed class GooglePlayVerifier(IHttpAdapter httpAdapter, ITaskSchedulerService taskSchedulerService, IPersistencyService? db)
    : VerifierAbstract(httpAdapter, taskSchedulerService, db)
{
    public override string? GetApiUrl() => VerifierConsts.API_ENDPOINT;

    public override Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values) => Receipt.Create(key => values.GetValueOrDefault(key, ""));
}
