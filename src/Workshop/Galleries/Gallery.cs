using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Scenes to look at: every template, widget and screen in its states. The "gallery" command draws each to a PNG
/// file of its name.
/// </summary>
public static class Gallery
{
    private static readonly SortedDictionary<string, Exhibit> ByName = new(StringComparer.Ordinal);

    public static IReadOnlyCollection<Exhibit> All => ByName.Values;

    /// <summary>
    /// The set-up hangs its nodes below the stage's root, which is empty. The picture is taken after the given
    /// seconds. Its size is in canvas units; what has none fills a window, whatever its shape.
    /// </summary>
    public static void Add(string name, Action<Stage> setUp, Vector2? size = null, float afterSeconds = 0f) =>
        ByName[name] = new Exhibit(name, setUp, size, afterSeconds);
}

/// <summary>One picture of the gallery.</summary>
public sealed record Exhibit(string Name, Action<Stage> SetUp, Vector2? Size, float AfterSeconds);
