using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvel.Benchmarks;

/// <summary>What a player feels, in one table: how long the start takes, how long a frame, how much memory is used.</summary>
internal static partial class Overview
{
    private const int Starts = 5;
    private const int Frames = 600;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("shadeforge-").FullName;
        try
        {
            var program = FindProgram();
            Console.WriteLine("Playing for ten minutes to get a camp that is lived in");
            using (var bot = Start(program, "simulate", "--minutes", "10", "--profile", folder))
            {
                bot.WaitForExit();
            }

            var starts = Enumerable.Range(0, Starts).Select(_ => MeasureStart(program, folder)).ToList();
            Print("what", "least", "middle", "most");
            Print("start to playable camp, s", [.. starts.Select(start => start.Seconds)]);
            Print("  of it on processors, s", [.. starts.Select(start => start.ProcessorSeconds)]);
            Print("memory of the program, MB", [.. starts.Select(start => start.Megabytes)]);
            foreach (var zoom in (float[])[1f, 2.1f])
            {
                var frames = MeasureFrames(folder, zoom);
                Print(string.Create(CultureInfo.InvariantCulture, $"frame at zoom {zoom}, ms"), frames);
            }

            Console.WriteLine($"heap with a camp, MB{GC.GetTotalMemory(forceFullCollection: true) / 1048576.0,19:0.0}");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static List<double> MeasureFrames(string folder, float zoom)
    {
        var camp = new CampFrameBenchmark { UsesOpenGl = true, Zoom = zoom, SavedGame = folder };
        camp.StartGame();
        var times = new List<double>(Frames);
        for (var i = -Frames / 4; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            camp.StepAndDraw();
            if (i >= 0)
            {
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }

        camp.EndGame();
        return times;
    }

    private static (double Seconds, double ProcessorSeconds, double Megabytes) MeasureStart(string program, string folder)
    {
        var log = Path.Combine(folder, "game.log");
        File.Delete(log);
        using var game = Start(program, "play", "--profile", folder);
        try
        {
            for (var i = 0; i < 1200 && !game.HasExited; i++)
            {
                Thread.Sleep(50);
                if (File.Exists(log) && Ready().Match(ReadShared(log)) is { Success: true } match)
                {
                    game.Refresh();
                    return (Number(match, 1), Number(match, 2), game.WorkingSet64 / 1048576.0);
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

    private static double Number(Match match, int group) => double.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);

    private static string ReadShared(string file)
    {
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    private static Process Start(string program, params string[] words)
    {
        var start = new ProcessStartInfo("dotnet", [program, .. words]) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        var process = Process.Start(start)!;
        process.BeginErrorReadLine();
        process.BeginOutputReadLine();
        return process;
    }

    /// <summary>The program built beside this one, in the same configuration.</summary>
    private static string FindProgram() =>
        Path.Combine(AppContext.BaseDirectory.Replace(Path.Combine("bench", "Shadeforge.Benchmarks"), Path.Combine("src", "Shadeforge")), "Shadeforge.dll");

    private static void Print(string what, List<double> values)
    {
        values.Sort();
        Print(what, Text(values[0]), Text(values[values.Count / 2]), Text(values[^1]));
    }

    private static string Text(double value) => value.ToString(value < 100 ? "0.00" : "0", CultureInfo.InvariantCulture);

    private static void Print(string what, string least, string middle, string most) => Console.WriteLine($"{what,-28}{least,10}{middle,10}{most,10}");

    [GeneratedRegex(@"Ready to play after ([\d.]+) s, ([\d.]+) s")]
    private static partial Regex Ready();
}
