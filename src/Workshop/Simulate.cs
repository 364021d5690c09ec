/*
 * Runs a bot through the camp or, with --levels, through levels, and turns the number of faults
 * into an exit code. Both ways share the seed, the trace switch and the stage set up in Run, but
 * each reads the rest of its arguments itself.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets a bot play, and says in one line how it went.</summary>
internal static class Simulate
{
    public static int Run(ShadeforgeGame game, Arguments arguments)
    {
        var faults = 0;
        var folder = arguments.Text("--profile");
        // Asked before the profile is in use, as the folder may exist from then on. In a folder
        // with an earlier game, new ids begin with the current ticks in hex, which keeps them
        // apart from the older ones.
        var isAnew = folder is null || !Directory.Exists(folder);
        Profile.Run(folder, () =>
        {
            Stage.Current.Display.Resize(562, 1218);
            game.Register();
            faults = arguments.Has("--levels") ? PlayLevels(game, arguments) : new CampSimulation(game, (int)arguments.Number("--seed", 1f), Console.Error)
            {
                IdPrefix = isAnew ? "" : $"{DateTime.UtcNow.Ticks:x}-",
                IsCrowded = arguments.Has("--crowded"),
                IsTracing = arguments.Has("--trace"),
                Temper = Enum.Parse<Temper>(arguments.Text("--temper") ?? nameof(Temper.Hurries), ignoreCase: true),
                Habits = FindHabits(arguments.Text("--player") ?? CampHabits.Middling.Name),
                IsRestless = arguments.Has("--restless"),
            }.Run(arguments.Number("--minutes", 10f), Console.Out);
        });
        return faults == 0 ? 0 : 1;
    }

    /// <summary>
    /// Turns an unknown name into a message for the user; PlayLevels passes the name on without
    /// this check.
    /// </summary>
    private static CampHabits FindHabits(string name) =>
        CampHabits.Find(name) ?? throw new StartException($"There is no {name} player: take careful, middling or hasty.");

    private static int PlayLevels(ShadeforgeGame game, Arguments arguments) =>
        new LevelSimulation(game, (int)arguments.Number("--seed", 1f), (int)arguments.Number("--games", 20f), Console.Out)
        {
            Only = arguments.Text("--only") ?? "",
            Player = arguments.Text("--player") ?? "",
            IsTracing = arguments.Has("--trace"),
        }.Run();
}
