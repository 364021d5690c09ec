/*
 * Sends each compliance question as a signed POST. The public methods choose the path, the
 * response type and, where needed, a shorter timeout; all go through Post, which signs the
 * request, hands it to the base adapter and logs a failure before passing it on. The signature is
 * computed from the request's own fields, so the caller must fill them before the call. The
 * request object itself is changed on the way, as its Header and, for texts, its Hash are set.
 */
using System.Globalization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;
using Quorvel.Framework.Instruments;
using OnError = System.Action<Quorvel.Framework.Core.QVRESTErrorResponse>;
using OnUser = System.Action<Quorvel.Framework.Compliance.UserDataResponse>;

namespace Quorvel.Framework.Compliance;

/// <summary>The calls of the compliance server, signed both ways. Each ends in exactly one of its two callbacks.</summary>
/// <param name="address">Where it is.</param>
/// <param name="secret">The signing key shared with it.</param>
public sealed class QuorvelComplianceAPIAdapter(string address, string secret)
    : AbstractQVRESTAdapter(EnvironmentUrls.Map(address, EnvironmentUrls.Public), secret)
{
    /// <summary>For the one question whose answer the player waits for at the start.</summary>
    private readonly HttpAdapterWebRequestImpl httpAdapterShortTimeout = new(new RoutineControllerImpl(), ComplianceServiceConsts.API.HTTP_TIMEOUT__3f);

    /// <summary>
    /// The twenty seconds apply to the calls that name no adapter of their own. The initializer
    /// makes one instance, which is kept, not a new one at each read.
    /// </summary>
    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), ComplianceServiceConsts.API.HTTP_TIMEOUT__20f);

    /// <summary>
    /// This call and the six below differ in their path alone. Accepting and denying have separate
    /// addresses, so the path carries the decision whatever the status fields of the request say.
    /// </summary>
    public void AcceptToS(ComplianceRequest request, OnUser success, OnError error) => Post("/accept", request, success, error);
    public void AcceptConsent(ComplianceRequest request, OnUser success, OnError error) => Post("/consent/accept", request, success, error);
    public void DenyConsent(ComplianceRequest request, OnUser success, OnError error) => Post("/consent/deny", request, success, error);
    public void AcceptCCPA(ComplianceRequest request, OnUser success, OnError error) => Post("/ccpa/accept", request, success, error);
    public void DenyCCPA(ComplianceRequest request, OnUser success, OnError error) => Post("/ccpa/deny", request, success, error);
    /// <summary>
    /// A separate call from DenyCCPA; neither of them sends the other.
    /// </summary>
    public void DenyCCPAAdjust(ComplianceRequest request, OnUser success, OnError error) => Post("/ccpa/adjust/delete", request, success, error);
    public void GetUserData(ComplianceRequest request, OnUser success, OnError error) => Post("/get-user-data", request, success, error);

    /// <summary>Sends a code to the address first.</summary>
    public void ShowPersonalDataRequest(ComplianceRequest request, OnUser success, OnError error) =>
        Post("/personal-data/show", request, success, error);

    public void VerifyEmailForShowPersonalData(ComplianceRequest request, OnUser success, OnError error) =>
        Post("/personal-data/verify-email", request, success, error);

    public void DeletePersonalDataRequest(ComplianceRequest request, OnUser success, OnError error) =>
        Post("/personal-data/delete", request, success, error);

    /// <summary>
    /// The start of the game waits for this answer, so it gets three seconds instead of twenty.
    /// When it fails, ComplianceService goes on as if the terms had not been amended.
    /// </summary>
    public void GetLastAmendedLegal(ComplianceRequest request, Action<GetLastAmendedLegalRESTResponse> success, OnError error) =>
        Post("/legal/amended", request, success, error, http: httpAdapterShortTimeout);

    public void GetTextRequest(ComplianceRequest request, Action<GetTextRESTResponse> success, OnError error)
    {
        // Must be set before Post, which sends the request. Hash is not among the signed values,
        // so setting it does not alter what Post signs for the header.
        request.Hash = Sign(request);
        Post("/get-text", request, success, error);
    }

    /// <summary>The server does not sign this one.</summary>
    public void GetLanguageContentRequest(ComplianceRequest request, Action<GetLanguageContentRESTResponse> success, OnError error)
    {
        request.Hash = Sign(request);
        Post("/get-language-content", request, success, error, skipsValidation: true);
    }

    /// <summary>
    /// The order of the seven values is part of the signature. The invariant culture keeps the
    /// player's number format out of the timestamp, so the same request gives the same text on a
    /// device in any language.
    /// </summary>
    private string? Sign(ComplianceRequest request) => QVRESTUtils.createHeaderHash(sharedS,
    [
        request.AppID, request.AppVersion, request.Language, request.Platform, request.RequestTimestamp.ToString(CultureInfo.InvariantCulture),
        request.SDKVersion, request.UserID,
    ]);

    private void Post<TResponse>(
        string path, ComplianceRequest request, Action<TResponse> success, OnError error, bool skipsValidation = false, IHttpAdapter? http = null)
        where TResponse : QVRESTBaseResponse
    {
        // Overwrites the header of an earlier call, so a request that is used again goes out with
        // a signature for its present fields.
        request.Header = Sign(request);
        DoHttpAdapterPOST<ComplianceRequest, TResponse>(request, path, (response, _) => success(response), (failure, _) =>
        {
            // Logs the path and the error code and none of the request's fields, such as the
            // email. Callers get the failure afterwards and need not log it again.
            logger.Warning($"{path} failed: {failure.ErrorCode}");
            error(failure);
        }, skipsValidation, http);
    }
}
