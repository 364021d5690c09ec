using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets a bot play, and says in one line how it went.</summary>
internal static class Simulate
{
    public static int Run(IGame game, Arguments arguments)
    {
        var faults = 0;
        var folder = arguments.Text("--profile");
        var isAnew = folder is null || !Directory.Exists(folder);
        Profile.Run(folder, () =>
        {
            Stage.Current.Display.Resize(562, 1218);
            game.Register();
            faults = new CampSimulation(game, (int)arguments.Number("--seed", 1f), Console.Error)
            {
                IdPrefix = isAnew ? "" : $"{DateTime.UtcNow.Ticks:x}-",
                IsCrowded = arguments.Has("--crowded"),
                IsTracing = arguments.Has("--trace"),
            }.Run(arguments.Number("--minutes", 10f), Console.Out);
        });
        return faults == 0 ? 0 : 1;
    }
}
