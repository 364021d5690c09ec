/*
 * Checks the numbers on the camp's badges. The systems under test write their counts into one
 * dictionary in the game context, which the tests read through the badges property after executing
 * them by hand. The last test adds the dispatcher, which turns changes in that dictionary into
 * events.
 */
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class BadgeTests : IDisposable
{
    private readonly GameWorld world = new();

    /// <summary>
    /// The dictionary has to be there before a counting system executes; it starts empty.
    /// </summary>
    public BadgeTests() => world.Contexts.game.SetInGameNotification([]);

    private Dictionary<string, int> badges => world.Contexts.game.inGameNotification.notifications;

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheBookCountsMergesByChainAndInAll()
    {
        var system = new MinionBookNotificationSystem(world.Contexts);
        GameEntity[] moles = [.. Enumerable.Range(0, 4).Select(_ => AddMinion("minion_1"))];
        for (var i = 0; i < 5; i++)
        {
            AddMinion("hog_1");
        }

        AddMinion("bat_1").AddBubbled("");
        AddMinion("bat_1");
        AddMinion("bat_1");
        system.Execute();
        // Four moles and five hedgehogs count one each, the bats none. The book's number is its
        // own and not the sum of the chains: 3 here, against 1 + 1 + 0.
        Assert.Equal((1, 1, 0, 3), (badges["Moles"], badges["Hedgehogs"], badges["Bats"], badges["Book"]));

        // Two ways to go: one mole is only marked and still exists, the other is destroyed at
        // once. With two left the chain falls from 1 to 0.
        moles[0].isDestroyed = true;
        moles[1].Destroy();
        system.Execute();
        Assert.Equal((0, 1), (badges["Moles"], badges["Book"]));
    }

    [Fact]
    public void TheShopCountsWhatIsUnlockedAndAffordable()
    {
        var player = world.Contexts.player.CreateEntity();
        player.isPlayerData = true;
        player.AddIngamePurchases([]);
        player.AddDiscoveryBook([], ["Moles"]);
        player.AddDroneStats(new() { ["health"] = new DroneStat { Level = 5 } });
        ObjectTagLookup.Initialize();
        var shop = new ShopNotificationSystem(world.Contexts);
        var drone = new DroneNotificationSystem(world.Contexts);

        // The gold is exactly the price of the bench, so having just enough must count as
        // affordable.
        player.AddCurrency(new() { ["gold"] = 150, ["gem"] = 0, ["upgrade_point"] = 1 }, []);
        shop.Execute();
        drone.Execute();
        // The first mole egg is free, a bench costs 150 and needs no discovery; hedgehog eggs are not unlocked.
        Assert.Equal((1, 1, 2, 0), (badges["Minion"], badges["Building"], badges["Shop"], badges["Drone"]));

        // One point was too few for an upgrade of health from level 5; two are enough.
        GameServices.Wallet.SetCurrency("upgrade_point", 2);
        drone.Execute();
        Assert.Equal(1, badges["Drone"]);
    }

    [Fact]
    public void OnlyChangesAreTold()
    {
        var told = new List<int>();
        var listener = EventDispatcher.AddEventListener("Auto", (_, payload) => told.Add((int)payload!["value"]))!;
        try
        {
            var count = new AutoHarvestNotificationSystem(world.Contexts);
            var dispatch = new InGameNotificationEventDispatcherSystem(world.Contexts);
            var minion = AddMinion("minion_1");
            // This one has no stamina and is not made available, so it must not add to the count.
            AddMinion("minion_1").harvester.currentStamina = 0;
            minion.isAvailable = true;
            count.Execute();
            dispatch.Execute();
            // Puts the same numbers in again: the component is replaced but no count differs, so
            // the second dispatch must stay silent.
            world.Contexts.game.ReplaceInGameNotification(badges);
            dispatch.Execute();
            minion.isAvailable = false;
            count.Execute();
            dispatch.Execute();
            Assert.Equal([1, 0], told);
        }
        finally
        {
            // The dispatcher is static: without this the listener would stay on after a failed
            // assertion too.
            EventDispatcher.RemoveEventListener("Auto", listener);
        }
    }

    private GameEntity AddMinion(string id)
    {
        var minion = world.Contexts.game.CreateEntity();
        minion.AddId(id);
        minion.AddHarvester(4);
        return minion;
    }
}
