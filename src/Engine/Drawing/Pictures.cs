using System.Collections.Concurrent;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// The library of pictures, read from the SVG files beside the program. Names are "Atlas@name", as game data writes
/// them; a bare name is looked for in all atlases, icons first.
/// </summary>
public static class Pictures
{
    private static readonly (string Atlas, string Folder)[] Atlases =
    [
        ("Icons", "ui/icons"),
        ("Camp", "camp"),
        ("Level", "level"),
        ("Parts", "ui/parts"),
    ];

    private static readonly ConcurrentDictionary<string, Sprite> ByName = new(StringComparer.Ordinal);

    /// <summary>Where the drawings lie. Set it before the first picture is asked for.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets", "art");

    /// <summary>The picture, or a placeholder that shows where one is missing; the log names it once.</summary>
    public static Sprite Get(string name) => ByName.GetOrAdd(name, Load);

    public static bool HasAtlas(string atlas) => Array.Exists(Atlases, known => known.Atlas == atlas);

    public static bool Has(string name) => FindFile(name) is not null;

    /// <summary>All pictures that are there, and those asked for in vain.</summary>
    internal static IReadOnlyCollection<Sprite> LoadAll()
    {
        foreach (var (atlas, folder) in Atlases)
        {
            foreach (var file in Directory.EnumerateFiles(Path.Combine(Folder, folder), "*.svg"))
            {
                Get($"{atlas}@{Path.GetFileNameWithoutExtension(file)}");
            }
        }

        return [.. ByName.Values.Distinct()];
    }

    /// <summary>Frees what was drawn for another size of the window; what is still shown is drawn anew.</summary>
    internal static void ForgetPixels()
    {
        foreach (var sprite in ByName.Values)
        {
            sprite.ForgetPixels();
        }
    }

    private static Sprite Load(string name)
    {
        try
        {
            if (FindFile(name) is { } found)
            {
                var svg = File.ReadAllText(found.Path);
                return found.Name == name ? new Sprite(name, svg, SvgText.ReadViewBox(svg), isMissing: false) : Get(found.Name);
            }

            EngineLog.Error($"There is no picture '{name}'");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or FormatException)
        {
            EngineLog.Error($"The picture '{name}' cannot be read", exception);
        }

        return new Sprite(name, Placeholder.Svg, SvgText.ReadViewBox(Placeholder.Svg), isMissing: true);
    }

    private static (string Name, string Path)? FindFile(string name)
    {
        var at = name.IndexOf('@');
        var bare = name[(at + 1)..];
        if (bare.Length == 0 || bare != Path.GetFileName(bare))
        {
            return null;
        }

        foreach (var (atlas, folder) in Atlases)
        {
            var path = Path.Combine(Folder, folder, bare + ".svg");
            if ((at < 0 || name.AsSpan(0, at).SequenceEqual(atlas)) && File.Exists(path))
            {
                return ($"{atlas}@{bare}", path);
            }
        }

        return null;
    }
}
