using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Makes a saved game, damages it in many ways and looks what the player would get.</summary>
internal static class DamageSaves
{
    private const float MinutesToBackup = 20f;
    private const float MinutesMore = 5f;

    public static int Run(IGame game, Arguments arguments)
    {
        var (seed, saves) = ((int)arguments.Number("--seed", 1f), (int)arguments.Number("--saves", 100f));
        var failed = 0;
        Profile.Run(null, () =>
        {
            var home = PlayerFolder.Current;
            var (source, folder) = (Path.Combine(home, "source"), Path.Combine(home, "damaged"));
            Directory.CreateDirectory(folder);
            game.Register();

            // Damage is what this is about; the log would tell of it all the time.
            Console.SetError(TextWriter.Null);
            SaveTrial.Make(game, source, seed, MinutesToBackup, MinutesMore);
            failed = new SaveTrial(game, source, folder, Console.Out).Run(saves, seed);
        });
        Console.WriteLine($"{saves} damaged saves, {failed} of them went wrong");
        return failed == 0 ? 0 : 1;
    }
}
