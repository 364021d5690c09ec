using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A text with tags. It is set again only when text, style or width change.</summary>
public sealed class Label : Graphic, ILayoutSource
{
    private string text = "";
    private TextStyle style = Theme.Type.Body;
    private Vector2 alignment = Corner.Center;
    private bool wraps = true;
    private bool shrinksToFit;
    private TextLayout? layout;
    private Vector2 layoutRoom;

    public Label()
    {
    }

    public Label(string text, TextStyle style, Vector2? alignment = null)
    {
        (this.text, this.style) = (text, style);
        this.alignment = alignment ?? Corner.Center;
    }

    public string Text
    {
        get => text;
        set => Set(ref text, value ?? "");
    }

    public TextStyle Style
    {
        get => style;
        set => Set(ref style, value);
    }

    /// <summary>The colour of the letters where tags say nothing else; the outline keeps its own.</summary>
    public override Color Color
    {
        get => style.Color;
        set => Style = style with { Color = value, LowerColor = null };
    }

    public float FontSize
    {
        get => style.Size;
        set => Style = style with { Size = value };
    }

    /// <summary>Where the text stands in its rectangle, such as <see cref="Corner.Left"/>.</summary>
    public Vector2 Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    /// <summary>Long lines go on in the next one.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Set(ref wraps, value);
    }

    /// <summary>A text too large for its rectangle is set smaller.</summary>
    public bool ShrinksToFit
    {
        get => shrinksToFit;
        set => Set(ref shrinksToFit, value);
    }

    /// <summary>Off for texts whose lines follow on each other, such as a log.</summary>
    public bool BalancesLines { get; init; } = true;

    public float PreferredWidth => Set(style, float.MaxValue).Width;

    public int LineCount => Layout().LineCount;

    protected internal override float Bleed
    {
        get
        {
            var set = Layout();
            var overflow = MathF.Max(0f, MathF.Max(set.Width - Rect.Width, set.Height - Rect.Height));
            return overflow + style.Reach(style.Size) + (.35f * style.Size);
        }
    }

    protected override object? Content => text.Length == 0 ? null : Layout();

    public float PreferredHeightFor(float width) => Layout(width).Height;

    /// <summary>The link at a point of the world.</summary>
    public string? FindLink(Vector2 worldPoint)
    {
        if (!Matrix3x2.Invert(Rect.WorldMatrix, out var inverse))
        {
            return null;
        }

        var size = Rect.Size;
        var point = Vector2.Transform(worldPoint, inverse) + (Rect.Pivot * size);
        return Layout().FindLink(new Vector2(point.X, size.Y - point.Y), size.X, size.Y);
    }

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) => Layout().Paint(canvas, width, height);

    protected internal override Action RememberState()
    {
        var (restore, remembered) = (base.RememberState(), (Text, Style, Alignment));
        return () =>
        {
            restore?.Invoke();
            (Text, Style, Alignment) = remembered;
        };
    }

    private TextLayout Layout() => Layout(Rect.Width);

    private TextLayout Layout(float width)
    {
        var room = new Vector2(wraps || shrinksToFit ? width : 0f, wraps && shrinksToFit ? Rect.Height : 0f);
        if (layout is null || layoutRoom != room)
        {
            layoutRoom = room;
            layout = Set(style, wraps ? width : float.MaxValue);
            if (shrinksToFit)
            {
                Shrink(width, Rect.Height);
            }
            else if (wraps && BalancesLines && layout.LineCount is 2 or 3)
            {
                Balance(width);
            }
        }

        return layout;
    }

    private TextLayout Set(TextStyle with, float maxWidth) => new(text, with, alignment, maxWidth);

    /// <summary>Makes the lines of a short text about equally long, so that no last word stands alone.</summary>
    private void Balance(float width)
    {
        var (narrow, wide) = (width / 2f, width);
        while (wide - narrow > width / 16f)
        {
            var middle = (narrow + wide) / 2f;
            var tried = Set(style, middle);
            if (tried.LineCount == layout!.LineCount && !tried.HasBrokenWord)
            {
                (layout, wide) = (tried, middle);
            }
            else
            {
                narrow = middle;
            }
        }
    }

    private void Shrink(float width, float height)
    {
        var size = style.Size;
        while (size > 12f && (layout!.Width > width || (wraps && layout.Height > height)))
        {
            size *= wraps ? .94f : MathF.Min(width / layout.Width, .99f);
            layout = Set(style with { Size = size }, wraps ? width : float.MaxValue);
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        layout = null;
        (Node as RectNode)?.InvalidateLayout();
    }
}
