using System.Diagnostics;
using System.Runtime.CompilerServices;
using Quorvel.Engine.Storage;

namespace Quorvel.Engine.Tests.Storage;

/// <summary>This test program again, started only to write settings until it is killed.</summary>
static class SettingsWriter
{
    public const int Count = 20_000;
    private const string variable = "SETTINGS_WRITER_FILE";

    public static Process Start(string path)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { Environment = { [variable] = path }, RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
        {
            start.ArgumentList.Add(typeof(SettingsWriter).Assembly.Location);
        }

        return Process.Start(start)!;
    }

    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(variable) is not { } path)
        {
            return;
        }

        // Each round writes one value everywhere, and every round as many bytes.
        var settings = new SettingsFile(path);
        for (var round = 0; ; round++)
        {
            for (var i = 0; i < Count; i++)
            {
                settings.SetText(i.ToString(), round.ToString("D8"));
            }

            settings.Save();
        }
    }
}
