using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Compliance;

/// <summary>
/// Asks the player to accept the terms before the game goes on, and lets him see and change at any time what is kept about
/// him. Without a server all of it happens on this device.
/// </summary>
public sealed partial class ComplianceService(ComplianceOptions options) : AbstractService, IComplianceService
{
    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService persistenceService = null!;

    [ServiceDependency(typeof(IUserService))]
    private readonly IUserService userService = null!;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService analyticsService = null!;

    private readonly QuorvelComplianceAPIAdapter? adapter =
        ServiceSettings.Get("compliance.address") is { } address ? new(address, ServiceSettings.Get("compliance.key") ?? "") : null;

    private ComplianceDecisions decisions = null!;
    private ComplianceDialogController? dialogController;
    private List<string> amendedLegalVersions = [];
    private string currentLocale = "";

    /// <summary>The speed of the game after a dialog, for one that stops it. None of these does.</summary>
    public float RollbackTimeScale { get; private set; } = 1f;

    private ComplianceDialogController Dialogs =>
        dialogController is { IsDestroyed: false } ? dialogController : dialogController = CreateDialogs();

    public void Wake()
    {
    }

    public void Start()
    {
        decisions = new ComplianceDecisions(persistenceService);
        currentLocale = AppSettings.CurrentLocale;
        amendedLegalVersions = decisions.AcceptedLegalVersions;
        if (!options.AsksPlayer)
        {
            CompleteBoot();
            return;
        }

        Translator.SwitchTranslationViaSystemLanguage(currentLocale);
        var originalLocale = decisions.OriginalLocale;
        (decisions.OriginalLocale, decisions.LastLocale) = (currentLocale, currentLocale);
        if (adapter == null || !Device.Current.IsOnline || !decisions.WasLegalVersionSynced)
        {
            AskAtBoot(originalLocale, isLegalAmended: false);
            return;
        }

        adapter.GetLastAmendedLegal(
            CreateRequest(), answer => AskAtBoot(originalLocale, IsNewVersion(answer.Version)), error =>
            {
                logger.Info("Couldn't fetch last amended legal version from server. Error response: " + error);
                AskAtBoot(originalLocale, isLegalAmended: false);
            });
    }

    public void Destroy()
    {
    }

    public void OverrideRollbackTimeScaleValue(float timeScale) => RollbackTimeScale = timeScale;

    public ConsentStatus GetCCPAConsentStatus() => decisions.CCPA;
    public ConsentStatus GetGDPRConsentStatus() => decisions.Consent;
    public bool IsGDPRApplies() => Util.IsEEAUser(currentLocale);
    public bool IsCCPADenied() => decisions.CCPA == ConsentStatus.DENY;
    public bool IsAnyComplianceApplies() => IsGDPRApplies() || IsCCPADenied();

    public ConsentStatus GetCurrentComplianceConsentStatus() =>
        IsCCPADenied() ? ConsentStatus.DENY : IsGDPRApplies() ? decisions.Consent : ConsentStatus.NO_RESPONSE;

    private static string Text(string key, params object[] arguments) => Translator.Instance.GetPhrase(key, arguments);

    private bool IsNewVersion(string? version)
    {
        if (string.IsNullOrEmpty(version) || amendedLegalVersions.Contains(version))
        {
            return false;
        }

        amendedLegalVersions.Add(version);
        return true;
    }

    /// <summary>At most the notice and the question for consent, one after the other.</summary>
    private void AskAtBoot(string originalLocale, bool isLegalAmended)
    {
        var isFirstNotice = decisions.AreTermsAccepted && originalLocale.Length == 0;
        if (!decisions.AreTermsAccepted || isFirstNotice || isLegalAmended)
        {
            decisions.AreTermsSynced &= !isFirstNotice;
            decisions.AreTermsAccepted &= !isLegalAmended;
            Dialogs.Add(CreateNotice(isFirstNotice, isLegalAmended));
        }

        if (AsksForConsent())
        {
            Dialogs.Add(CreateFirstConsent());
        }

        if (dialogController == null)
        {
            CompleteBoot();
            return;
        }

        void Complete()
        {
            dialogController.OnQueueCompleted -= Complete;
            CompleteBoot();
        }

        dialogController.OnQueueCompleted += Complete;
        dialogController.Dequeue();
    }

    private void CompleteBoot()
    {
        ApplyConsent();
        SyncTerms();
        if (options.AsksPlayer && (!decisions.WasConsentShown || decisions.Consent == ConsentStatus.NO_RESPONSE))
        {
            SceneAttachment.AddPauseListener(OnPause);
        }

        SceneAttachment.CallNextFrame(() => EventDispatcher.DispatchEvent(ComplianceServiceConsts.BOOT_COMPLETE, Payload(
            ComplianceServiceConsts.BOOT_COMPLETE_PAYLOAD_CONSENT_STATUS, decisions.Consent)));
    }

    private static Dictionary<string, object> Payload(string key, ConsentStatus status) => new()
    {
        [key] = (int)status,
        [ComplianceServiceConsts.PAYLOAD_SDK_VERSION] = ComplianceServiceConsts.SDK_VERSION,
    };

    private ComplianceDialog CreateNotice(bool isFirstNotice, bool isLegalAmended)
    {
        var body = isFirstNotice
            ? Text(Phrase.Notice_BodyForExistingPlayers, AppSettings.productName, ComplianceServiceConsts.COMPANY_NAME)
            : Text(Phrase.Notice_BodyForNewPlayers, ComplianceServiceConsts.COMPANY_NAME);
        return new ComplianceDialog(
            DialogType.Notice, Text(Phrase.Notice_Title), isLegalAmended && !isFirstNotice ? $"{Text(Phrase.Notice_BodyForLegalUpdate)} {body}" : body)
        {
            Buttons = [new DialogButton(Text(Phrase.Notice_Accept), Theme.Green, OnTermsAccepted)],
        };
    }

    private void OnTermsAccepted()
    {
        decisions.AreTermsAccepted = true;
        if (amendedLegalVersions.Count > 0)
        {
            decisions.AcceptedLegalVersions = amendedLegalVersions;
        }

        ApplyConsent();
        Track("tos_notice", "accept", amendedLegalVersions.LastOrDefault());
    }
}

/// <summary>How the application uses the service.</summary>
public sealed class ComplianceOptions
{
    /// <summary>Off where nobody could answer.</summary>
    public bool AsksPlayer { get; init; }

    /// <summary>The question for consent is for games with ads.</summary>
    public bool SkipsConsent { get; init; } = true;

    /// <summary>Outside California nobody is offered the question about sales.</summary>
    public bool SkipsCCPA { get; init; }

    /// <summary>The build's <see cref="AdNetworkList"/> as JSON; none in a game without ads. When it changes, players are asked again.</summary>
    public string? NetworkList { get; init; } = TextAssets.Shipped.Load("Texts/NetworkList");

    /// <summary>Erases all that the application has stored. An error says that some of it is still there.</summary>
    public Action? DeleteDataFromDevice { get; init; }

    /// <summary>Writes all that is stored in a form that people can read, and answers where.</summary>
    public Func<string>? WriteReadableCopy { get; init; }
}
