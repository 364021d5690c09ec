/*
 * Runs three trials on saved games and turns their failures into an exit code. Run makes one
 * source folder of saves, which the trial of damaged saves and the disk trial share, while the
 * kill trial starts real games through Play in a folder of its own. All folders lie below the
 * player folder that is current inside Profile.Run. Each trial's count passes through Report,
 * which prints it and hands it back for the sum.
 */
using System.Diagnostics;
using System.Globalization;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Does to saved games all that disks, crashes and faults can do, and looks what the player would get.</summary>
internal static class DamageSaves
{
    private const float MinutesToBackup = 20f;
    private const float MinutesMore = 5f;

    public static int Run(ShadeforgeGame game, Arguments arguments)
    {
        var (seed, saves, kills) = ((int)arguments.Number("--seed", 1f), (int)arguments.Number("--saves", 100f), (int)arguments.Number("--kills", 10f));
        var failed = 0;
        Profile.Run(null, () =>
        {
            var home = PlayerFolder.Current;
            string Folder(string name) => Directory.CreateDirectory(Path.Combine(home, name)).FullName;
            game.Register();

            // Damage is what this is about; the log would tell of it all the time.
            Console.SetError(TextWriter.Null);
            var source = Folder("source");
            // Comes before the trials, since two of them are given this folder.
            SaveTrial.Make(game, source, seed, MinutesToBackup, MinutesMore);
            failed += Report($"{saves} damaged saves", new SaveTrial(game, source, Folder("damaged"), Console.Out).Run(saves, seed));

            // A null fault is a pass, and any fault counts as one. hasDisk changes only the label.
            var fault = new DiskTrial(game, source, Folder("disk")).Run(out var hasDisk);
            failed += Report(hasDisk ? "A full disk and one to read only" : "No full disk, which takes an administrator on Linux", fault == null ? 0 : 1);
            Console.Write(fault == null ? "" : fault + "\n");

            var killed = Folder("killed");
            failed += Report($"{kills} killed games", new KillTrial(game, killed, Console.Out).Run(kills, seed, number => Play(killed, number)));
        });
        // The exit code is 0 only when nothing failed, and 1 for any number of failures.
        return failed == 0 ? 0 : 1;
    }

    private static int Report(string what, int failed)
    {
        Console.WriteLine($"{what}: {failed} went wrong");
        return failed;
    }

    /// <summary>This program once more.</summary>
    private static Process Play(string folder, int seed)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        // Under the dotnet host the process path is the host itself, so the assembly has to be the
        // first argument, before "simulate".
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
        {
            start.ArgumentList.Add(typeof(DamageSaves).Assembly.Location);
        }

        foreach (var word in (string[])["simulate", "--minutes", "600", "--seed", seed.ToString(CultureInfo.InvariantCulture), "--profile", folder])
        {
            start.ArgumentList.Add(word);
        }

        var process = Process.Start(start)!;

        // Nobody reads it, and a full pipe would stop the player.
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return process;
    }
}
