/*
 * Keeps the value as it was set beside a part that holds what is drawn, and hands that part out as
 * the content. The setters swap the part for a changed copy only when the shown fraction or the
 * fill differs.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Something that shows a fraction from 0 to 1.</summary>
public interface IFraction
{
    float Value { get; set; }
}

/// <summary>A progress bar. Values outside 0 to 1 show as the nearer end.</summary>
public sealed class Bar(Gradient fill, float value = 0f) : Graphic, IFraction
{
    private BarPart part = new(fill, value);
    private float value = value;

    public float Value
    {
        get => value;
        set
        {
            this.value = value;
            // A value of 1.3 shows as 1 but still reads back as 1.3; NaN shows as 0.
            var shown = float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, 1f);
            if (part.Value != shown)
            {
                part = part with { Value = shown };
            }
        }
    }

    public Gradient Fill
    {
        get => part.Fill;
        set
        {
            if (part.Fill != value)
            {
                part = part with { Fill = value };
            }
        }
    }

    protected internal override float Bleed => part.Bleed;

    protected override object Content => part;

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) => part.Paint(canvas, width, height);

    protected internal override Action RememberState()
    {
        // Takes the value as set, so one outside 0 to 1 comes back unclamped.
        var (restore, remembered) = (base.RememberState(), (Value, Fill));
        return () =>
        {
            restore?.Invoke();
            (Value, Fill) = remembered;
        };
    }
}
