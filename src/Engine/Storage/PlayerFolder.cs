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

    /// <summary>One file that cannot be deleted does not keep the others.</summary>
    /// <exception cref="AggregateException">Some are still there.</exception>
    public static void Delete(IEnumerable<string> files)
    {
        var faults = new List<Exception>();
        foreach (var file in files)
        {
            try
            {
                File.Delete(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                faults.Add(exception);
            }
        }

        if (faults.Count > 0)
        {
            throw new AggregateException(faults);
        }
    }

    private static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Shadeforge");

    private static string Open(string folder) => Directory.CreateDirectory(folder).FullName;
}
