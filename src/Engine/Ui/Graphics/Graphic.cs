using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Something drawn in its node's rectangle. While content and size stand still it is painted once, into a stored
/// picture; while they change it is painted straight to the screen.
/// </summary>
public abstract class Graphic : SceneComponent
{
    /// <summary>In pixels; beyond it the memory is worth more than the time.</summary>
    private const float LargestPicture = 24e6f;
    private const int FramesToRest = 30;
    private const float SmallestScale = .05f;

    // Never disposed: a tween may still colour what was destroyed, and a disposed paint would crash the program.
    private readonly SKPaint paint = new();
    private Raster? raster;
    private RasterKey wanted;
    private Vector2 lastPlace = new(float.NaN);
    private long lastChange = long.MinValue / 2;
    private long scaleSince;
    private Color color = Color.White;
    private Material? material;

    /// <summary>Pointers hit it. What is not a target lets them through to what lies below.</summary>
    public bool IsHitTarget { get; set; }

    /// <summary>How far beyond the rectangle pointers hit it; fingers need 110 units.</summary>
    public float HitMargin { get; set; }

    public float Alpha
    {
        get;
        set => field = float.IsNaN(value) ? 1f : Math.Clamp(value, 0f, 1f);
    } = 1f;

    /// <summary>Multiplied with everything that is drawn.</summary>
    public virtual Color Color
    {
        get => color;
        set
        {
            if (color != value)
            {
                color = value;
                UpdateFilter();
            }
        }
    }

    public Material? Material
    {
        get => material;
        set
        {
            if (material != value)
            {
                material = value;
                UpdateFilter();
            }
        }
    }

    protected internal virtual float Bleed => 0f;

    /// <summary>Stands for all that is painted besides the size: equal contents look alike. Null paints nothing.</summary>
    protected abstract object? Content { get; }

    /// <summary>Off for what is painted faster than its picture is copied.</summary>
    protected virtual bool IsStored => true;

    protected RectNode Rect => (RectNode)Node;

    /// <summary>Whether a pointer at this point of the world hits it.</summary>
    public virtual bool IsHitBy(Vector2 worldPoint) => Rect.Contains(worldPoint, HitMargin);

    /// <summary>Paints with y down and (0, 0) at the upper left of the rectangle.</summary>
    protected internal abstract void PaintContent(SKCanvas canvas, float width, float height);

    /// <summary>All that it may paint, y down from the upper left corner of the rectangle.</summary>
    internal Box Area
    {
        get
        {
            var bleed = new Vector2(Bleed);
            return new Box(-bleed, Rect.Size + bleed);
        }
    }

    internal bool IsToBeSeen(float alphaAbove) =>
        alphaAbove * color.A * Alpha >= 1f / 512f && Content is not null && Rect.Width >= 0f && Rect.Height >= 0f;

    /// <summary>Decides between a stored picture and painting anew. Comes before each <see cref="Draw"/>.</summary>
    internal void Prepare(DrawPass pass, in Matrix3x2 toDevice) =>
        raster = IsStored ? Find(pass, Content!, Rect.Size, toDevice.Scale()) : null;

    internal void Draw(SKCanvas canvas, in Matrix3x2 toDevice, float alphaAbove)
    {
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(255f * Math.Clamp(alphaAbove * color.A * Alpha, 0f, 1f)));
        if (raster?.Image is { } picture)
        {
            DrawPicture(canvas, raster, picture, toDevice);
            return;
        }

        var size = Rect.Size;
        canvas.SetMatrix(toDevice.ToSkia());
        if (paint.Color.Alpha == 255 && paint.ColorFilter is null)
        {
            PaintContent(canvas, size.X, size.Y);
        }
        else
        {
            canvas.SaveLayer(new SKRect(-Bleed, -Bleed, size.X + Bleed, size.Y + Bleed), paint);
            PaintContent(canvas, size.X, size.Y);
            canvas.Restore();
        }
    }

    protected internal override Action? RememberState()
    {
        var remembered = (Color, Alpha, Material, IsHitTarget);
        return () => (Color, Alpha, Material, IsHitTarget) = remembered;
    }

    /// <summary>The stored picture, or none while the content changes from frame to frame.</summary>
    private Raster? Find(DrawPass pass, object content, Vector2 size, float scale)
    {
        var frame = pass.Cache.Frame;
        var isSameThing = wanted.Width == size.X && wanted.Height == size.Y && content.Equals(wanted.Content);
        if (isSameThing && raster is { IsDropped: false })
        {
            // A scale that changes from frame to frame makes do with the old pixels. One that stays gets its own: at once
            // where they would be coarse, and soon in any case, as exact ones are copied many times faster.
            scaleSince = wanted.Scale == scale ? scaleSince : frame;
            wanted = wanted with { Scale = scale };
            var isExact = MathF.Abs(raster.Scale - scale) < scale * .002f;
            var isSharp = raster.Scale > scale && raster.Scale < scale * 1.4f;

            // What waits to grow out of nothing keeps the pixels that it will need.
            var isTiny = scale < SmallestScale;
            if (isTiny || isExact || frame - scaleSince < (isSharp ? FramesToRest : 1))
            {
                raster.LastUsed = frame;
                return raster;
            }
        }
        else if (!isSameThing)
        {
            var isMoving = frame - lastChange <= 2;
            lastChange = frame;
            wanted = new RasterKey(content, size.X, size.Y, scale);
            if (isMoving)
            {
                return null;
            }
        }

        // What opens small and grows is painted at once for the size that it will have.
        var key = wanted with { Scale = Math.Clamp(MathF.Max(scale, raster is null || !isSameThing ? pass.NominalScale : 0f), SmallestScale, 8f) };
        if (key.Width * key.Height * key.Scale * key.Scale > LargestPicture)
        {
            return null;
        }

        var found = pass.Cache.Get(key, this);
        found.LastUsed = frame;
        return found;
    }

    private void DrawPicture(SKCanvas canvas, Raster stored, SKImage picture, in Matrix3x2 toDevice)
    {
        var place = new Vector2(toDevice.M31, toDevice.M32);
        var isExact = toDevice.M12 == 0f && toDevice.M21 == 0f && MathF.Abs(toDevice.M11 - stored.Scale) < .002f && MathF.Abs(toDevice.M22 - stored.Scale) < .002f;
        if (isExact && (place == lastPlace || float.IsNaN(lastPlace.X)))
        {
            // At rest every pixel of the picture is one of the screen.
            canvas.ResetMatrix();
            canvas.DrawImage(picture, MathF.Round(place.X) - stored.Margin, MathF.Round(place.Y) - stored.Margin, SKSamplingOptions.Default, paint);
        }
        else
        {
            var fromPixels = new Matrix3x2(
                1f / stored.Scale, 0f, 0f, 1f / stored.Scale, -stored.Margin / stored.Scale, -stored.Margin / stored.Scale);
            canvas.SetMatrix((fromPixels * toDevice).ToSkia());
            canvas.DrawImage(picture, 0f, 0f, DrawPass.Smooth, paint);
        }

        lastPlace = place;
    }

    private void UpdateFilter()
    {
        var opaque = color.WithAlpha(1f);
        var tint = opaque == Color.White ? null : SKColorFilter.CreateBlendMode(new SKColor(opaque.ToArgb()), SKBlendMode.Modulate);
        paint.ColorFilter = (tint, material) switch
        {
            (null, _) => material?.Filter,
            (_, null) => tint,
            _ => SKColorFilter.CreateCompose(tint, material.Filter),
        };
    }
}
