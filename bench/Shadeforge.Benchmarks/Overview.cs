/*
 * Prints tables of frame times, memory in play and time to start. PrintFrames drives one
 * MeasuredGame in this process, first through the camp and then through the level, and gathers the
 * figures in FrameSeries. PrintMemory and PrintStarts launch separate dotnet processes that share
 * one temporary folder, which Run deletes at the end. At picks the percentiles from the lists, and
 * the Print overloads put them into one row format.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Quorvel.Benchmarks;

/// <summary>What a player feels, in one table: how long a frame takes, how long the start, how much memory is used.</summary>
internal static partial class Overview
{
    private const int Rounds = 5;
    private const int FramesOfRound = 240;
    private const int Starts = 7;
    private const int MinutesOfPlay = 10;
    /// <summary>
    /// A negative width aligns to the left: the label gets 42 columns, and the three figures stand
    /// at the right of 10 each. A longer label pushes its figures out of line.
    /// </summary>
    private const string Row = "{0,-42}{1,10}{2,10}{3,10}";

    public static void Run()
    {
        PrintFrames();
        var folder = Directory.CreateTempSubdirectory("shadeforge-").FullName;
        try
        {
            // In this order: the starts need a camp that is lived in, and terms that were accepted.
            PrintMemory(folder);
            PrintStarts(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Round by round, so that whatever else the machine does slows all of them.</summary>
    public static void PrintFrames()
    {
        FrameSeries[] all =
        [
            new("562 x 1218", new Vector2(562f, 1218f)),
            new("562 x 1218 with a popup", new Vector2(562f, 1218f), HasPopup: true),
            new("1920 x 1080", new Vector2(1920f, 1080f)),
            new("1920 x 1080 with a popup", new Vector2(1920f, 1080f), HasPopup: true),
        ];
        FrameSeries[] levels =
        [
            new("562 x 1218", new Vector2(562f, 1218f)),
            new("1920 x 1080", new Vector2(1920f, 1080f)),
        ];
        using var game = new MeasuredGame();
        Measure(all, new CampFrames(game).Measure);
        // Made only after the camp is measured, because its constructor takes the same game out of
        // the camp and into a level.
        var level = new LevelFrames(game);
        Measure(levels, level.Measure);
        Print($"camp of 300 objects, drawn by {game.Drawing}", all);
        Print($"level with {level.Guards} guards, in play", levels);
    }

    private static void Measure(FrameSeries[] all, Action<FrameSeries, int> measure)
    {
        for (var i = 0; i < Rounds; i++)
        {
            foreach (var series in all)
            {
                // Each call adds 240 values, so a series ends with 5 x 240 = 1,200.
                measure(series, FramesOfRound);
            }
        }
    }

    private static void Print(string what, FrameSeries[] all)
    {
        Print(what, "median", "99 %", "all cores");
        foreach (var series in all)
        {
            Print($"  {series.Name}, ms", At(series.Milliseconds, .5), At(series.Milliseconds, .99), At(series.ProcessorMilliseconds, .5));
        }

        Print("  new memory of a steady frame, bytes", At(all[0].Bytes, .5), At(all[0].Bytes, .99));
    }

    private static void PrintStarts(string folder)
    {
        var starts = Enumerable.Range(0, Starts).Select(_ => MeasureStart(folder)).ToList();
        Print("", "least", "median", "most");
        Print("start to a playable camp, s", starts);
    }

    private static void PrintMemory(string folder)
    {
        using var game = Start(Program("Shadeforge.Benchmarks"), "play", folder);
        var megabytes = new List<double>();
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalMinutes < MinutesOfPlay && !game.HasExited)
        {
            Thread.Sleep(TimeSpan.FromSeconds(10));
            // Process keeps the figures it has read; without Refresh the samples would repeat the
            // first one.
            game.Refresh();
            megabytes.Add(game.WorkingSet64 / 1048576.0);
        }

        game.Kill();
        // Kill does not wait for the end of the process, which must let go of its files before the
        // folder is used again or deleted.
        game.WaitForExit();
        Print("", "least", "median", "most");
        Print($"memory in {MinutesOfPlay} minutes of play, MB", megabytes);
    }

    /// <summary>
    /// Looks into the log every 50 ms and returns the seconds that the game itself wrote there, so
    /// the pauses between looks are not part of the figure. It throws when the game exits without
    /// the line being seen, or after 1,200 looks, which is at least a minute.
    /// </summary>
    private static double MeasureStart(string folder)
    {
        var log = Path.Combine(folder, "game.log");
        // The ready line of an earlier start would otherwise be matched at once. Delete does
        // nothing if there is no log yet.
        File.Delete(log);
        using var game = Start(Program("Shadeforge"), "--profile", folder);
        try
        {
            for (var i = 0; i < 1200 && !game.HasExited; i++)
            {
                Thread.Sleep(50);
                if (File.Exists(log) && Ready().Match(ReadShared(log)) is { Success: true } match)
                {
                    return double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture);
                }
            }

            throw new InvalidOperationException("The game did not start");
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }
    }

    private static string ReadShared(string file)
    {
        // The game may still be writing to the log, so the reader has to permit that; on Windows,
        // opening it with read sharing alone would then fail.
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    private static Process Start(string program, params string[] words)
    {
        var start = new ProcessStartInfo("dotnet", [program, .. words]) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        var process = Process.Start(start)!;
        // Redirected output has to be drained, or the child would stall as soon as a pipe is full.
        // No handler is attached, so the lines are dropped.
        process.BeginErrorReadLine();
        process.BeginOutputReadLine();
        return process;
    }

    /// <summary>Built beside this one, in the same configuration.</summary>
    private static string Program(string name) => name == "Shadeforge.Benchmarks"
        ? Path.Combine(AppContext.BaseDirectory, name + ".dll")
        : Path.Combine(AppContext.BaseDirectory.Replace(Path.Combine("bench", "Shadeforge.Benchmarks"), Path.Combine("src", name)), name + ".dll");

    /// <summary>
    /// Sorts the caller's list in place and rounds the rank down: of 1,200 values, a share of .5
    /// takes index 599 and .99 takes index 1187. The list needs at least one value.
    /// </summary>
    private static string At(List<double> values, double share)
    {
        values.Sort();
        return Text(values[(int)((values.Count - 1) * share)]);
    }

    private static void Print(string what, List<double> values) => Print(what, At(values, 0), At(values, .5), At(values, 1));

    /// <summary>
    /// Values below 100 get one or two decimals, others none: 5 becomes 5.0, 16.666 becomes 16.67
    /// and 250.3 becomes 250.
    /// </summary>
    private static string Text(double value) => value.ToString(value < 100 ? "0.0#" : "0", CultureInfo.InvariantCulture);

    private static void Print(string what, string first, string second, string third = "") =>
        Console.WriteLine(string.Format(CultureInfo.InvariantCulture, Row, what, first, second, third));

    [GeneratedRegex(@"Ready to play after ([\d.]+) s")]
    private static partial Regex Ready();
}
