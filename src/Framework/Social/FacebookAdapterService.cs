/*
 * Connects the game to a Facebook client and remembers in the persistent settings that the player
 * has bound an account. Initialize leads to OnInitComplete, which takes over a running session or,
 * for a bound player who is online, calls Login. Both ways end in OnLoggedIn, which stores the
 * binding, tells the listeners and loads the profile and then the friends, as far as the token's
 * permissions allow. Failed profile and friends requests come together in Fail, which raises the
 * error event.
 */
using System.Text.Json.Nodes;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

/// <summary>Binds a Facebook account: once logged in, the player is logged in again at each start.</summary>
public sealed class FacebookAdapterService : AbstractService, IFacebook
{
    private const string BOUND = "facebookBound";
    public const string PUBLIC_PROFILE = "public_profile";
    public const string USER_FRIENDS = "user_friends";
    /// <summary>
    /// Added to the /me path only when the application's settings hold true for the detailed
    /// profile.
    /// </summary>
    private const string DETAILS = "?fields=id,cover,name,first_name,middle_name,last_name,age_range,link,gender,locale,picture,timezone,updated_time,"
        + "verified,currency,installed,install_type,is_shared_login,email";

    /// <summary>
    /// Filled by the registry through reflection before Wake, so the constructor cannot use it, and
    /// IsBound works only after that.
    /// </summary>
    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService settings = null!;

    private readonly IFacebookSdk sdk;
    private readonly EventListeners<FacebookEvent> listeners = new();
    /// <summary>
    /// Null until the first profile answer has come, which is later than the LOGGED_IN event of the
    /// first login.
    /// </summary>
    private FBUser? self;
    /// <summary>
    /// Null until a friends list has arrived, which needs the user_friends permission. Each answer
    /// replaces the whole list.
    /// </summary>
    private List<FBUser>? friends;

    /// <param name="sdk">The client.</param>
    /// <param name="readPermissions">What the player is asked to let the game read.</param>
    /// <param name="publishPermissions">What he may be asked for later, to publish it.</param>
    public FacebookAdapterService(IFacebookSdk sdk, string[]? readPermissions = null, string[]? publishPermissions = null)
    {
        this.sdk = sdk;
        READ_PERMISSIONS = readPermissions ?? [];
        PUBLISH_PERMISSIONS = publishPermissions ?? [];
        // Receives this service while it is still being built: the permissions are set by now, but
        // the settings and the logger are not.
        fbScore = new ScoreImplementation(sdk, this);
        fbPicture = new PictureImplementation(sdk);
    }

    public string[] READ_PERMISSIONS { get; }
    public string[] PUBLISH_PERMISSIONS { get; }
    public bool IsLoggedIn => sdk.IsLoggedIn;
    public bool IsBound => settings.GetBool(BOUND);
    public ScoreImplementation fbScore { get; }
    public PictureImplementation fbPicture { get; }

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    /// <summary>
    /// Call it only after the registry has woken the service, since the logger is null before that.
    /// </summary>
    public void Initialize()
    {
        logger.Debug("[FB] Initing...");
        sdk.Init(OnInitComplete);
    }

    public void Login(Action<bool>? failure = null)
    {
        // Before the client is ready this only starts the initialisation; OnInitComplete then
        // decides whether a login follows.
        if (!sdk.IsInitialized)
        {
            logger.Debug("[FB] Not yet initialized. Will init again!");
            Initialize();
            return;
        }

        sdk.LogIn(READ_PERMISSIONS, answer =>
        {
            // A cancelled dialog is not a failure: no callback runs, no event is raised, and the
            // stored binding stays as it was.
            if (answer.IsCancelled)
            {
                return;
            }

            // The client must also report a session, since an answer without an error does not by
            // itself count as a login.
            if (answer.Error != null || !sdk.IsLoggedIn)
            {
                failure?.Invoke(false);
                return;
            }

            OnLoggedIn();
        });
    }

    public void Logout()
    {
        sdk.LogOut();
        // Cleared before the event, so listeners already see IsBound as false. It also keeps
        // OnInitComplete from logging the player in at the next start.
        settings.SetBool(BOUND, false);
        listeners.Fire(FacebookEvent.LOGGED_OUT);
    }

    public FBUser? GetMe() => self;

    public IReadOnlyList<FBUser>? GetFriends() => friends;

    public FBUser? GetFriend(string id) => friends?.Find(friend => friend.Id == id);

    public void RefreshFriends()
    {
        // Friends have no request of their own here; they are asked for once the profile has
        // arrived, so the profile is loaded anew too.
        if (IsLoggedIn && IsAllowed(PUBLIC_PROFILE))
        {
            LoadProfile();
        }
    }

    public void AddListener(FacebookEvent key, Action callback) => listeners.Add(key, callback);

    public void RemoveListener(FacebookEvent key, Action callback) => listeners.Remove(key, callback);

    public void UpdateFBScore() => listeners.Fire(FacebookEvent.SCORE_UPDATE);

    /// <summary>
    /// Read from the client at each call and not kept here; null while there is no token.
    /// </summary>
    public string? GetCurrentAccessToken() => sdk.Token?.Text;

    public string? GetUserId() => sdk.Token?.UserId;

    /// <summary>
    /// The payload is turned into JSON text in a copy, so the caller's request keeps its own
    /// object. A null payload stays null.
    /// </summary>
    public void SendAppRequest(AppRequest request, Action<IReadOnlyList<string>>? onComplete = null, Action? onFail = null) =>
        sdk.AppRequest(request with { Payload = request.Payload == null ? null : QVJson.Serialize(request.Payload) }, answer =>
        {
            // An error, a cancelled dialog, an unreadable answer and a missing list all give null
            // and so lead to onFail. An answer {"to":["12","34"]} gives onComplete the ids 12 and
            // 34, while {"to":[]} counts as failed.
            var to = answer is { Error: null, IsCancelled: false } ? Graph.Read(answer.Text)?["to"] as JsonArray : null;
            var isComplete = to is { Count: > 0 };
            try
            {
                if (isComplete)
                {
                    onComplete?.Invoke([.. to!.Select(id => id!.ToString())]);
                }
                else
                {
                    onFail?.Invoke();
                }
            }
            catch (Exception exception)
            {
                // The fault of whoever asked must not reach the client.
                logger.Debug((isComplete
                    ? "[FB] AppRequest completed but callback got exception: "
                    : "[FB] AppRequest failed and callback also got exception: ") + exception.Message);
            }
        });

    /// <summary>
    /// Without a token the comparison is with null, so nothing is allowed.
    /// </summary>
    private bool IsAllowed(string permission) => sdk.Token?.Permissions.Contains(permission) == true;

    private void OnInitComplete()
    {
        logger.Debug("[FB] Init completed");
        // Raised before the session is looked at, so listeners hear of the initialisation before
        // any login.
        listeners.Fire(FacebookEvent.INIT_COMPLETE);
        if (sdk.IsLoggedIn)
        {
            OnLoggedIn();
            return;
        }

        logger.Debug("[FB] User is not logged in");
        // Only a player who was bound before is asked to log in unprompted, and only when online;
        // for others nothing more happens.
        if (IsBound && Device.Current.IsOnline)
        {
            logger.Debug("[FB] Will login");
            Login(hasPermissions =>
            {
                EngineLog.Error("[FB] Facebook failed to log in. Has read permissions: " + hasPermissions);
                Fail();
            });
        }
    }

    private void OnLoggedIn()
    {
        logger.Debug("[FB] Login complete");
        // Stored before the event, so a listener that reads IsBound gets true.
        settings.SetBool(BOUND, true);
        listeners.Fire(FacebookEvent.LOGGED_IN);
        if (IsAllowed(PUBLIC_PROFILE))
        {
            LoadProfile();
        }
    }

    /// <summary>More than the name only where the application says that it needs it.</summary>
    private static string ProfilePath() => Context.GetInstance().GetData("SocialNetworkService", "FacebookDetailedProfileFlag") is true ? "/me" + DETAILS : "/me";

    private void LoadProfile() => Ask(ProfilePath(), (profile, text) =>
    {
        // The raw answer is kept beside the parsed user.
        self = Graph.User(profile) with { RawData = text };
        if (IsAllowed(USER_FRIENDS))
        {
            // Asked only after the profile has arrived. If this request fails, the profile and any
            // earlier friends list stay, and the error event is raised.
            Ask("me/friends", (answer, _) => friends = [.. Graph.Data(answer).Select(Graph.User)]);
        }
    });

    private void Ask(string path, Action<JsonNode, string> onSuccess) => sdk.Graph(path, null, answer =>
    {
        // An answer counts only when it has no error and can be read as JSON; otherwise onSuccess
        // does not run and Fail does.
        if (answer.Error == null && Graph.Read(answer.Text) is { } found)
        {
            onSuccess(found, answer.Text);
        }
        else
        {
            Fail();
        }
    });

    private void Fail()
    {
        EngineLog.Error("There was an error in Facebook Provider.");
        listeners.Fire(FacebookEvent.FACEBOOK_PROVIDER_ERROR);
    }
}
