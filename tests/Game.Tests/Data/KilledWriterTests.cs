using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

/// <summary>A program killed while it saves leaves the last save it reported, whole, or a later one.</summary>
public sealed class KilledWriterTests
{
    private const string FolderVariable = "SHADEFORGE_TEST_WRITER";
    private static readonly string[] keys = ["objects", "player_data", "quests"];

    /// <summary>The same program, started with a folder, writes until it is killed, or gives up when nobody does.</summary>
    [ModuleInitializer]
    internal static void WriteUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
        {
            return;
        }

        var store = new SQLiteDB(folder);
        string filling = new('x', 50_000);
        var watch = Stopwatch.StartNew();
        for (var round = store.Get(keys[0], new Save()).round + 1; watch.Elapsed < TimeSpan.FromSeconds(30); round++)
        {
            foreach (var key in keys)
            {
                store.Set(key, $$"""{"round":{{round}},"filling":"{{filling}}"}""");
            }

            store.Flush();
            if (round % 3 == 0)
            {
                store.BackupDatabase();
            }

            Console.WriteLine(round);
        }

        Environment.Exit(0);
    }

    [Fact]
    public async Task LeavesAWholeSave() =>
        await Task.WhenAll(new[] { 5, 15, 30, 60 }.Select(time => Task.Run(() => KillAndLook(TimeSpan.FromMilliseconds(time)))));

    private static void KillAndLook(TimeSpan time)
    {
        using var folder = new TemporaryFolder();
        var reported = RunAndKill(folder.Path, time);
        using var store = new SQLiteDB(folder.Path);
        int[] rounds = [.. keys.Select(key => store.Get(key, new Save()).round)];
        Assert.Single(rounds.Distinct());
        Assert.InRange(rounds[0], reported, reported + 1);
        Assert.Empty(Directory.GetFiles(folder.Path, "*damaged*"));
    }

    /// <summary>Gives the last round that the program reported as saved.</summary>
    private static int RunAndKill(string folder, TimeSpan time) => KilledProgram.Run(FolderVariable, folder, time).Max(int.Parse);

    private sealed class Save
    {
        public int round = 0;
    }
}
