using System.Globalization;
using Quorvel.Engine;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Storage;
using SkiaSharp;

namespace Quorvel.Shadeforge;

internal static class Program
{
#if DEBUG
    private const bool IsForDevelopers = true;
#else
    private const bool IsForDevelopers = false;
#endif

    private static readonly Command[] Commands =
    [
        new("play", "[--profile DIR] [--console] [--snapshot FILE]", "opens the game; so does no command at all", Play),
        new("shot", "FILE.png [--after SECONDS] [--width PIXELS] [--height PIXELS] [--profile DIR]", "draws the game after some time of play, without a window", Shot.Run),
        new("simulate", "[--seed N] [--minutes M] [--crowded] [--levels [--games N] [--only ID]] [--player careful|middling|hasty] [--temper NAME] [--restless] [--trace] [--profile DIR]", "lets bots play the camp, or all levels, without a window", Simulate.Run),
        new("systems", "[--seed N] [--minutes M] [--crowded]", "lists what happens in a frame, in its order, with the time that each system takes", SystemTable.Run),
        new("damage", "[--seed N] [--saves N] [--kills N]", "damages saves, fills the disk and kills the game, and looks what the player would get", DamageSaves.Run),
        new("check", "", "looks for mistakes in data, maps, pictures and sounds", Check),
        new("gallery", "DIR [--only NAME] [--width PIXELS] [--height PIXELS]", "draws every template, widget and screen, each to a PNG file", GalleryPictures.Run),
    ];

    private static int Main(string[] words)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;

        // Without it pictures are drawn with what the oldest processors can do, which takes twice as long.
        SKGraphics.Init();
        if (words.Length > 0)
        {
            SystemMessages.UseConsoleOfCaller();
        }

        try
        {
            var hasCommand = words.Length > 0 && !words[0].StartsWith("--", StringComparison.Ordinal);
            var name = hasCommand ? words[0] : "play";
            if (Array.Find(Commands, known => known.Name == name) is { } command)
            {
                // The game sets the exit code when it could not save.
                var code = command.Run(new ShadeforgeGame(), new Arguments(hasCommand ? words[1..] : words, command.Usage));
                return Math.Max(code, Environment.ExitCode);
            }

            Console.Error.WriteLine($"There is no command '{name}'. These are there:");
            foreach (var known in Commands)
            {
                Console.Error.WriteLine($"  {known.Name} {known.Usage}\n      {known.Purpose}");
            }

            return 2;
        }
        catch (StartException exception)
        {
            Console.Error.WriteLine(exception.Message);
            SystemMessages.Show(exception.Message);
            return 2;
        }
        catch (Exception exception)
        {
            // Caught, so that everything on the way out still saves and closes.
            Console.Error.WriteLine($"The program failed: {exception}");
            SystemMessages.Show($"Shadeforge has to close. {exception.Message}");
            return 1;
        }
    }

    private static int Check(IGame game, Arguments arguments) =>
        ContentCheck.Run(Path.Combine(AppContext.BaseDirectory, "assets"), Console.Out) == 0 ? 0 : 1;

    private static int Play(IGame player, Arguments arguments)
    {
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

    private sealed record Command(string Name, string Usage, string Purpose, Func<IGame, Arguments, int> Run);
}
