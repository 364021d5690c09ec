using Quorvel.Framework.Services;

namespace Quorvel.Framework.Social;

public enum FacebookEvent
{
    LOGGED_IN = 0,
    LOGGED_OUT = 1,
    SCORE_UPDATE = 2,
    INIT_COMPLETE = 3,
    FACEBOOK_PROVIDER_ERROR = 4,
}

public interface IFacebookScores
{
    ScoreImplementation fbScore { get; }
}

public interface IFacebookPictures
{
    PictureImplementation fbPicture { get; }
}

/// <summary>The player's Facebook account. Whoever logs in hears of it through <see cref="FacebookEvent.LOGGED_IN"/>.</summary>
public interface IFacebook : IService, IFacebookScores, IFacebookPictures
{
    bool IsLoggedIn { get; }

    /// <summary>The player logged in once and has not logged out since.</summary>
    bool IsBound { get; }

    void Initialize();

    /// <param name="failure">Gets whether the game may read what it asked for. Not called when the player closes the dialog.</param>
    void Login(Action<bool>? failure = null);
    void Logout();

    /// <summary>Null until loaded.</summary>
    FBUser? GetMe();
    FBUser? GetFriend(string id);
    IReadOnlyList<FBUser>? GetFriends();
    void RefreshFriends();

    void AddListener(FacebookEvent key, Action callback);
    void RemoveListener(FacebookEvent key, Action callback);
    void UpdateFBScore();

    string? GetCurrentAccessToken();
    string? GetUserId();

    /// <param name="request">What is asked, and of whom.</param>
    /// <param name="onComplete">Gets those who were asked.</param>
    /// <param name="onFail">Also when the player asks nobody.</param>
    void SendAppRequest(AppRequest request, Action<IReadOnlyList<string>>? onComplete = null, Action? onFail = null);
}

public record FBUser(string Id, string Name)
{
    /// <summary>The whole answer, for the player's own profile only.</summary>
    public string? RawData { get; init; }

    public bool IsSelf() => Id == ServiceLocator.GetService<IFacebook>().GetUserId();
}

public sealed record ScoredFBUser(FBUser User, long Score) : FBUser(User);

/// <param name="Message">What friends read.</param>
/// <param name="To">Ids of friends; none lets the player choose.</param>
/// <param name="Payload">Comes back to whoever opens the request, as JSON.</param>
/// <param name="Filters">Whom to offer.</param>
/// <param name="ExcludedIds">Whom not to offer.</param>
public sealed record AppRequest(
    string Message, string[]? To = null, object? Payload = null, string[]? Filters = null, string[]? ExcludedIds = null);
