using System.Numerics;
using BenchmarkDotNet.Attributes;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Benchmarks;

/// <summary>What does saving cost the frame: a change of the wallet, and the moment when a full camp is taken down?</summary>
[MemoryDiagnoser]
public class SaveBenchmark
{
    private readonly DataService data = new();
    private DirectoryInfo folder = null!;

    [GlobalSetup]
    public void Start()
    {
        folder = Directory.CreateTempSubdirectory("shadeforge-benchmark-");
        PlayerFolder.Current = folder.FullName;
        // With a folder in the file's place nothing reaches the disk, and only the frame's share is measured.
        folder.CreateSubdirectory("vrim_db.db");
        try
        {
            data.LoadDB();
        }
        catch (SqliteException)
        {
        }

        Contexts.sharedInstance = new Contexts();
        var contexts = Contexts.sharedInstance;
        contexts.game.SetCampSession(default);
        var player = contexts.player.CreateEntity();
        player.isPlayerData = true;
        player.AddCurrency(new() { ["gold"] = 1 }, []);
        for (var i = 0; i < 540; i++)
        {
            var entity = contexts.game.CreateEntity();
            entity.isCampObject = true;
            entity.AddId("tree_1");
            entity.AddUniqueId(Guid.NewGuid().ToString());
            entity.AddPosition(new Vector3(i, i, 0));
            entity.AddGridElement(null, 1, new Vector2Int(i, 0), Vector2Int.One);
        }

        Stage.Current.Step(1 / 60f);
    }

    [GlobalCleanup]
    public void End() => folder.Delete(recursive: true);

    [Benchmark]
    public void WalletChange() => data.SavePlayerData();

    [Benchmark]
    public void TakeDownCamp() => data.SaveCampData(flush: true);
}
