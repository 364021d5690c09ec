namespace Quorvel.Engine.Storage;

/// <summary>
/// Reads the texts that ship with the program. A text is named by its path without extension:
/// "Data/GameData/Fog" is the file assets/data/GameData/Fog.json.
/// </summary>
public sealed class TextAssets(string folder)
{
    /// <summary>The assets folder beside the program.</summary>
    public static TextAssets Shipped { get; } = new(Path.Combine(AppContext.BaseDirectory, "assets"));

    /// <summary>Null when there is no such text.</summary>
    public string? Load(string path) => Find(path) is { } file ? File.ReadAllText(file) : null;

    /// <summary>The names of all texts in one of the folders right below assets.</summary>
    public IEnumerable<string> NamesIn(string part) =>
        Directory.EnumerateFiles(Path.Combine(folder, part.ToLowerInvariant()), "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    private string? Find(string path)
    {
        var parts = path.Split('/');
        if (parts.Length < 2 || parts.Any(part => part is "" or "." or ".." || part.AsSpan().IndexOfAny("\\:*?") >= 0))
        {
            return null;
        }

        // The folders right below assets are in lower case.
        parts[0] = parts[0].ToLowerInvariant();
        var directory = Path.Combine([folder, .. parts[..^1]]);
        return Directory.Exists(directory)
            ? Directory.EnumerateFiles(directory).FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == parts[^1])
            : null;
    }
}
