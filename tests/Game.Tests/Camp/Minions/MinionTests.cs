/*
 * Lets minions harvest, tire, sleep, stroll and be dragged about, and checks that none is lost or
 * stuck on the way. The constructor adds a few plain kinds to the configuration, so that stamina
 * and times come out as round numbers. Short tests set up one situation through AddMinion or
 * AddSleepers, step frames and read the components; two long ones run thousands of frames and call
 * CampRules.Check along the way. Frames may be given a length in seconds, which is how an hour
 * passes quickly. Dispose fails a case that left errors in the game.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class MinionTests : IDisposable
{
    /// <summary>
    /// The cases below are worked out from these figures: a napper holds 5 stamina, the hard bush
    /// asks for 4 and the others for 1, and a hut takes 10 seconds to restore one point. Change one
    /// and the expected results change with it.
    /// </summary>
    private const string Kinds = """
        {
          "poor_bush": { "Prefab": { "name": "Prefabs/Objects/bush" }, "HarvestableConfig": { "action": ["pay_gold"], "baseTime": 1, "requiredStamina": 1 }, "GridObject": { "size": { "x": 1, "y": 1 } } },
          "bare_bush": { "Prefab": { "name": "Prefabs/Objects/bush" }, "HarvestableConfig": { "action": [], "baseTime": 1, "requiredStamina": 1 }, "GridObject": { "size": { "x": 1, "y": 1 } } },
          "rich_bush": { "Prefab": { "name": "Prefabs/Objects/bush" }, "HarvestableConfig": { "action": ["pay_gold", "pay_fruit", "pay_fruit"], "baseTime": 1, "requiredStamina": 1 }, "GridObject": { "size": { "x": 1, "y": 1 } } },
          "hard_bush": { "Prefab": { "name": "Prefabs/Objects/bush" }, "HarvestableConfig": { "action": ["pay_gold"], "baseTime": 1, "requiredStamina": 4 }, "GridObject": { "size": { "x": 1, "y": 1 } } },
          "pay_gold": { "ActionConfig": { "actionType": "AddCurrency", "actionData": { "id": "gold", "amount": 1 } } },
          "pay_fruit": { "ActionConfig": { "actionType": "SpawnObjects", "actionData": { "objects": { "fruit_1": 2 } } } },
          "napper": { "Prefab": { "name": "Prefabs/Objects/minion_1" }, "HarvesterConfig": { "stamina": 5 }, "MovementSpeed": { "baseSpeed": 2, "multiplier": 1 } },
          "hut": { "Prefab": { "name": "Prefabs/Objects/chest" }, "HomeConfig": { "rechargeTime": 10 }, "GridObject": { "size": { "x": 1, "y": 1 } } }
        }
        """;

    private readonly CampGame game = new();

    /// <summary>
    /// Field initialisers run before this body, so the game already exists when the kinds are
    /// loaded.
    /// </summary>
    public MinionTests() => ConfigManager.LoadJSON(Kinds);

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>Minions that work by themselves, tire, sleep and go on, while somebody now and then takes away the fruit.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void MinionsWorkForAnHourUnattended(int seed)
    {
        RandomSource.Shared.Seed(seed);
        game.AddBoard(8, 7);
        game.Add("burrow", 5, 4);
        // The rows come out as 0, 2, 4, 0, 2 and the kinds alternate, so no two trees stand in
        // neighbouring cells.
        for (var x = 0; x < 5; x++)
        {
            game.Add(x % 2 == 0 ? "tree_3" : "tree_4", x, 2 * (x % 3));
        }

        var minions = new[] { "minion_1", "minion_1", "minion_2" }.Select(AddMinion).ToArray();
        game.Contexts.player.playerDataEntity!.isAutoMinions = true;

        var nights = new Dictionary<GameEntity, int>();
        // 36,000 frames of a tenth of a second make the hour; the rules are checked every 5
        // seconds and fruit is taken every 5 minutes.
        for (var frame = 0; frame < 36_000; frame++)
        {
            // ToArray fixes who slept before the frame. A lazy query would run after it and miss
            // just those who woke, and a night is counted as asleep before and available after.
            var asleep = minions.Where(minion => minion.hasSleeping).ToArray();
            game.Frame(.1f);
            foreach (var minion in asleep.Where(minion => minion.isAvailable))
            {
                nights[minion] = nights.GetValueOrDefault(minion) + 1;
            }

            if (frame % 50 == 0)
            {
                CampRules.Check(game);
            }

            if (frame % 3000 == 0)
            {
                TakeFruit();
            }
        }

        Assert.All(minions, minion => Assert.True(nights.GetValueOrDefault(minion) >= 2, $"{minion} slept {nights.GetValueOrDefault(minion)} times."));
    }

    /// <summary>The camp was saved with the work unfinished, so it is not paid now.</summary>
    [Fact]
    public void WorkThatEndsAsThePlayerLeavesPaysNothingIntoTheVoid()
    {
        game.Enter();
        var cells = game.Context.GetGroup(GameMatcher.Empty).Take(2).Select(tile => tile.gridElement.position).ToArray();
        var (plant, minion) = (game.Add("tree_3", cells[0].X, cells[0].Y), GameServices.Entity.CreateCampObject("minion_1", Vector2.Zero));
        game.Frame();
        // The work is wired up by hand from both ends, the minion's target and the plant's
        // harvester, and stands at .999 against 1, so that it runs out during the change of state
        // started below.
        minion.isAvailable = false;
        minion.AddHarvestTarget(plant);
        plant.AddAssignedHarvester(minion, false);
        plant.AddHarvesting(.999f, 1f);
        game.Context.ChangeStateWithTransition(GameState.Camp, -1);
        game.Frames(20);
        Assert.Empty(game.Errors);
    }

    /// <summary>A crowded board and a player who drags minions and trees about, taps, and tears houses down at the worst moments.</summary>
    [Fact]
    public void NobodyGetsLostWhateverThePlayerDoes()
    {
        var random = new RandomSource(3);
        game.AddBoard(5, 4);
        game.Add("hut", 4, 3);
        game.Add("tree_3", 0, 0);
        game.Add("tree_4", 2, 2);
        for (var i = 0; i < 4; i++)
        {
            AddMinion(i < 2 ? "napper" : "hog_1");
        }

        game.Contexts.player.playerDataEntity!.isAutoMinions = true;
        game.Context.LockCamera();
        GameEntity? held = null;
        var fullFrames = 0;
        for (var frame = 0; frame < 6000; frame++)
        {
            var movable = game.Objects.Where(entity => MergeRules.IsFree(entity) && entity is { hasSleeping: false, hasBubble: false }).ToArray();
            // Needs at least one movable object, as an empty array has no index to pick.
            var some = movable[random.Int(0, movable.Length)];
            // A round of 40 frames: something is picked up at 0 and let go at 15, a minion may be
            // tapped at 20, a house may fall at 25, fruit comes or goes at 30, and a hut is put
            // back at 35 if none is left.
            switch (frame % 40)
            {
                case 0:
                    held = some;
                    held.isPickUp = true;
                    held.AddDragging(game.Context.camera.comp.WorldToScreen(game.Grid.Presenter.GetWorldPosition(new Vector2Int(random.Int(0, 5), random.Int(0, 4)))));
                    break;
                // Whatever was picked up may have been destroyed in the 15 frames since.
                case 15 when held!.isEnabled:
                    game.LetGo(held);
                    break;
                case 20 when some.hasHarvester:
                    some.isTapped = true;
                    break;
                case 25 when some.hasHome && frame > 3000:
                    CampBoard.Lift(some);
                    some.isDestroyed = true;
                    break;
                case 30 when frame % 600 < 40:
                    TakeFruit();
                    break;
                // As 600 is 15 rounds, this holds once in 600 frames, at 590, and the case above
                // once, at 30. The fruit that fills the board therefore stays about 40 frames,
                // through the start of the next round, when minions have no free cell to bring
                // their harvest to.
                case 30 when frame % 600 > 560:
                    foreach (var tile in game.Context.GetGroup(GameMatcher.Empty))
                    {
                        game.Add("fruit_1", tile.gridElement.position.X, tile.gridElement.position.Y);
                    }

                    break;
                case 35 when !game.Objects.Any(entity => entity.hasHome):
                    GameServices.Entity.CreateCampObject("hut", Vector2.Zero);
                    break;
            }

            game.Frame(random.Float(.01f, .2f));
            // A tap that nothing took up in its frame is withdrawn, so that it cannot take effect
            // in a later one.
            foreach (var entity in game.Objects.Where(entity => entity.isTapped))
            {
                entity.isTapped = false;
            }

            fullFrames += game.Context.GetGroup(GameMatcher.Empty).Count == 0 ? 1 : 0;
            CampRules.Check(game);
        }

        // Two nappers and two of hog_1 were added. A merge takes three of a kind, so their number
        // may not change.
        Assert.Equal(4, game.Objects.Count(entity => entity.hasHarvester));
        var harvested = game.Context.campSession.data.harvestedAuto.Values.Sum();
        // Guards the test itself: without enough harvests and enough frames on a full board, the
        // checks above would pass without having met the hard cases.
        Assert.True(harvested > 40 && fullFrames > 100, $"{harvested} harvests and {fullFrames} frames without room put nobody to the test.");
    }

    [Theory]
    [InlineData("poor_bush", false)]
    [InlineData("bare_bush", false)]
    [InlineData("rich_bush", true)]
    public void AHarvestFreesItsMinionWhateverItBrings(string id, bool bringsFruit)
    {
        game.AddBoard(6, 3);
        var minion = AddMinion("napper");
        game.Add(id, 0, 0).isDoubleTapped = true;
        game.Frame();
        Assert.False(minion.isAvailable);
        game.Frames(600);
        // One harvest costs the bush's requiredStamina of 1, so 5 becomes 4. The rich bush pays
        // fruit twice, two pieces at a time, which makes the 4 below.
        Assert.True(minion is { isAvailable: true, harvester.currentStamina: 4 });
        Assert.Equal(bringsFruit ? 4 : 0, game.Objects.Count(entity => entity.id.value == "fruit_1"));
    }

    [Theory]
    [InlineData("rich_bush", 3, true)]
    [InlineData("hard_bush", 3, false)]
    [InlineData("rich_bush", 0, false)]
    public void AMinionWorksWhereItIsDropped(string id, int stamina, bool works)
    {
        game.AddBoard(6, 3);
        var bush = game.Add(id, 2, 1);
        var minion = AddMinion("napper");
        minion.ReplaceHarvester(stamina);
        game.PickUp(minion);
        game.Hold(minion, new Vector2(bush.position.value.X, bush.position.value.Y));
        // The highlight asks for some stamina, not for enough: with 3 left, the hard bush that
        // needs 4 lights up and still gets no worker on release.
        Assert.Equal(stamina > 0, bush.isHarvestHighlight);
        game.Release(minion);
        Assert.Equal(works, bush.hasAssignedHarvester);
        Assert.False(bush.isHarvestHighlight);
    }

    /// <summary>A minion that has just chosen its work by itself stays with it.</summary>
    [Fact]
    public void ADoubleTapCallsOneThatIsNotPromised()
    {
        game.AddBoard(6, 3);
        var (chosen, tapped) = (game.Add("bare_bush", 0, 0), game.Add("bare_bush", 2, 0));
        var (first, second) = (AddMinion("napper"), AddMinion("napper"));
        game.Frame();
        // The promise is written on the bush alone; nothing here gives the first minion a target.
        // The double tap has to respect it all the same and call the second.
        chosen.AddAssignedHarvester(first, true);
        tapped.isDoubleTapped = true;
        game.Frame();
        Assert.Equal((chosen, tapped), (first.harvestTarget.harvestable, second.harvestTarget.harvestable));
    }

    /// <summary>Each with five at most, ten seconds for one. Awake ones are written as 5.</summary>
    [Theory]
    [InlineData("2", 29.9f, "4")]
    [InlineData("2", 30, "5")]
    [InlineData("0 3", 20, "2 3")]
    [InlineData("0 3", 60, "5 4")]
    [InlineData("0 3 4", 75, "5 5 4")]
    [InlineData("0 0 0", 1e5f, "5 5 5")]
    public void SleepersRecoverOneAfterTheOther(string stamina, float seconds, string result)
    {
        var (hut, sleepers) = AddSleepers(stamina);
        // Time is added to the hut's timer instead of being played. The queue is served from the
        // front, and the next sleeper gets what is left: for "0 3" and 60 seconds, 50 bring the
        // first from 0 to 5 and the last 10 bring the second from 3 to 4. With 75 seconds and "0 3
        // 4" the 5 left over are too few for a point.
        hut.home.timer += seconds;
        game.Frame();
        Assert.Equal(result, string.Join(' ', sleepers.Select(minion => minion.harvester.currentStamina)));
        Assert.All(sleepers, minion => Assert.Equal(minion.harvester.currentStamina == 5, minion.isAvailable));
        CampRules.Check(game);
    }

    /// <summary>
    /// A missing point costs one gem: "0 3" lacks 5 and 2, so the first in the queue costs 5 and
    /// both cost 7. With 6 gems the whole sale fails, and neither gems nor stamina change.
    /// </summary>
    [Theory]
    [InlineData("", true, 100, "Home is Empty!", 0, "")]
    [InlineData("ghost", false, 100, "Home is Empty!", 0, "")]
    [InlineData("0 3", false, 100, "A minion recovered his energy.", 5, "5 3")]
    [InlineData("0 3", true, 100, "2 minions recovered their energy.", 7, "5 5")]
    [InlineData("0 3", true, 6, "Not Enough Diamonds!", 0, "0 3")]
    public void TheBellSellsTheRestOfTheNight(string stamina, bool isAll, int gems, string answer, int price, string result)
    {
        GameServices.Wallet.SetCurrency("gem", gems);
        var (hut, sleepers) = AddSleepers(stamina == "ghost" ? "" : stamina);
        if (stamina == "ghost")
        {
            // An id in the queue that belongs to no minion must count as an empty home.
            hut.home.queue.Add("nobody");
        }

        Assert.Equal(answer, RechargeMinionBellSystem.Ring(hut, isAll).Description);
        Assert.Equal(gems - price, GameServices.Wallet.GetCurrency("gem"));
        game.Frame();
        Assert.Equal(result, string.Join(' ', sleepers.Select(minion => minion.harvester.currentStamina)));
    }

    [Fact]
    public void TheTiredFindAHomeAsSoonAsThereIsOne()
    {
        var (hut, sleepers) = AddSleepers("0 3");
        CampBoard.Lift(hut);
        hut.isDestroyed = true;
        game.Frames(60);
        Assert.All(sleepers, minion => Assert.True(minion.isAvailable));
        var lodge = game.Add("lodge", 4, 0);
        game.Frames(600);
        // Only the one with 0 stamina goes to bed in the new home; the other still has 3 and stays
        // up.
        Assert.Equal([sleepers[0].uniqueId.id], lodge.home.queue);
        Assert.True(sleepers[1].isAvailable);
    }

    /// <summary>Living ground that was under fog, and a dead tile at its end.</summary>
    [Theory]
    [InlineData(false, 0, 3)]
    [InlineData(true, 8, 25)]
    public void MinionsStrollIntoANewLandOnceSomethingIsHealedThere(bool isHealed, float nearest, float farthest)
    {
        game.AddBoard(12, 1);
        for (var x = 1; x < 12; x++)
        {
            game.Tile(new Vector2Int(x, 0)).AddLockedTile(1);
        }

        var end = game.Tile(new Vector2Int(11, 0));
        // The other tiles live already and merely lose their lock, so this one tile decides
        // between the two cases: while it is dead the minion stays near its start, once it is
        // healed the new ground is open to it.
        end.AddDeadTile(1, 1);
        var minion = GameServices.Entity.CreateCampObject("napper", Vector2.Zero);
        game.Frame();
        foreach (var tile in game.Context.GetEntitiesWithLockedTile(1))
        {
            tile.RemoveLockedTile();
        }

        if (isHealed)
        {
            end.RemoveDeadTile();
        }

        var reached = 0f;
        for (var frame = 0; frame < 2000; frame++)
        {
            game.Frame(.1f);
            reached = Math.Max(reached, minion.position.value.X);
        }

        Assert.InRange(reached, nearest, farthest);
    }

    /// <summary>Columns of ground, each with the number of its upper rows that are missing; the minion goes from the first to the last.</summary>
    [Theory]
    [InlineData("minion_1", "0 3 3 0", true)]
    [InlineData("minion_1", "0 4 4 0", false)]
    [InlineData("bat_1", "0 3 3 0", false)]
    public void WhoWalksGoesRoundTheGapsBetweenLands(string id, string missing, bool staysOnLand)
    {
        var columns = missing.Split(' ').Select(int.Parse).ToArray();
        game.AddBoard(columns.Length, 4);
        for (var x = 0; x < columns.Length; x++)
        {
            // Three missing of four leaves row 0 as a bridge, four leave nothing. Start and bush
            // are both in row 3, so the straight way crosses the gap: a walker takes the bridge if
            // there is one, and the bat flies straight on. All of them must arrive.
            for (var y = 4 - columns[x]; y < 4; y++)
            {
                game.Grid.Remove(CampBoard.Tiles, new Vector2Int(x, y), Vector2Int.One);
            }
        }

        var minion = GameServices.Entity.CreateCampObject(id, game.Grid.Presenter.GetWorldPosition(new Vector2Int(0, 3)));
        var bush = game.Add("bare_bush", columns.Length - 1, 3);
        game.Frame();
        bush.isDoubleTapped = true;
        var isOnLand = true;
        for (var frame = 0; frame < 2000 && !bush.hasHarvesting; frame++)
        {
            game.Frame();
            // One frame off the ground is enough to turn this false for good.
            isOnLand &= game.Grid.Get(CampBoard.Tiles, game.Grid.CellAt(minion.position.value), out _);
        }

        Assert.True(bush.hasHarvesting);
        Assert.Equal(staysOnLand, isOnLand);
    }

    [Fact]
    public void StrollingSleepingAndWorkingAllocateNothing()
    {
        var (hut, _) = AddSleepers("0 0");
        // The timer far below zero keeps the sleepers asleep, and the huge baseTime keeps the
        // harvest going. No state ends while memory is measured, after 1200 frames in which
        // everything gets under way.
        hut.home.timer = -1e6f;
        var bush = game.Add("bare_bush", 2, 2);
        ConfigManager.GetConfigEntity("bare_bush")!.harvestableConfig.baseTime = 1e6f;
        for (var i = 0; i < 10; i++)
        {
            AddMinion("napper");
        }

        bush.isDoubleTapped = true;
        game.Frames(1200);
        Assert.True(bush.hasHarvesting);
        Assert.Equal(0, game.GetAllocation(300));
    }

    private (GameEntity Hut, GameEntity[] Sleepers) AddSleepers(string stamina)
    {
        game.AddBoard(6, 3);
        var hut = game.Add("hut", 0, 0);
        // Text order is queue order, and an empty string gives no sleepers. Sleep is recorded
        // twice, as the hut's id on the minion and the minion's id in the hut's queue, and both
        // must agree. ToArray creates the minions once, before the frame below.
        var sleepers = stamina.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(value =>
        {
            var minion = AddMinion("napper");
            minion.ReplaceHarvester(int.Parse(value));
            minion.isAvailable = false;
            minion.AddSleeping(hut.uniqueId.id);
            hut.home.queue.Add(minion.uniqueId.id);
            return minion;
        }).ToArray();
        game.Frame();
        return (hut, sleepers);
    }

    private void TakeFruit()
    {
        foreach (var fruit in game.Objects.Where(entity => entity.id.value.StartsWith("fruit", StringComparison.Ordinal)).ToArray())
        {
            // Each fruit leaves the board, but one that is being carried is not destroyed. The
            // array is taken first because the loop changes what Objects is drawn from.
            CampBoard.Lift(fruit);
            fruit.isDestroyed = !fruit.hasCarried;
        }
    }

    /// <summary>
    /// All begin at the same point, whatever the size of the board.
    /// </summary>
    private GameEntity AddMinion(string id) => GameServices.Entity.CreateCampObject(id, game.Grid.Presenter.GetWorldPosition(new Vector2Int(3, 3)));
}
