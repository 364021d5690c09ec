using Quorvel.Engine;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>The game in its window.</summary>
internal static class Program
{
    private const string Usage = "[--profile DIR] [--console] [--snapshot FILE]";

#if DEBUG
    private const bool IsForDevelopers = true;
#else
    private const bool IsForDevelopers = false;
#endif

    private static int Main(string[] words)
    {
        if (words.Length > 0)
        {
            SystemMessages.UseConsoleOfCaller();
        }

        return GameProgram.Run(() => Play(words), SystemMessages.Show, OperatingSystem.IsWindows() ? "SDL3" : "libSDL3");
    }

    private static int Play(string[] words)
    {
        if (words.Length > 0 && !words[0].StartsWith("--", StringComparison.Ordinal))
        {
            throw new StartException($"'{words[0]}' says nothing to the game. It knows {Usage}.");
        }

        var arguments = new Arguments(words, Usage);
        var snapshot = arguments.Text("--snapshot");
        var game = new ShadeforgeGame { HasDeveloperTools = IsForDevelopers || snapshot is not null || arguments.Has("--console") };
        if (snapshot is null)
        {
            Profile.Open(arguments.Text("--profile"));
            Open();
        }
        else
        {
            if (arguments.Has("--profile"))
            {
                throw new StartException("A report is opened in a folder of its own: leave out --profile.");
            }

            Profile.Run(folder: null, () =>
            {
                SnapshotFile.Restore(snapshot, PlayerFolder.Current);
                Open();
            });
        }

        void Open()
        {
            game.Register();
            DesktopHost.Run(game);
        }

        // Whatever a library may have left running must not outlive the window.
        Environment.Exit(Environment.ExitCode);
        return 0;
    }
}
