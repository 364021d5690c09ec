using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets the bot play for a while and says what happens in a frame, and what takes how long.</summary>
internal static class SystemTable
{
    public static int Run(ShadeforgeGame game, Arguments arguments)
    {
        var times = new SystemTimes();
        Profile.Run(folder: null, () =>
        {
            Stage.Current.Display.Resize(562, 1218);
            game.Register();
            GameController.Run = times.Run;
            new CampSimulation(game, (int)arguments.Number("--seed", 1f), TextWriter.Null) { IsCrowded = arguments.Has("--crowded") }
                .Run(arguments.Number("--minutes", 2f), TextWriter.Null);
        });
        times.Write(Console.Out);
        return 0;
    }
}
