using System.Collections.Concurrent;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// One picture of the library. There is one for each name, so it may serve as a key. Its own space is that of the
/// drawing: 100 units are one world unit, y points down, (0, 0) is the anchor.
/// </summary>
public sealed class Sprite
{
    private readonly string svg;
    private readonly ConcurrentDictionary<PictureFilter, Sprite> variants = new();
    private SKPicture? picture;
    private PictureFilter? filter;

    internal Sprite(string name, string svg, SKRect area, bool isMissing)
    {
        Name = name;
        this.svg = svg;
        Area = area;
        IsMissing = isMissing;
    }

    /// <summary>"Atlas@name".</summary>
    public string Name { get; }

    /// <summary>The whole canvas of the drawing, seen from its anchor.</summary>
    public SKRect Area { get; }

    /// <summary>The placeholder stands in for a picture that is not there or cannot be read.</summary>
    public bool IsMissing { get; }

    /// <summary>The same picture in other colours.</summary>
    public Sprite With(PictureFilter filter) =>
        variants.GetOrAdd(filter, static (look, self) => new Sprite($"{self.Name}, {look}", self.svg, self.Area, self.IsMissing) { filter = look }, this);

    /// <summary>Draws with the anchor at the canvas's origin, in the canvas's current scale.</summary>
    public void Draw(SKCanvas canvas, SKPaint? paint = null) => Draw(canvas, Area, paint);

    /// <summary>Draws the whole picture canvas into the rectangle, y down.</summary>
    public void Draw(SKCanvas canvas, SKRect target, SKPaint? paint = null) => Draw(canvas, target, 1f, paint);

    internal void Draw(SKCanvas canvas, SKRect target, float scale, SKPaint? paint)
    {
        picture ??= SvgText.Parse(svg);
        var save = canvas.Save();
        canvas.Translate(target.Left, target.Top);
        canvas.Scale(target.Width / Area.Width, target.Height / Area.Height);
        if (filter is null)
        {
            canvas.DrawPicture(picture, paint);
        }
        else
        {
            using var recolor = paint?.Clone() ?? new SKPaint();
            recolor.ColorFilter = filter.Colors;
            canvas.DrawPicture(picture, recolor);
        }

        canvas.RestoreToCount(save);
    }

    public override string ToString() => Name;
}
