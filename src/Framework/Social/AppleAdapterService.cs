using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

public enum AppleEvent
{
    LOGGED_IN = 0,
    LOGGED_OUT = 1,
    INIT_COMPLETE = 2,
    APPLE_ADAPTER_ERROR = 3,
    CREDENTIALS_REVOKED = 4,
}

public sealed record AppleUser(string UserId, string Name, string? Email);

/// <summary>Whom the client logged in. What the player keeps to himself is missing.</summary>
public sealed record AppleCredential(string User, string? Email = null)
{
    public string? NamePrefix { get; init; }
    public string? GivenName { get; init; }
    public string? MiddleName { get; init; }
    public string? FamilyName { get; init; }
    public string? NameSuffix { get; init; }
}

/// <summary>What a login brought: the credential, or the code of the fault.</summary>
public sealed record AppleAnswer(AppleCredential? Credential, int ErrorCode = 0)
{
    public const int CANCELLED = 1001;
}

/// <summary>What the game asks of a sign-in client. All answers come on the main thread.</summary>
public interface IAppleSdk
{
    bool IsSupported { get; }

    /// <summary>With the credential of an earlier login, without a dialog.</summary>
    void QuickLogin(Action<AppleAnswer> onAnswer);

    /// <summary>Asks for name and e-mail.</summary>
    void Login(Action<AppleAnswer> onAnswer);

    /// <summary>Gets the state of the user's credential; null when it could not be asked for.</summary>
    void GetCredentialState(string userId, Action<string?> onAnswer);
    void SetRevokedCallback(Action onRevoked);

    /// <summary>Hands out the answers that have come since the last frame.</summary>
    void Update();
}

/// <summary>The player's Apple account. Whoever logs in hears of it through <see cref="AppleEvent.LOGGED_IN"/>.</summary>
public interface IApple : IService
{
    bool IsBound { get; }
    bool IsSupported { get; }

    void Initialize();

    /// <param name="success">Runs before <see cref="AppleEvent.LOGGED_IN"/>.</param>
    /// <param name="failure">Gets whether the player closed the dialog.</param>
    void Login(Action? success = null, Action<bool>? failure = null);
    void Logout(Action? success = null);
    void GetIdCredentialState(Action<string>? success, Action? failure);

    /// <summary>Null before the first login.</summary>
    AppleUser? GetMe();

    void AddListener(AppleEvent key, Action callback);
    void RemoveListener(AppleEvent key, Action callback);
}

/// <summary>Binds an Apple account, for a build with a sign-in client. The desktop game has none and makes no such service.</summary>
public sealed class AppleAdapterService(IAppleSdk sdk) : AbstractService, IApple
{
    private const string BOUND = "appleBound";

    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService settings = null!;

    private readonly EventListeners<AppleEvent> listeners = new();
    private SceneNode? updater;
    private AppleUser? self;

    public bool IsBound => settings.GetBool(BOUND);
    public bool IsSupported => sdk.IsSupported;

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy() => updater?.Destroy();

    public void Initialize()
    {
        EngineLog.Info("[APPLE] Initialising...");
        if (sdk.IsSupported)
        {
            sdk.SetRevokedCallback(() => Unbind(AppleEvent.CREDENTIALS_REVOKED, "Credentials have been revoked, login again"));
        }

        updater = Stage.Current.Add("_kelm_apple_adapter");
        updater.Add(new AppleAdapterServiceUpdater(sdk));
        EngineLog.Info("[APPLE] Init Complete");
        listeners.Fire(AppleEvent.INIT_COMPLETE);
    }

    public void Login(Action? success = null, Action<bool>? failure = null)
    {
        EngineLog.Info("[APPLE] Login");
        sdk.QuickLogin(known =>
        {
            if (known.Credential != null || known.ErrorCode == AppleAnswer.CANCELLED)
            {
                OnAnswer(known, success, failure);
            }
            else
            {
                sdk.Login(answer => OnAnswer(answer, success, failure));
            }
        });
    }

    public void Logout(Action? success = null)
    {
        EngineLog.Info("[APPLE] Logout");
        settings.SetBool(BOUND, false);
        listeners.Fire(AppleEvent.LOGGED_OUT);
        success?.Invoke();
    }

    public void GetIdCredentialState(Action<string>? success, Action? failure)
    {
        if (self == null)
        {
            failure?.Invoke();
            return;
        }

        sdk.GetCredentialState(self.UserId, state =>
        {
            if (state == null)
            {
                failure?.Invoke();
            }
            else
            {
                success?.Invoke(state);
            }
        });
    }

    public AppleUser? GetMe() => self;

    public void AddListener(AppleEvent key, Action callback) => listeners.Add(key, callback);

    public void RemoveListener(AppleEvent key, Action callback) => listeners.Remove(key, callback);

    private void OnAnswer(AppleAnswer answer, Action? success, Action<bool>? failure)
    {
        if (answer.Credential is not { } found)
        {
            failure?.Invoke(answer.ErrorCode == AppleAnswer.CANCELLED);
            Unbind(AppleEvent.APPLE_ADAPTER_ERROR, "There was an error in Apple Adapter Service");
            return;
        }

        var name = string.Join(' ', found.NamePrefix, found.GivenName, found.MiddleName, found.FamilyName, found.NameSuffix);
        self = new AppleUser(found.User, name, found.Email);
        success?.Invoke();
        EngineLog.Info("[APPLE] Login Complete");
        settings.SetBool(BOUND, true);
        listeners.Fire(AppleEvent.LOGGED_IN);
    }

    private void Unbind(AppleEvent reason, string message)
    {
        EngineLog.Error("[APPLE] " + message);
        settings.SetBool(BOUND, false);
        listeners.Fire(reason);
    }
}

/// <summary>Keeps the client going, so that its answers come on the main thread.</summary>
internal sealed class AppleAdapterServiceUpdater : SceneComponent, IStepped
{
    private readonly IAppleSdk sdk;

    public AppleAdapterServiceUpdater(IAppleSdk sdk)
    {
        this.sdk = sdk;
        EngineLog.Info("[APPLE] Init Scheduler");
    }

    public void Step() => sdk.Update();
}
