/*
 * Picks one tool of the workshop by the first word of the command line and hands it the remaining
 * words. The table of commands serves both the search and the help, so a new row is enough to make
 * a command known. Each command returns the exit code.
 */
namespace Quorvel.Shadeforge;

/// <summary>What those who make the game do with it, and players never need.</summary>
internal static class Program
{
    private static readonly Command[] Commands =
    [
        new("check", "", "looks for mistakes in data, maps, pictures and sounds", Check),
        new("gallery", "DIR [--only NAME] [--width PIXELS] [--height PIXELS]", "draws every template, widget and screen, each to a PNG file", GalleryPictures.Run),
        new("shot", "FILE.png [--after SECONDS] [--width PIXELS] [--height PIXELS] [--profile DIR]", "draws the game after some time of play", Shot.Run),
        new("simulate", "[--seed N] [--minutes M] [--crowded] [--levels [--games N] [--only ID]] [--player careful|middling|hasty] [--temper NAME] [--restless] [--trace] [--profile DIR]", "lets bots play the camp, or all levels", Simulate.Run),
        new("systems", "[--seed N] [--minutes M] [--crowded]", "lists what happens in a frame, in its order, with the time that each system takes", SystemTable.Run),
        new("damage", "[--seed N] [--saves N] [--kills N]", "damages saves, fills the disk and kills the game, and looks what the player would get", DamageSaves.Run),
    ];

    private static int Main(string[] words) => GameProgram.Run(() =>
    {
        // Names must match exactly. Without words FirstOrDefault gives null, which equals no name,
        // and so words[1..] is only reached when there is a first word.
        if (Array.Find(Commands, known => known.Name == words.FirstOrDefault()) is { } command)
        {
            return command.Run(new ShadeforgeGame(), new Arguments(words[1..], command.Usage));
        }

        Console.Error.WriteLine(words is [] ? "Please name a command. These are there:" : $"There is no command '{words[0]}'. These are there:");
        foreach (var known in Commands)
        {
            Console.Error.WriteLine($"  {known.Name} {known.Usage}\n      {known.Purpose}");
        }

        // Sets a wrong call apart from the 1 that a command here gives for a failure.
        return 2;
    });

    /// <summary>
    /// Any result but 0 becomes 1: as a bare exit code, 256 would read as 0 on Unix, which keeps
    /// eight bits.
    /// </summary>
    private static int Check(ShadeforgeGame game, Arguments arguments) =>
        ContentCheck.Run(Path.Combine(AppContext.BaseDirectory, "assets"), Console.Out) == 0 ? 0 : 1;

    private sealed record Command(string Name, string Usage, string Purpose, Func<ShadeforgeGame, Arguments, int> Run);
}
