using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

public enum BlendMode
{
    Normal,

    /// <summary>Adds light: sparks and flashes.</summary>
    Add,
}

/// <summary>Shows a picture at its node, 100 units of the picture being one of the world.</summary>
public sealed class SpriteRenderer(Sprite? sprite = null) : SceneComponent, IDrawable, IFadable
{
    internal const float UnitsPerWorldUnit = 100f;

    // Never disposed: a tween may still colour what was destroyed, and a disposed paint would crash the program.
    private readonly SKPaint paint = new();
    private Sprite? sprite = sprite;
    private Sprite? shown = sprite;
    private Color color = Color.White;
    private PictureFilter? filter;
    private BlendMode blend;
    private (Matrix3x2 Place, float Zoom) last;

    public SpriteRenderer(string picture)
        : this(Pictures.Get(picture))
    {
    }

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite != value)
            {
                sprite = value;
                UpdateShown();
            }
        }
    }

    /// <summary>Multiplied with the picture.</summary>
    public Color Color
    {
        get => color;
        set
        {
            if (color != value)
            {
                color = value;
                UpdateShown();
            }
        }
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color.WithAlpha(value);
    }

    /// <summary>Takes the place of the colour's tint.</summary>
    public PictureFilter? Filter
    {
        get => filter;
        set
        {
            if (filter != value)
            {
                filter = value;
                UpdateShown();
            }
        }
    }

    public BlendMode Blend
    {
        get => blend;
        set
        {
            blend = value;
            paint.BlendMode = value switch
            {
                BlendMode.Add => SKBlendMode.Plus,
                _ => SKBlendMode.SrcOver,
            };
        }
    }

    /// <summary>Off while the thing is held up in the air.</summary>
    public bool HasShadow
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                UpdateShown();
            }
        }
    } = true;

    /// <summary>Moves the picture, but not its node.</summary>
    public PictureMotion? Motion { get; set; }

    /// <summary>Halts the motion.</summary>
    public bool IsStill { get; set; }

    public DrawLayer Layer { get; set; } = DrawLayer.Object;

    public int Order { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>
    /// Size in world units about the node's place, in which the picture is stretched or repeated; none for its own size
    /// and anchor.
    /// </summary>
    public Vector2? Size { get; set; }

    /// <summary>Repeats the picture in <see cref="Size"/> in place of stretching it.</summary>
    public bool IsTiled { get; set; }

    /// <summary>What it covers, seen from its node.</summary>
    public Box LocalBox
    {
        get
        {
            if (Size is { } size)
            {
                return new Box(size / -2f, size / 2f);
            }

            var area = (sprite?.Area ?? SKRect.Empty) is var own && FlipX ? new SKRect(-own.Right, own.Top, -own.Left, own.Bottom) : own;
            return FlipY
                ? new Box(new Vector2(area.Left, area.Top) / UnitsPerWorldUnit, new Vector2(area.Right, area.Bottom) / UnitsPerWorldUnit)
                : new Box(new Vector2(area.Left, -area.Bottom) / UnitsPerWorldUnit, new Vector2(area.Right, -area.Top) / UnitsPerWorldUnit);
        }
    }

    public Box WorldBox => LocalBox.Transform(Node.WorldMatrix);

    /// <summary>Somebody else draws it at the right time.</summary>
    internal bool IsDrawnElsewhere { get; set; }

    public bool IsIn(in Box view) => !IsDrawnElsewhere && shown is not null && color.A > 1f / 512f && WorldBox.Touches(view);

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        var unit = 1f / UnitsPerWorldUnit;
        var matrix = new Matrix3x2(FlipX ? -unit : unit, 0f, 0f, FlipY ? unit : -unit, 0f, 0f);
        var alpha = color.A;
        if (Motion is not null && !IsStill)
        {
            var (time, place) = ((float)(Stage.Clock.Time % 3600.0), Node.WorldMatrix.Translation);
            matrix *= Motion.ShapeAt(time, place);
            alpha *= Motion.AlphaAt(time, place);
        }

        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(255f * Math.Clamp(alpha, 0f, 1f)));
        matrix *= Node.WorldMatrix;
        var isStill = last == (matrix, toPixels.M11);
        last = (matrix, toPixels.M11);
        if (isStill && Size is null && matrix is { M12: 0f, M21: 0f })
        {
            shown!.DrawFitted(canvas, matrix, toPixels, paint, Stage.Clock.Frame);
            return;
        }

        matrix *= toPixels;
        canvas.SetMatrix(matrix.ToSkia());
        if (Size is not { } size)
        {
            shown!.Draw(canvas, shown.Area, matrix.Scale(), paint);
            return;
        }

        size *= UnitsPerWorldUnit;
        var target = SKRect.Create(size.X / -2f, size.Y / -2f, size.X, size.Y);
        if (IsTiled)
        {
            DrawTiles(canvas, target, matrix.Scale());
        }
        else
        {
            shown!.Draw(canvas, target, matrix.Scale(), paint);
        }
    }

    protected internal override Action RememberState()
    {
        var (remembered, look, placing) = ((sprite, color), (filter, blend, Layer, Order, Motion), (FlipX, FlipY, Size, IsTiled));
        return () =>
        {
            (Sprite, Color) = remembered;
            (Filter, Blend, Layer, Order, Motion) = look;
            (FlipX, FlipY, Size, IsTiled) = placing;
            (HasShadow, IsStill) = (true, false);
        };
    }

    private void DrawTiles(SKCanvas canvas, SKRect target, float scale)
    {
        var area = shown!.Area;
        var save = canvas.Save();
        canvas.ClipRect(target);
        var seen = canvas.LocalClipBounds;

        // Neighbours share a pixel, or what lies behind would shine through their soft edges.
        var overlap = .7f / scale;
        for (var y = First(target.Top, seen.Top, area.Height); y < seen.Bottom; y += area.Height)
        {
            for (var x = First(target.Left, seen.Left, area.Width); x < seen.Right; x += area.Width)
            {
                shown.Draw(canvas, SKRect.Create(x - overlap, y - overlap, area.Width + (2f * overlap), area.Height + (2f * overlap)), scale, paint);
            }
        }

        canvas.RestoreToCount(save);
    }

    /// <summary>Where the first tile begins of which anything is seen.</summary>
    private static float First(float start, float seen, float length) => start + (length * MathF.Max(MathF.Floor((seen - start) / length), 0f));

    private void UpdateShown()
    {
        var bare = HasShadow ? sprite : sprite?.WithoutShadow;
        shown = (filter ?? PictureFilter.Tint(color)) is { } look ? bare?.With(look) : bare;
    }
}
