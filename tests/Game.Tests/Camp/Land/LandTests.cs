/*
 * Tests what belongs to the land as a whole: opening areas with power, the sum of that power, room
 * for gold and the growth of moss. Most tests lay out a small board; the first one enters the real
 * camp with its map. The expected power and storage come from the loaded configuration, so they
 * follow changes in the data.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class LandTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    [Fact]
    public void PowerOpensLandsAndWhatStandsThere()
    {
        var ui = UiScene.Create(Stage.Current);
        game.Enter();
        ui.HideAllPopups();
        Player.ReplacePower(CampRules.PowerFor(land: 2));
        game.Frame();
        // Enough power makes lands ready to open but opens none of them.
        Assert.Equal((0, 2), (Player.unlockedLands.indices.Count, CampHelper.GetLastUnlockedZoneIndex()));
        Assert.True(game.Context.GetEntityWithLockedLand(2)!.isUnlockable);

        game.Context.GetEntityWithLockedLand(1)!.isUnlock = true;
        game.Frame();
        Assert.Equal([1], Player.unlockedLands.indices);
        Assert.False(ui.IsActive("rate_us"));

        // The test does not set isUnlock for land 2. With land 1 open, new power that is high
        // enough must open it by itself.
        Player.ReplacePower(CampRules.PowerFor(land: 2));
        game.Frames(2);
        Assert.Equal([1, 2], Player.unlockedLands.indices);

        Assert.True(ui.IsActive("rate_us"));
        Assert.Equal(4, game.Context.GetGroup(GameMatcher.LockedLand).Count);
        var map = CampTileMapLoader.Load()!;
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                // Fog 1 and 2 belong to the lands just opened. What the map draws there must now
                // stand on the board, and be dead where its ground is dead.
                if (map.tiles[x, y].fogIndex is 1 or 2 && map.objects[x, y] is { } id)
                {
                    Assert.Equal((id, map.tiles[x, y].deadIndex > 0), (game.At(x, y)?.id.value, game.At(x, y)?.isDeadObject));
                }
            }
        }
    }

    [Fact]
    public void PowerCountsWhatIsAliveNow()
    {
        game.AddBoard(8, 2);
        // The tree on this dead tile must not count, so the bench gives all the power.
        game.Tile(new Vector2Int(7, 1)).AddDeadTile(1, 1);
        game.Add("tree_2", 7, 1);
        game.Add("bench", 0, 1);
        AssertPower("bench");

        var sold = game.Add("bench", 1, 1);
        AssertPower("bench", "bench");
        sold.isSellObject = true;
        game.Frame();
        game.Add("tree_1", 0, 0);
        game.Add("tree_1", 1, 0);
        AssertPower("bench", "tree_1", "tree_1");

        game.Drop(game.Add("tree_1", 5, 0), 2, 0);
        game.Frames(30);
        // The three small trees are gone, and just the one they became counts.
        AssertPower("bench", "tree_2");
    }

    [Fact]
    public void StoragesMakeRoomWhileTheyStandAndInLevels()
    {
        game.AddBoard(8, 2);
        var initial = ConfigManager.GetConfigEntity("gold")!.currencyConfig.initialLimit;
        game.Add("vault_1", 0, 0);
        game.Add("vault_1", 1, 0);
        game.Frame();
        Assert.Equal(initial + (2 * RoomOf("vault_1")), GameServices.Wallet.GetCurrencyLimit("gold"));

        game.Drop(game.Add("vault_1", 5, 0), 2, 0);
        game.Frames(30);
        // Three small vaults became one bigger one. Their room must go as its own comes.
        Assert.Equal(initial + RoomOf("vault_2"), GameServices.Wallet.GetCurrencyLimit("gold"));

        // Once the camp grid is gone, a destroyed vault no longer means lost room, so the limit
        // has to stay.
        game.Context.campGridEntity!.Destroy();
        Assert.Single(game.Objects).isDestroyed = true;
        game.Frames(2);
        Assert.Equal(initial + RoomOf("vault_2"), GameServices.Wallet.GetCurrencyLimit("gold"));
    }

    [Fact]
    public void MossGrowsWhereNothingElseStands()
    {
        MossSystem.MossState = true;
        game.AddBoard(3, 1);
        game.Tile(new Vector2Int(2, 0)).AddDeadTile(1, 1);
        game.Frame();
        var general = GeneralVariablesConfig.Instance;
        Assert.InRange(game.Tile(new Vector2Int(0, 0)).mossGeneration.duration, general.mossGenerationTimeMin, general.mossGenerationTimeMax);

        // The player puts something down in the very frame in which the moss would come.
        foreach (var tile in game.Context.GetGroup(GameMatcher.MossGeneration))
        {
            tile.mossGeneration.timer = tile.mossGeneration.duration;
        }

        game.Add("bench", 0, 0);
        game.Frame();
        // The bench came first on its tile, moss grows on the free one, and the dead one stays
        // bare.
        Assert.Equal(("bench", general.mossId, null), (game.At(0, 0)?.id.value, game.At(1, 0)?.id.value, game.At(2, 0)));
        game.Frame();
        Assert.Empty(game.Context.GetGroup(GameMatcher.MossGeneration));
    }

    [Fact]
    public void MossThatTakesWeeksAlsoGrowsWhileSomebodyPlays()
    {
        MossSystem.MossState = true;
        game.AddBoard(1, 1);
        game.Frame();
        var moss = game.Tile(new Vector2Int(0, 0)).mossGeneration;
        (moss.timer, moss.duration) = (1_700_000f, 1_700_002f);
        game.Frames(200);
        Assert.Equal(GeneralVariablesConfig.Instance.mossId, game.At(0, 0)?.id.value);
    }

    private static double RoomOf(string id) => ConfigManager.GetConfigEntity(id)!.storage.amount;

    /// <summary>
    /// Runs a frame first so that the power is counted anew. An id is listed once for each living
    /// object.
    /// </summary>
    private void AssertPower(params string[] ids)
    {
        game.Frame();
        Assert.Equal(ids.Sum(id => ConfigManager.GetConfigEntity(id)!.power.point), Player.power.point);
    }
}
