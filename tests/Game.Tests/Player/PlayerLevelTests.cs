/*
 * Checks that player levels pay once, that locked features open with the tutorial, that lock
 * listeners may be removed during a call, and that purchases are counted. The constructor builds a
 * world with one player entity, which both the level system and the wallet work on. The feature
 * test sets reached and then dispatches a step change, which makes the lock look again.
 */
using Quorvel.Shadeforge;
using Quorvel.Tutorial;

namespace Quorvel.Game.Tests.Player;

public sealed class PlayerLevelTests : IDisposable
{
    private readonly GameWorld world = new();
    private readonly PlayerEntity player;
    /// <summary>
    /// Lock's predicates read this field when they are called, so a new value also reaches a lock
    /// that exists already.
    /// </summary>
    private string? reached = null;

    public PlayerLevelTests()
    {
        player = world.Contexts.player.CreateEntity();
        player.isPlayerData = true;
        player.AddCurrency(new() { ["upgrade_point"] = 0 }, []);
        player.AddUnlockedFeatures([]);
        player.AddXp(4);
        player.AddPlayerLevel(0);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void EachLevelPaysOnce()
    {
        var levels = new List<object>();
        void OnLevelUp(string id, IReadOnlyDictionary<string, object>? payload) => levels.Add(payload!["level"]);
        TutorialEvents.OnLevelUp.AddListener(OnLevelUp);
        try
        {
            var system = new PlayerLevelSystem(world.Contexts);
            // The game data asks for 8, 25 and 55, and pays 3, 3 and 4 points.
            foreach (var xp in new[] { 4, 7, 8, 24, 56, 56 })
            {
                player.ReplaceXp(xp);
                system.Execute();
                // The second run sees the same XP and must neither pay nor announce the level
                // again.
                system.Execute();
            }
        }
        finally
        {
            TutorialEvents.OnLevelUp.RemoveListener(OnLevelUp);
        }

        // From 24 to 56 XP the player goes from level 1 straight to 3, with one event. That pays
        // the 4 points of level 3 but not the 3 of level 2, so the sum is 7 and not 10.
        Assert.Equal([1, 3], levels);
        Assert.Equal((3, 3 + 4), (player.playerLevel.value, GameServices.Wallet.GetCurrency("upgrade_point")));
    }

    /// <summary>
    /// The dispatched step is b in group a. A lock with current true opens for group a but not for
    /// step a; the others wait until the predicate accepts a.
    /// </summary>
    [Theory]
    [InlineData("""{"type":"Group","id":"a","current":true}""", "", true)]
    [InlineData("""{"type":"Group","id":"a","current":false}""", "", false)]
    [InlineData("""{"type":"Group","id":"a"}""", "a", true)]
    [InlineData("""{"type":"Step","id":"a","current":true}""", "", false)]
    [InlineData("""{"type":"Step","id":"a"}""", "a", true)]
    public void AFeatureOpensWhenTheTutorialGetsThere(string lockData, string completed, bool isOpen)
    {
        LockedGameFeature feature = Lock(lockData);
        var calls = 0;
        feature.AddListener(() => calls++);
        Assert.False(feature.IsUnlocked);

        reached = completed;
        ChangeStep(step: "b", group: "a");
        Assert.Equal((isOpen, isOpen ? 1 : 0), (feature.IsUnlocked, calls));

        // Once open it stays open, also for the next run, and nobody is told again.
        reached = null;
        ChangeStep(step: "b", group: "b");
        Assert.Equal((isOpen, isOpen ? 1 : 0), (feature.IsUnlocked, calls));
        // This lock is new and reached is null, so it can only be open through state kept outside
        // the first instance.
        Assert.Equal(isOpen, Lock(lockData).IsUnlocked);
    }

    [Fact]
    public void AListenerOfALockMayTakeOthersAlong()
    {
        var feature = new LockedGameFeature("Shop");
        var calls = 0;
        void Count() => calls++;
        feature.AddListener(Count);
        feature.AddListener(Count);
        // Zero calls means that this listener, added last, runs before the two added earlier, and
        // that the notification copes with a list that shrinks from three entries to one under it.
        feature.AddListener(() =>
        {
            feature.RemoveListener(Count);
            feature.RemoveListener(Count);
        });
        feature.IsUnlocked = true;
        Assert.Equal(0, calls);
    }

    [Fact]
    public void PurchasesAreCounted()
    {
        player.AddMetrics(default);
        Assert.Equal(0, player.GetPurchaseAmount("gems_60"));
        player.AddPurchasedItem("gems_60");
        player.AddPurchasedItem("gems_60");
        var item = player.metrics.data.purchasedIaps["gems_60"];
        Assert.Equal((2, 2, "shadeforge.gems_60"), (player.GetPurchaseAmount("gems_60"), item.dates.Count, item.bundleId));
    }

    private static void ChangeStep(string step, string group) =>
        TutorialStepChanged.Dispatch(step, group);

    private TutorialLockedFeature Lock(string data) => new("Shop", data, id => id == reached, id => id == reached);
}
