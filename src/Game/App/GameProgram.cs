using System.Globalization;
using System.Runtime.InteropServices;
using Quorvel.Engine;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>What all programs that run the game begin and end with.</summary>
public static class GameProgram
{
    /// <param name="run">Returns the exit code.</param>
    /// <param name="tell">Also hears why it could not go on, which the console gets in any case.</param>
    /// <param name="libraries">Files that it needs beside those of the game itself.</param>
    public static int Run(Func<int> run, Action<string>? tell = null, params string[] libraries)
    {
        // Some desktops have no ICU, from which .NET knows the cultures. It would end the program at the first one that is asked for.
        if (OperatingSystem.IsLinux() && LoadIcu() == 0)
        {
            AppContext.SetSwitch("System.Globalization.Invariant", true);
            AppContext.SetSwitch("System.Globalization.PredefinedCulturesOnly", false);
        }

        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;

        // A fault beside the game's own thread ends the program there and then.
        AppDomain.CurrentDomain.UnhandledException += static (_, fault) => Report((Exception)fault.ExceptionObject);
        try
        {
            LoadLibraries(["libSkiaSharp", "libHarfBuzzSharp", OperatingSystem.IsWindows() ? "e_sqlite3" : "libe_sqlite3", .. libraries]);

            // Without it pictures are drawn with what the oldest processors can do, which takes twice as long.
            SKGraphics.Init();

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
            Report(exception);
            tell?.Invoke($"Shadeforge has to close. {exception.Message}");
            return 1;
        }
    }

    /// <summary>
    /// A virus scanner may take a library away, and a copy of the game may be cut off. That must be told before anything is
    /// opened: without SQLite every saved game would look damaged.
    /// </summary>
    private static void LoadLibraries(string[] names)
    {
        foreach (var name in names)
        {
            if (IsCutOff(Path.Combine(AppContext.BaseDirectory, name + ".so")) || !NativeLibrary.TryLoad(name, typeof(GameProgram).Assembly, null, out _))
            {
                throw new StartException($"Shadeforge needs the file {name}, which is missing, damaged, or too new for this system.");
            }
        }
    }

    /// <summary>
    /// Linux ends a program without a word when it loads such a library; other systems refuse to load it. A whole one holds the
    /// table whose place stands in its head.
    /// </summary>
    private static bool IsCutOff(string library)
    {
        if (!Environment.Is64BitProcess || !File.Exists(library))
        {
            return false;
        }

        using var file = File.OpenHandle(library);
        Span<byte> place = stackalloc byte[sizeof(long)];
        RandomAccess.Read(file, place, fileOffset: 40);
        return BitConverter.ToInt64(place) > RandomAccess.GetLength(file);
    }

    /// <summary>To the log files, or to the console as long as there are none.</summary>
    private static void Report(Exception fault) => EngineLog.Error("The program failed", fault);

    [DllImport("libSystem.Globalization.Native", EntryPoint = "GlobalizationNative_LoadICU")]
    private static extern int LoadIcu();
}
