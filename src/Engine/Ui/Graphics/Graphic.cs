using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Something drawn in its node's rectangle. While content and size stand still it is painted once, into a stored
/// picture; while they change it is painted straight to the screen.
/// </summary>
public abstract class Graphic : SceneComponent, IFadable
{
    private readonly SKPaint paint = new();
    private Raster? raster;
    private RasterKey wanted;
    private Vector2 lastPlace = new(float.NaN);
    private long lastChange = long.MinValue / 2;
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

    protected RectNode Rect => (RectNode)Node;

    /// <summary>Whether a pointer at this point of the world hits it.</summary>
    public virtual bool IsHitBy(Vector2 worldPoint) => Rect.Contains(worldPoint, HitMargin);

    /// <summary>Paints with y down and (0, 0) at the upper left of the rectangle.</summary>
    protected internal abstract void PaintContent(SKCanvas canvas, float width, float height);

    internal void Draw(DrawPass pass, in Matrix3x2 toDevice, float alpha)
    {
        alpha *= color.A * Alpha;
        if (alpha < 1f / 512f || Content is not { } content)
        {
            return;
        }

        var size = Rect.Size;
        var canvas = pass.Canvas;
        canvas.SetMatrix(toDevice.ToSkia());
        if (size.X < 0f || size.Y < 0f || canvas.QuickReject(new SKRect(-Bleed, -Bleed, size.X + Bleed, size.Y + Bleed)))
        {
            return;
        }

        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(255f * Math.Clamp(alpha, 0f, 1f)));
        if (Find(pass, content, size, toDevice.Scale()) is { } picture)
        {
            DrawPicture(pass, picture, toDevice);
        }
        else if (paint.Color.Alpha == 255 && paint.ColorFilter is null)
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

    protected override void OnDestroy() => paint.Dispose();

    /// <summary>The stored picture, or none while the content changes from frame to frame.</summary>
    private Raster? Find(DrawPass pass, object content, Vector2 size, float scale)
    {
        var frame = pass.Cache.Frame;
        var isSameThing = wanted.Width == size.X && wanted.Height == size.Y && content.Equals(wanted.Content);
        if (isSameThing && raster is { IsDropped: false })
        {
            // A scale that changes from frame to frame makes do with the old pixels; one that stays gets its own.
            var isSharp = MathF.Abs(raster.Scale - scale) < scale * .002f || (raster.Scale > scale && raster.Scale < scale * 1.4f);
            var isStill = wanted.Scale == scale;
            wanted = wanted with { Scale = scale };
            if (isSharp || !isStill)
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
                raster = null;
                return null;
            }
        }

        // What opens small and grows is painted at once for the size that it will have.
        var key = wanted with { Scale = Math.Clamp(MathF.Max(scale, raster is null ? pass.NominalScale : 0f), .05f, 8f) };
        if (pass.IsTooLarge(key))
        {
            raster = null;
            return null;
        }

        raster = pass.Cache.Get(key, this);
        raster.LastUsed = frame;
        return raster;
    }

    private void DrawPicture(DrawPass pass, Raster picture, in Matrix3x2 toDevice)
    {
        var place = new Vector2(toDevice.M31, toDevice.M32);
        var isExact = toDevice.M12 == 0f && toDevice.M21 == 0f && MathF.Abs(toDevice.M11 - picture.Scale) < .002f && MathF.Abs(toDevice.M22 - picture.Scale) < .002f;
        if (isExact && (place == lastPlace || float.IsNaN(lastPlace.X)))
        {
            // At rest every pixel of the picture is one of the screen.
            pass.Canvas.ResetMatrix();
            pass.Canvas.DrawImage(picture.Image, MathF.Round(place.X) - picture.Margin, MathF.Round(place.Y) - picture.Margin, SKSamplingOptions.Default, paint);
        }
        else
        {
            var fromPixels = new Matrix3x2(1f / picture.Scale, 0f, 0f, 1f / picture.Scale, -picture.Margin / picture.Scale, -picture.Margin / picture.Scale);
            pass.Canvas.SetMatrix((fromPixels * toDevice).ToSkia());
            pass.Canvas.DrawImage(picture.Image, 0f, 0f, DrawPass.Smooth, paint);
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
