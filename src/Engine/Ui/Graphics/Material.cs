using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Changes the colours of a whole graphic when it is drawn.</summary>
public sealed class Material(string name, SKColorFilter filter)
{
    /// <summary>The outline of what is still to be seen.</summary>
    public static readonly Material Silhouette = new("silhouette", SKColorFilter.CreateBlendMode(new SKColor(0x2a, 0x25, 0x68), SKBlendMode.SrcIn));

    public string Name { get; } = name;

    internal SKColorFilter Filter { get; } = filter;

    public override string ToString() => Name;
}
