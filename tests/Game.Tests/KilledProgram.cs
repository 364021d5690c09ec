using System.Diagnostics;

namespace Quorvel.Game.Tests;

/// <summary>Starts this program once more and kills it in the middle of its work.</summary>
internal static class KilledProgram
{
    /// <param name="variable">Tells the program what to do: a module initialiser looks for it and never returns.</param>
    /// <param name="value">The variable's value.</param>
    /// <param name="time">How long to let it work after its first line.</param>
    /// <returns>The whole lines that it wrote.</returns>
    public static List<string> Run(string variable, string value, TimeSpan time)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
        {
            start.ArgumentList.Add(typeof(KilledProgram).Assembly.Location);
        }

        start.Environment[variable] = value;
        using var program = Process.Start(start)!;
        var faults = program.StandardError.ReadToEndAsync();

        if (program.StandardOutput.ReadLine() is not { } first)
        {
            throw new InvalidOperationException("The program ended by itself: " + faults.Result);
        }

        Thread.Sleep(time);
        program.Kill();
        var text = first + "\n" + program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return [.. text[..text.LastIndexOf('\n')].Split('\n')];
    }
}
