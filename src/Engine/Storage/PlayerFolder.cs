namespace Quorvel.Engine.Storage;

/// <summary>The folder that holds the player's progress and settings.</summary>
public static class PlayerFolder
{
    private static string? current;

    /// <summary>The system's place for application data, unless the program chose another at its start.</summary>
    public static string Current
    {
        get => current ??= Open(Default);
        set => current = Open(value);
    }

    private static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Shadeforge");

    /// <summary>The folder named by "--profile DIR", else the usual one.</summary>
    public static string FromArguments(IReadOnlyList<string> arguments)
    {
        for (var i = 0; i < arguments.Count; i++)
        {
            if (arguments[i] == "--profile")
            {
                return i + 1 < arguments.Count && arguments[i + 1] is { Length: > 0 } folder && !folder.StartsWith("--", StringComparison.Ordinal)
                    ? Path.GetFullPath(folder)
                    : throw new ArgumentException("--profile needs a folder");
            }
        }

        return Default;
    }

    private static string Open(string folder) => Directory.CreateDirectory(folder).FullName;
}
