using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Chooses the folder of the player's data at the start of the program.</summary>
public static class Profile
{
    /// <summary>The named folder, or else the usual one.</summary>
    /// <exception cref="StartException">Nothing can be saved there.</exception>
    public static void Open(string? folder)
    {
        try
        {
            if (folder is not null)
            {
                PlayerFolder.Current = Path.GetFullPath(folder);
            }

            var probe = Path.Combine(PlayerFolder.Current, $".write-test{Environment.ProcessId}");
            File.WriteAllText(probe, "");
            File.Delete(probe);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            throw new StartException($"Your progress cannot be saved{(folder is null ? "" : " in " + folder)}: {exception.Message}", exception);
        }
    }

    /// <summary>
    /// Runs with the named folder, or else with an empty one that is thrown away: looking at the game must not change
    /// anybody's progress.
    /// </summary>
    public static void Run(string? folder, Action action)
    {
        if (folder is not null)
        {
            Open(folder);
            action();
            return;
        }

        var temporary = Directory.CreateTempSubdirectory("shadeforge-").FullName;
        try
        {
            Open(temporary);
            action();
        }
        finally
        {
            Directory.Delete(temporary, recursive: true);
        }
    }
}
