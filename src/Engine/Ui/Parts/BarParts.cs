/*
 * Paints the bar, the switch, the handle and the pill from back to front: dark ink first, then the
 * ground, then fill, lines or gloss on top. The order matters, since each stroke covers part of
 * the one before. All sizes follow from the width and height given to Paint, and each call makes
 * its own Brush and disposes it.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A progress bar, filled from the left.</summary>
public sealed record BarPart(Gradient Fill, float Value) : Part
{
    /// <summary>
    /// The ink reaches 4 beyond the rectangle, which stays below this value.
    /// </summary>
    public override float Bleed => 8f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, height / 2f, 4f, 0f);
        brush.Box(0f, 0f, width, height, height / 2f, Theme.Trough);
        brush.Box(4f, height * .55f, width - 8f, height * .38f, height, Color.White.WithAlpha(.08f));
        // An empty bar keeps its trough and gets no fill.
        if (Value <= 0f)
        {
            return;
        }

        // The first bit slides in from behind the left end, so that a nearly empty bar looks nearly empty.
        var inner = height - 6f;
        // The fill ends between 3 and width - 3; values above 1 count as full. A width of 206 at
        // .5 ends at 3 + 200 * .5 = 103.
        var end = 3f + ((width - 6f) * MathF.Min(Value, 1f));
        // The fill is at least as long as it is high, which keeps its ends round. With inner 24
        // and end 13 it starts at -11, and from end 27 on it starts at 3.
        var start = MathF.Min(3f, end - inner);
        using var trough = new SKRoundRect(SKRect.Create(3f, 3f, width - 6f, inner), inner / 2f);
        canvas.Save();
        // Cuts off what sticks out to the left of the trough; Restore lifts the clip again.
        canvas.ClipRoundRect(trough, antialias: true);
        brush.Box(start, 3f, end - start, inner, inner / 2f, Fill);
        // The gloss is .64 of the inner height shorter than the fill, which still leaves .36 of it
        // for the shortest fill.
        brush.Box(start + (inner * .32f), 3f + (inner * .1f), end - start - (inner * .64f), inner * .24f, inner, Color.White.WithAlpha(.6f));
        canvas.Restore();
    }
}

/// <summary>The ground of a switch: green when on.</summary>
public sealed record SwitchPart(bool IsOn) : Part
{
    private static readonly Gradient Off = new("#2f2b66, #4c4885");

    /// <summary>
    /// Ink goes 6 around and 2 further down, so 8 at the foot.
    /// </summary>
    public override float Bleed => 12f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, height / 2f, 6f, 2f);
        brush.Box(0f, 0f, width, height, height / 2f, IsOn ? Theme.Green.Face : Off);
        brush.InnerLine(0f, 0f, width, height, height / 2f, 1.5f, 3f, Color.White.WithAlpha(IsOn ? .4f : .2f));
    }
}

/// <summary>The white handle of switches and sliders.</summary>
public sealed record KnobPart : Part
{
    private static readonly Gradient Face = new("#ffffff, #ffffff .4, #c9c5e8");

    public override float Bleed => 10f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        // The ink sits 1 lower than the face, so its rim is 4 wide above and 6 below.
        brush.Disc(width / 2f, (height / 2f) + 1f, (width / 2f) + 5f, Theme.Ink);
        brush.Disc(width / 2f, height / 2f, width / 2f, Face);
    }
}

/// <summary>A small dark pill, as for levels.</summary>
public sealed record PillPart : Part
{
    public override float Bleed => 10f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, height / 2f, 5f, 1f);
        brush.Box(0f, 0f, width, height, height / 2f, Theme.Pill);
        brush.InnerLine(0f, 0f, width, height, height / 2f, 1f, 3f, Theme.PanelLine);
    }
}
