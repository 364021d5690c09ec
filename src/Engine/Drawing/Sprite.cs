using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// One picture of the library. There is one for each name, so it may serve as a key. Its own space is that of the
/// drawing: 100 units are one world unit, y points down, (0, 0) is the anchor.
/// </summary>
public sealed class Sprite
{
    private const float LongestSide = 4096f;

    private readonly Lazy<SKPicture> drawing;
    private readonly Lazy<SKPicture> withoutGlow;
    private readonly Lazy<Sprite>? withoutShadow;
    private readonly PictureFilter? filter;
    private readonly ConcurrentDictionary<PictureFilter, Sprite> variants = new();
    private readonly List<FittedPicture> fitted = [];
    private Raster? shared;
    private Raster? own;
    private Task<Raster>? coming;

    internal Sprite(string name, string svg, SKRect area, bool isMissing)
        : this(name, new Lazy<SKPicture>(() => Placeholder.ParseOrReplace(svg, name, area)), area, isMissing, filter: null)
    {
        withoutGlow = new Lazy<SKPicture>(
            () => SvgText.WithoutGlow(svg) is var dark && dark == svg ? drawing.Value : Placeholder.ParseOrReplace(dark, name, area));
        withoutShadow = new Lazy<Sprite>(
            () => SvgText.WithoutShadow(svg) is var bare && bare == svg ? this : new Sprite(name + ", without shadow", bare, area, isMissing));
    }

    private Sprite(string name, Lazy<SKPicture> drawing, SKRect area, bool isMissing, PictureFilter? filter)
    {
        Name = name;
        this.drawing = withoutGlow = drawing;
        this.filter = filter;
        Area = area;
        IsMissing = isMissing;
    }

    /// <summary>"Atlas@name".</summary>
    public string Name { get; }

    /// <summary>The whole canvas of the drawing, seen from its anchor.</summary>
    public SKRect Area { get; }

    /// <summary>The placeholder stands in for a picture that is not there or cannot be read.</summary>
    public bool IsMissing { get; }

    /// <summary>For things held up in the air: the same picture but for the shadow at its foot.</summary>
    public Sprite WithoutShadow => withoutShadow?.Value ?? this;

    /// <summary>Its pixels in the current atlas.</summary>
    internal Raster? Shared
    {
        get => shared;
        set
        {
            shared = value;
            if (value is not null && own is not null && own.Density <= value.Density)
            {
                own.Image.Dispose();
                own = null;
            }
        }
    }

    internal IEnumerable<Sprite> Variants => variants.Values;

    /// <summary>The same picture in other colours.</summary>
    public Sprite With(PictureFilter look) =>
        variants.GetOrAdd(
            look,
            static (key, self) => new Sprite($"{self.Name}, {key}", key.TakesGlow ? self.withoutGlow : self.drawing, self.Area, self.IsMissing, key),
            this);

    /// <summary>
    /// Starts to draw the pixels in the background. For large pictures that will be wanted in a moment, which would hold
    /// up that frame.
    /// </summary>
    /// <param name="scale">That of the canvas to come: pixels for each unit of the drawing.</param>
    public void Prepare(float scale)
    {
        lock (variants)
        {
            if (own is null && coming is null)
            {
                var density = Step(scale);
                coming = Task.Run(() => Rasterizer.DrawAlone(drawing.Value, Area, density, filter));
            }
        }
    }

    /// <summary>Draws with the anchor at the canvas's origin, in the canvas's current scale.</summary>
    public void Draw(SKCanvas canvas, SKPaint? paint = null) => Draw(canvas, Area, paint);

    /// <summary>Draws the whole picture canvas into the rectangle, y down.</summary>
    public void Draw(SKCanvas canvas, SKRect target, SKPaint? paint = null)
    {
        var matrix = canvas.TotalMatrix;
        Draw(canvas, target, MathF.Sqrt(MathF.Abs((matrix.ScaleX * matrix.ScaleY) - (matrix.SkewX * matrix.SkewY))), paint);
    }

    /// <summary>
    /// Covers an area from the canvas's origin at its full height. Where the picture is too narrow, mirror images of its
    /// ends follow on both sides.
    /// </summary>
    /// <param name="end">How much of the width may be repeated: what stands in the middle may be there only once.</param>
    public void Fill(SKCanvas canvas, float width, float height, float end = 1f)
    {
        var whole = height * Area.Width / Area.Height;
        var strip = whole * end;
        FillStrip(canvas, width / 2f, whole, height, isMirrored: false);
        for (var (i, from) = (0, whole / 2f); from < width / 2f; i++, from += strip)
        {
            var isMirrored = i % 2 == 0;
            var middle = isMirrored ? from + (whole / 2f) : from + strip - (whole / 2f);
            for (var side = -1; side <= 1; side += 2)
            {
                canvas.Save();
                canvas.ClipRect(SKRect.Create((width / 2f) + (side > 0 ? from : -from - strip), 0f, strip, height));
                FillStrip(canvas, (width / 2f) + (side * middle), whole, height, isMirrored);
                canvas.Restore();
            }
        }
    }

    /// <summary>
    /// Draws it upright and on whole pixels, which costs a processor a tenth of the usual way. That suits what stands still, and
    /// moves only with the view.
    /// </summary>
    /// <param name="place">From the picture's own units to the world.</param>
    /// <param name="toPixels">From the world to the canvas's pixels.</param>
    /// <param name="frame">Grows from picture to picture.</param>
    public void DrawFitted(SKCanvas canvas, in Matrix3x2 place, in Matrix3x2 toPixels, SKPaint paint, long frame)
    {
        var matrix = place * toPixels;
        if (FittedPicture.AreUseful && FittedPicture.Find(fitted, this, new Vector2(matrix.M11, matrix.M22), frame) is { } picture)
        {
            // View and place are rounded each by itself, so that all that stands still moves as one.
            var x = MathF.Round(toPixels.M31) + MathF.Round(place.M31 * toPixels.M11);
            var y = MathF.Round(toPixels.M32) + MathF.Round(place.M32 * toPixels.M22);
            picture.Draw(canvas, x, y, paint);
            return;
        }

        canvas.SetMatrix(matrix.ToSkia());
        Draw(canvas, Area, matrix.Scale(), paint);
    }

    internal void Draw(SKCanvas canvas, SKRect target, float scale, SKPaint? paint)
    {
        var density = scale * MathF.Max(target.Width / Area.Width, target.Height / Area.Height);
        if (!(density > 0f) || !float.IsFinite(density))
        {
            return;
        }

        if (shared is not null && density <= shared.Density * Stretch)
        {
            shared.Draw(canvas, Area, target, paint);
            return;
        }

        // Pieces of the interface that show the same thing at different sizes are painted at the same time.
        lock (variants)
        {
            FindOwn(density).Draw(canvas, Area, target, paint);
        }
    }

    internal void ForgetPixels()
    {
        FittedPicture.Forget(fitted);
        lock (variants)
        {
            own?.Image.Dispose();
            own = null;
        }

        foreach (var variant in variants.Values)
        {
            variant.ForgetPixels();
        }

        if (withoutShadow is { IsValueCreated: true } && withoutShadow.Value != this)
        {
            withoutShadow.Value.ForgetPixels();
        }
    }

    internal (SKBitmap Pixels, SKRect Area) DrawPixels(float density) => Rasterizer.Draw(drawing.Value, Area, density, filter);

    public override string ToString() => Name;

    /// <summary>A little larger than asked for, so that no edge shines through.</summary>
    private void FillStrip(SKCanvas canvas, float middle, float width, float height, bool isMirrored)
    {
        canvas.Save();
        canvas.Translate(middle, 0f);
        canvas.Scale(isMirrored ? -1f : 1f, 1f);
        Draw(canvas, SKRect.Inflate(SKRect.Create(-width / 2f, 0f, width, height), 4f, 4f));
        canvas.Restore();
    }

    private Raster FindOwn(float density)
    {
        if (coming is not null)
        {
            own = coming.GetAwaiter().GetResult();
            coming = null;
        }

        if (own is null || (density > own.Density * Stretch && own.Density < Largest))
        {
            own?.Image.Dispose();
            own = Rasterizer.DrawAlone(drawing.Value, Area, Step(density), filter);
        }

        return own;
    }

    /// <summary>While a window grows, the old pixels do until all are drawn anew.</summary>
    private static float Stretch => AtlasKeeper.IsWaiting ? 4f : Raster.Stretch;

    private float Largest => LongestSide / MathF.Max(Area.Width, Area.Height);

    /// <summary>In steps, so that a growing picture is not drawn anew for each frame.</summary>
    private float Step(float density) =>
        MathF.Min(MathF.Pow(1.25f, MathF.Ceiling(MathF.Log(density / Raster.Stretch, 1.25f))), Largest);
}
