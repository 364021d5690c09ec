using System.Diagnostics;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>Kills a game that a bot plays at full speed, again and again, and looks whether all that was saved is there, once.</summary>
/// <param name="game">Registered.</param>
/// <param name="folder">Where the killed game saves.</param>
/// <param name="notes">Gets a line for each fault.</param>
public sealed class KillTrial(IGame game, string folder, TextWriter notes)
{
    private const float ShortestLife = .5f;
    private const float LongestLife = 4f;

    private readonly TrialStart start = new(game);

    /// <param name="count">How many times.</param>
    /// <param name="seed">For the moments.</param>
    /// <param name="play">Starts another program that plays in the folder, with this seed.</param>
    /// <returns>How many of them went wrong.</returns>
    public int Run(int count, int seed, Func<int, Process> play)
    {
        var random = new RandomSource(seed);
        var failed = 0;
        for (var i = 0; i < count; i++)
        {
            using (var program = play(seed + i))
            {
                Thread.Sleep(TimeSpan.FromSeconds(random.Float(ShortestLife, LongestLife)));
                program.Kill();
                program.WaitForExit();
            }

            if (Look() is { } fault)
            {
                failed++;
                notes.WriteLine($"kill {seed + i}: {fault}");
            }
        }

        return failed;
    }

    private string? Look()
    {
        var info = SqliteDatabaseInfo.FromPath(Path.Combine(folder, Constants.App.DB_NAME + ".db"));
        var save = SaveContent.Read(info);
        if (!save.HasCamp)
        {
            // Killed before there was anything to save.
            return save.IsWhole ? null : "the save is damaged";
        }

        var visit = start.Play(folder, save.Rows[DataService.OBJECTS].writeDate);
        if ((visit.Fault ?? (visit.IsTold ? "tells of a damage" : null)) is { } fault)
        {
            return fault;
        }

        var saved = CountObjects(save);
        var wrong = saved.Keys.Where(id => visit.Has!.GetAmount(id) != saved[id]).ToList();
        return wrong.Count == 0 ? null : string.Join(", ", wrong.Select(id => $"{visit.Has!.GetAmount(id)} {id} of {saved[id]}"));
    }

    /// <summary>With the one that is still on its way.</summary>
    private static Dictionary<string, int> CountObjects(SaveContent save)
    {
        using var objects = JsonDocument.Parse(save.Rows[DataService.OBJECTS].value);
        var ids = objects.RootElement.EnumerateArray().Select(static entity => entity.GetProperty("Id").GetProperty("value").GetString()!).ToList();
        if (save.Rows.TryGetValue(DataService.CAMP_REWARDS, out var rewards))
        {
            using var reward = JsonDocument.Parse(rewards.value);
            if (reward.RootElement.GetProperty("CampRewards").GetProperty("reward").GetString() is { Length: > 0 } id)
            {
                ids.Add(id);
            }
        }

        return ids.CountBy(static id => id).ToDictionary();
    }
}
