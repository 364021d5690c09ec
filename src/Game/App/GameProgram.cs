using System.Globalization;
using Quorvel.Engine;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>What all programs that run the game begin and end with.</summary>
public static class GameProgram
{
    /// <param name="run">Returns the exit code.</param>
    /// <param name="tell">Also hears why it could not go on, which the console gets in any case.</param>
    public static int Run(Func<int> run, Action<string>? tell = null)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;

        // Without it pictures are drawn with what the oldest processors can do, which takes twice as long.
        SKGraphics.Init();
        try
        {
            // The game sets the exit code when it could not save.
            return Math.Max(run(), Environment.ExitCode);
        }
        catch (StartException exception)
        {
            Console.Error.WriteLine(exception.Message);
            tell?.Invoke(exception.Message);
            return 2;
        }
        catch (Exception exception)
        {
            // Caught, so that everything on the way out still saves and closes.
            Console.Error.WriteLine($"The program failed: {exception}");
            tell?.Invoke($"Shadeforge has to close. {exception.Message}");
            return 1;
        }
    }
}
