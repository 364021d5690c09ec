using System.Collections.Concurrent;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// The library of pictures, read from the SVG files beside the program. Names are "Atlas@name", as game data writes
/// them; a bare name is looked for in all atlases, icons first.
/// </summary>
public static class Pictures
{
    private const string Placeholder = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -50 100 100">
        <rect x="-40" y="-40" width="80" height="80" rx="16" fill="#ea4a6c" stroke="#1a1538" stroke-width="8"/>
        <path d="M-18 -18L18 18M18 -18L-18 18" fill="none" stroke="#fff" stroke-width="12" stroke-linecap="round"/>
        </svg>
        """;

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

    public static bool Has(string name) => FindFile(name) is not null;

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

        return new Sprite(name, Placeholder, SvgText.ReadViewBox(Placeholder), isMissing: true);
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
