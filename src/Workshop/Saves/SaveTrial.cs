using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// Damages a saved game in one way after the other, starts each twice and looks what the player gets: never less than
/// what was damaged, always a sound camp, and a word about it when something is gone.
/// </summary>
public sealed class SaveTrial
{
    private const string Save = "vrim_db.db";

    private readonly TrialStart start;
    private readonly TextWriter notes;
    private readonly string source;
    private readonly string folder;
    private readonly DateTimeOffset time;
    private readonly TrialVisit whole;
    private readonly TrialVisit backedUp;

    /// <param name="game">Registered.</param>
    /// <param name="source">A folder with a saved game and an older backup of it.</param>
    /// <param name="folder">Where to play; everything in it is deleted.</param>
    /// <param name="notes">Gets a line for each fault.</param>
    public SaveTrial(IGame game, string source, string folder, TextWriter notes)
    {
        start = new TrialStart(game);
        this.source = source;
        this.folder = folder;
        this.notes = notes;
        time = SaveContent.Read(SqliteDatabaseInfo.FromPath(Path.Combine(source, Save))).Rows[DataService.OBJECTS].writeDate;
        Prepare();
        whole = start.Play(folder, time);
        Prepare();
        File.Delete(Path.Combine(folder, Save));
        backedUp = start.Play(folder, time);
    }

    /// <summary>Lets a bot play a game to be damaged, with a backup from before the last minutes.</summary>
    public static void Make(IGame game, string folder, int seed, float minutes, float minutesMore)
    {
        PlayerFolder.Current = folder;
        Stage.Current = new Stage();
        new CampSimulation(game, seed, TextWriter.Null).Run(minutes, TextWriter.Null);
        File.Copy(Path.Combine(folder, Save), Path.Combine(folder, "older"));
        Stage.Current = new Stage();
        new CampSimulation(game, seed, TextWriter.Null) { IdPrefix = "later-" }.Run(minutesMore, TextWriter.Null);
        foreach (var file in Directory.GetFiles(folder, "vrim_db_*"))
        {
            File.Delete(file);
        }

        File.Move(Path.Combine(folder, "older"), Path.Combine(folder, "vrim_db_backup.db"));
    }

    /// <summary>Damages the game so many times. Returns how many of them went wrong.</summary>
    public int Run(int count, int seed)
    {
        var failed = 0;
        for (var i = 0; i < count; i++)
        {
            var random = new RandomSource(seed + i);
            var isValue = i % (SaveDamages.OfTheFile.Length + 2) >= SaveDamages.OfTheFile.Length;
            var damage = isValue ? SaveDamages.ChangeValue : SaveDamages.OfTheFile[i % (SaveDamages.OfTheFile.Length + 2)];
            Prepare();
            var what = damage(Path.Combine(folder, Save), random);
            var first = start.Play(folder, time);
            var second = start.Play(folder, time);
            if ((Judge(first, isValue) ?? JudgeAgain(first, second)) is { } fault)
            {
                failed++;
                notes.WriteLine($"{seed + i}  {what}: {fault}");
            }
        }

        return failed;
    }

    private string? Judge(TrialVisit visit, bool isValue)
    {
        if (visit.Fault is not null)
        {
            return visit.Fault;
        }

        var lost = whole.Has!.FindLost(visit.Has!);

        // One value spoils one thing, perhaps with the ground below it, or one purse, and may as well be meant so. From a backup
        // comes all that it had, and the player hears of it.
        var lostToo = lost.Intersect(backedUp.Has!.FindLost(visit.Has!)).ToList();
        return lost.Count == 0 || (isValue && lost.Select(static name => name.Split(' ')[0]).Except(["ground"]).Count() <= 1) ? null
            : lostToo.Count > 0 ? $"{lostToo.Count} things are gone: {string.Join(", ", lostToo.Take(5))}"
            : visit.IsTold ? null
            : $"does not tell that these are gone: {string.Join(", ", lost.Take(5))}";
    }

    private static string? JudgeAgain(TrialVisit first, TrialVisit second) =>
        second.Fault is { } fault ? "at the second start, " + fault
        : first.Has!.FindLost(second.Has!) is { Count: > 0 } lost ? $"the second start loses {string.Join(", ", lost.Take(5))}"
        : second.IsTold ? "tells it twice"
        : null;

    private void Prepare()
    {
        foreach (var file in Directory.GetFiles(folder))
        {
            File.Delete(file);
        }

        foreach (var file in Directory.GetFiles(source))
        {
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        }
    }
}
