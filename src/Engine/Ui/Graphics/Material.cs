using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Changes the colours of a whole graphic when it is drawn.</summary>
public sealed class Material(string name, SKColorFilter filter)
{
    /// <summary>The look of things that cannot be used.</summary>
    public static readonly Material Greyscale = new(
        "grayscale",
        SKColorFilter.CreateColorMatrix([.30f, .55f, .15f, 0f, 0f, .28f, .55f, .17f, 0f, 0f, .30f, .52f, .26f, 0f, 0f, 0f, 0f, 0f, 1f, 0f]));

    /// <summary>The outline of what is still to be seen.</summary>
    public static readonly Material Silhouette = new("silhouette", SKColorFilter.CreateBlendMode(new SKColor(0x2a, 0x25, 0x68), SKBlendMode.SrcIn));

    public string Name { get; } = name;

    internal SKColorFilter Filter { get; } = filter;

    public override string ToString() => Name;
}
