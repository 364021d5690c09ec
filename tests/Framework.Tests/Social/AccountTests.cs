/*
 * Checks login, listeners and ranked scores of the Facebook service against Sdk, a nested fake
 * that answers each call at once from fixed JSON, so no test has to wait. Start plays an app
 * start: it saves the settings, resets the locator and loads a new service over the same sdk and
 * settings. What one start has saved is thereby found by the next. The locator is process-wide,
 * hence the collection and the reset in Dispose.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;
using Quorvel.Framework.Social;

namespace Quorvel.Framework.Tests.Social;

[Collection(GlobalState.Name)]
public sealed class AccountTests : IDisposable
{
    private readonly Sdk sdk = new();
    /// <summary>
    /// Collects the events of all services started in a test, in the order they were raised.
    /// </summary>
    private readonly List<FacebookEvent> heard = [];
    private readonly StoredSettings settings = new();

    public void Dispose() => ServiceLocator.Reset();

    [Fact]
    public void WhoLoggedInOnceIsLoggedInAgainAtTheNextStart()
    {
        var facebook = Start();
        facebook.Initialize();
        // Nobody has logged in before, so initializing must not ask the SDK for any user data.
        Assert.Empty(sdk.Asked);

        facebook.Login();
        Assert.Equal([FacebookEvent.INIT_COMPLETE, FacebookEvent.LOGGED_IN], heard);
        Assert.Equal(("Mole", "Bat"), (facebook.GetMe()!.Name, facebook.GetFriend("2")!.Name));

        // Ends the session on the SDK's side only. The saved settings are then the one thing that
        // can make the new service log in again.
        sdk.IsLoggedIn = false;
        Start().Initialize();
        Assert.True(sdk.IsLoggedIn);

        // The logout is written to the settings by the next Start, which persists before it
        // resets; the service built there must no longer be bound.
        Start().Logout();
        Assert.False(Start().IsBound);
    }

    [Fact]
    public void AClosedDialogIsNoFault()
    {
        var facebook = Start();
        facebook.Initialize();
        sdk.Answer = new FacebookAnswer(IsCancelled: true);
        // A cancelled login must not reach the failure callback, while the error answer below
        // must.
        facebook.Login(_ => Assert.Fail("Nothing failed."));
        sdk.Answer = new FacebookAnswer(Error: "no");
        var hasFailed = false;
        facebook.Login(_ => hasFailed = true);
        Assert.True(hasFailed);
    }

    [Fact]
    public void WhoListensTwiceIsLetGoOnceAtATime()
    {
        var count = 0;
        void Count() => count++;
        var facebook = Start();
        facebook.AddListener(FacebookEvent.SCORE_UPDATE, Count);
        // Each use of Count makes a new delegate, but these are equal, so one can be removed
        // without keeping a reference. The first update counts two, and after one removal the
        // second counts one more, which makes three.
        facebook.AddListener(FacebookEvent.SCORE_UPDATE, Count);
        facebook.UpdateFBScore();
        facebook.RemoveListener(FacebookEvent.SCORE_UPDATE, Count);
        facebook.UpdateFBScore();
        Assert.Equal(3, count);
    }

    [Fact]
    public void ScoresAreRankedAndKeptForAnHour()
    {
        var facebook = Start();
        facebook.Initialize();
        facebook.Login();
        // Forgets the requests made by the login itself, so that only those for scores are
        // counted.
        sdk.Asked.Clear();
        List<ScoredFBUser> ranked = [];
        // The second round must be served from what the first one kept, which is why a single
        // request is expected at the end.
        for (var i = 0; i < 2; i++)
        {
            facebook.fbScore.GetScoredFriends(includeSelf: true, found => ranked = found);
        }

        // The SDK lists Mole with 5 before Bat with 9, so the order shows that the service sorts
        // by falling score.
        Assert.Equal(["Bat 9", "Mole 5"], ranked.Select(user => $"{user.Name} {user.Score}"));
        // Mole has the id "1", the same as the user in the token, and is therefore the player.
        Assert.Equal([false, true], ranked.Select(user => user.IsSelf()));
        ranked[0].GetScore(score => Assert.Equal(9, score));
        Assert.Single(sdk.Asked);
    }

    private FacebookAdapterService Start()
    {
        // The first start in a test has nothing to save. Later ones must persist before the reset,
        // because afterwards the old service can no longer be reached.
        if (ServiceLocator.HasService<IPersistencyService>())
        {
            ServiceLocator.GetService<IPersistencyService>().PersistData();
        }

        ServiceLocator.Reset();
        var facebook = new FacebookAdapterService(sdk, ["public_profile"]);
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(settings)),
            [typeof(IFacebook)] = facebook,
        });
        // Listening begins before the test calls Initialize, so that INIT_COMPLETE is heard as
        // well.
        foreach (var key in Enum.GetValues<FacebookEvent>())
        {
            facebook.AddListener(key, () => heard.Add(key));
        }

        return facebook;
    }

    private sealed class Sdk : IFacebookSdk
    {
        public FacebookAnswer Answer { get; set; } = new();
        public List<string> Asked { get; } = [];
        public bool IsInitialized { get; private set; }
        public bool IsLoggedIn { get; set; }
        public string AppId => "app";
        public FacebookToken? Token => IsLoggedIn ? new("token", "1", ["public_profile", "user_friends"]) : null;

        public void Init(Action onComplete)
        {
            IsInitialized = true;
            onComplete();
        }

        public void LogIn(string[] permissions, Action<FacebookAnswer> onAnswer)
        {
            // The state is set before the callback runs, so the service already finds a token when
            // it handles the answer. An error or a cancelled dialog leaves the user logged out.
            IsLoggedIn = Answer is { Error: null, IsCancelled: false };
            onAnswer(Answer);
        }

        public void LogOut() => IsLoggedIn = false;

        public void Graph(string path, IReadOnlyDictionary<string, string>? form, Action<FacebookAnswer> onAnswer)
        {
            // Every path is noted, which lets tests tell a real request from a kept answer. Any
            // path other than the two named ones gets the score list.
            Asked.Add(path);
            onAnswer(new FacebookAnswer(path switch
            {
                "/me" => """{"id": "1", "name": "Mole"}""",
                "me/friends" => """{"data": [{"id": "2", "name": "Bat"}]}""",
                _ => """{"data": [{"user": {"id": "1"}, "score": 5}, {"user": {"id": "2"}, "score": 9}]}""",
            }));
        }

        public void AppRequest(AppRequest request, Action<FacebookAnswer> onAnswer) => onAnswer(new FacebookAnswer());

        public void Picture(string userId, int size, Action<byte[]?> onAnswer) => onAnswer(null);
    }
}
