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

    private static string Open(string folder) => Directory.CreateDirectory(folder).FullName;
}
