/*
 * Runs DataService against a real save file and checks what is written, when, and what survives
 * failures and deletion. The constructor opens the store, StartGame sets up a session, a player
 * and some objects, and Play steps the stage, so that seconds here are counted in frames and pass
 * faster than real time. Tests then look into data.DB, or close it and open the folder with a new
 * SQLiteDB to see what reached the disk.
 */
using System.Numerics;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

public sealed class DataServiceTests : NewGame
{
    private readonly DataService data = new();

    private static Contexts contexts => Contexts.sharedInstance;

    public DataServiceTests() => data.LoadDB();

    public override void Dispose()
    {
        // The store is closed before the base class cleans up. Some tests have closed it already,
        // so a second Dispose must do no harm.
        data.DB.Dispose();
        base.Dispose();
    }

    /// <summary>A crash right after a purchase must leave either both, price paid and goods there, or neither.</summary>
    [Fact]
    public void AChangeOfTheWalletSoonSavesTheCampToo()
    {
        StartGame(objects: 3);
        contexts.player.currency.dict["gold"] = 5;
        data.SavePlayerData();
        // Comes after the save was asked for and must still be in the file: 3 + 1 = 4 objects.
        CreateObject(99);
        Play(seconds: 3);
        data.DB.Flush();
        // The store must let go of the folder first, because a second one cannot open it
        // meanwhile.
        data.DB.Dispose();

        using var saved = new SQLiteDB(Folder.Path);
        Assert.Equal(4, saved.Get<List<JsonElement>>(DataService.OBJECTS, []).Count);
        var player = saved.Get<Dictionary<string, JsonElement>>(DataService.PLAYER_DATA, []);
        Assert.Equal(5, player["Currency"].GetProperty("dict").GetProperty("gold").GetDouble());
        Assert.Equal("0.1.1", data.GetVersion());
    }

    /// <summary>What is not among <c>SavedComponents</c> is gone at the next start. Power is counted anew.</summary>
    [Fact]
    public void AllThatAPlayerHasIsSaved()
    {
        StartGame(objects: 0);
        var player = contexts.player.playerDataEntity!;
        PlayerDefaults.Complete(player);
        data.SaveAtOnce();
        var saved = data.DB.Get<Dictionary<string, JsonElement>>(DataService.PLAYER_DATA, []);
        // Compared as an exact list: a component that the completed player holds and the save
        // leaves out fails here, and so does saving one of these two.
        Assert.Equal(["PlayerData", "Power"], player.ToDict([]).Keys.Except(saved.Keys).Order());
    }

    [Fact]
    public void SavesNowAndThenEvenWhenNobodyAsks()
    {
        StartGame(objects: 0);
        // StartGame has already played .1 s, so the regular save must fall between about 28.1 and
        // 31.1 s.
        Play(seconds: 28);
        Assert.False(data.DB.HasKey(DataService.OBJECTS));
        Play(seconds: 3);
        Assert.True(data.DB.HasKey(DataService.OBJECTS));
    }

    /// <summary>A move or a merge changes nothing in the wallet, and must outlive a crash all the same.</summary>
    [Fact]
    public void AMoveOnTheBoardIsSoonSaved()
    {
        StartGame(objects: 1);
        Play(seconds: 3);
        var first = data.DB.GetWriteTime(DataService.OBJECTS);
        // Ten idle seconds end well before the regular save at about 30 s, so the same write time
        // shows that nothing is written without a change.
        Play(seconds: 10);
        Assert.Equal(first, data.DB.GetWriteTime(DataService.OBJECTS));

        contexts.game.GetGroup(GameMatcher.CampObject).GetSingleEntity()!.ReplaceGridElement(null, 1, new Vector2Int(5, 5), Vector2Int.One);
        Play(seconds: 1);
        Assert.NotEqual(first, data.DB.GetWriteTime(DataService.OBJECTS));
    }

    [Fact]
    public void OneSaveThatFailsIsNotTheLast()
    {
        StartGame(objects: 1);
        var fails = 1;
        data.DB.BeforeWriting += () =>
        {
            // The first write finds 1 and throws; later ones find 0 or less and go through. The 70
            // s below leave time for another try.
            if (fails-- > 0)
            {
                throw new InvalidOperationException("once");
            }
        };
        Play(seconds: 70);
        data.DB.Dispose();

        using var saved = new SQLiteDB(Folder.Path);
        Assert.True(saved.HasKey(DataService.OBJECTS));
    }

    /// <summary>The player keeps the evening, and the backup stays from before the fault.</summary>
    [Fact]
    public void AGameThatFailsInEachFrameIsSavedButNotBackedUp()
    {
        StartGame(objects: 1);
        for (var second = 0; second < 70; second++)
        {
            // A fault in each of the 70 seconds holds the backup off throughout, while saving goes
            // on. As many quiet seconds afterwards must bring the backup.
            data.NoteFault();
            Play(seconds: 1);
        }

        Assert.True(data.DB.HasKey(DataService.OBJECTS));
        Assert.False(File.Exists(Folder.File("vrim_db_backup.db")));

        Play(seconds: 70);
        data.DB.Dispose();
        Assert.True(File.Exists(Folder.File("vrim_db_backup.db")));
    }

    [Fact]
    public void WhileTheCampIsGoneItsLastSaveStays()
    {
        StartGame(objects: 2);
        contexts.game.ReplaceCampRewards("chest", []);
        data.SaveCampData(flush: true);
        // Without a session a save leaves the stored objects alone. It must be gone before the
        // save below, which would otherwise find no objects and store an empty camp.
        contexts.game.RemoveCampSession();
        foreach (var entity in contexts.game.GetGroup(GameMatcher.CampObject))
        {
            entity.Destroy();
        }

        // Rewards follow another rule than objects: once the component is removed, the next save
        // drops their key, even without a session.
        contexts.game.RemoveCampRewards();
        data.SavePlayerData();
        Assert.True(data.DB.Flush());

        Assert.Equal(2, data.DB.Get<List<JsonElement>>(DataService.OBJECTS, []).Count);
        Assert.False(data.DB.HasKey(DataService.CAMP_REWARDS));
    }

    [Fact]
    public void SavedTilesAreThoseThatDifferFromTheMap()
    {
        StartGame(objects: 0);
        // Tile 0 is saved with its moss times and tile 1 with zeros. Tile 2 still needs all 8
        // orbs, as at the start, and tile 4 is locked, so neither is saved. Tile 3 is partly
        // healed and goes to the other list.
        CreateTile(0).AddMossGeneration(3, 9);
        CreateTile(1);
        CreateTile(2).AddDeadTile(newRemainingOrbs: 8, newRequiredOrbs: 8);
        CreateTile(3).AddDeadTile(newRemainingOrbs: 5, newRequiredOrbs: 8);
        CreateTile(4).AddLockedTile(1);
        data.SaveCampData(flush: true);

        Assert.Equal([(0, 3f, 9f), (1, 0f, 0f)], data.DB.Get<List<DataService.SaveData_UnlockedTile>>(DataService.UNLOCKED_TILES, [])
            .Select(tile => (tile.position.X, tile.mossTimer, tile.mossDuration)));
        var dead = Assert.Single(data.DB.Get<List<DataService.SaveData_DeadTile>>(DataService.DEAD_TILES, []));
        // The saved heal is the 5 orbs that remain, not the 3 already given.
        Assert.Equal((3, 5), (dead.position.X, dead.heal));
    }

    /// <summary>The camp is taken down and read back around each level, also when nothing can be saved.</summary>
    [Fact]
    public void WithoutAFileTheRunStillRemembersItsCamp()
    {
        data.DB.Erase();
        // A directory in the place of the file makes opening fail. LoadDB throws, yet data.DB must
        // go on holding values in memory.
        Directory.CreateDirectory(Folder.File("vrim_db.db"));
        Assert.Throws<SqliteException>(data.LoadDB);
        StartGame(objects: 2);
        data.SaveCampData(flush: true);
        Assert.Equal(2, data.DB.Get<List<JsonElement>>(DataService.OBJECTS, []).Count);
    }

    [Fact]
    public void DeletedGamesStayDeleted()
    {
        StartGame(objects: 1);
        data.SaveCampData(flush: true);
        data.DeleteSavedGame();
        data.SavePlayerData(flush: true);
        // Lasts beyond the regular save at about 30 s, which must not bring the files back either.
        Play(seconds: 40);
        Assert.Empty(Directory.GetFiles(Folder.Path));
    }

    /// <summary>Another program held it at the start, and the player went on without it.</summary>
    [Fact]
    public void ASavedGameThatCouldNotBeOpenedIsDeletedToo()
    {
        data.DB.Dispose();
        // Holding the lock file without sharing makes LoadDB fail. DeleteOnClose removes it at the
        // end of the block, so the files found afterwards are those of the saved game.
        using (new FileStream(Folder.File("vrim_db.db.lock"), FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose))
        {
            Assert.Throws<SqliteException>(data.LoadDB);
        }

        Assert.NotEmpty(Directory.GetFiles(Folder.Path));
        data.DeleteSavedGame();
        Assert.Empty(Directory.GetFiles(Folder.Path));
    }

    /// <summary>Coins often arrive by the dozen in one frame.</summary>
    [Fact]
    public void ManyChangesAreWrittenOnce()
    {
        StartGame(objects: 1);
        data.SavePlayerData();
        Play(seconds: 2.5f);
        var first = data.DB.GetWriteTime(DataService.PLAYER_DATA);
        for (var i = 0; i < 50; i++)
        {
            data.SavePlayerData();
        }

        Play(seconds: 1);
        // One second after the burst nothing has been written yet; within the next two it is.
        // Changes that follow a write closely are thus gathered.
        Assert.Equal(first, data.DB.GetWriteTime(DataService.PLAYER_DATA));
        Play(seconds: 2);
        Assert.NotEqual(first, data.DB.GetWriteTime(DataService.PLAYER_DATA));
    }

    private static void Play(float seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
        {
            // Fixed steps of 1/60 s: Play(2.5f) makes 150 of them.
            Stage.Current.Step(1 / 60f);
        }
    }

    private void StartGame(int objects)
    {
        // Camp data is saved only while a session exists, so this is needed before any save that
        // should hold objects.
        contexts.game.SetCampSession(default);
        var player = contexts.player.CreateEntity();
        player.isPlayerData = true;
        player.AddCurrency([], []);
        for (var i = 0; i < objects; i++)
        {
            CreateObject(i);
        }

        Play(seconds: .1f);
    }

    private void CreateObject(int number)
    {
        // Objects stand on layer 1 and tiles on layer 0, so both can have the same cell. The
        // number is the x of the cell, which keeps objects apart.
        var entity = contexts.game.CreateEntity();
        entity.isCampObject = true;
        entity.AddId("tree_1");
        entity.AddUniqueId(Guid.NewGuid().ToString());
        entity.AddPosition(new Vector3(number, 1.5f, 0));
        entity.AddGridElement(null, 1, new Vector2Int(number, 0), Vector2Int.One);
    }

    private GameEntity CreateTile(int x)
    {
        var tile = contexts.game.CreateEntity();
        tile.AddTile(null);
        tile.AddGridElement(null, 0, new Vector2Int(x, 0), Vector2Int.One);
        return tile;
    }
}
