/*
 * Paints a speech bubble from a disc as wide as the rectangle and a triangle that hangs from its
 * foot. Both get their ink first and their white afterwards, so no dark line remains where they
 * meet. A ring for the progress comes last.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A white disc with a pointer, for what an object in the world has to say. The rectangle holds the disc.</summary>
public sealed record BubblePart(Color Inner, float Progress = -1f) : Part
{
    public static readonly Color Collect = Color.FromHex("#ffe9b0");
    public static readonly Color Ready = Color.FromHex("#c9f58f");
    public static readonly Color Missing = Color.FromHex("#c9c5e8");
    public static readonly Color AtWork = Color.FromHex("#d5f5fb");

    private static readonly Color Ring = Color.FromHex("#1f86b8");

    /// <summary>
    /// The pointer ends 28 below the rectangle, and its ink adds half of the line width of 10.
    /// </summary>
    public override float Bleed => 48f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var radius = width / 2f;
        using var brush = new Brush(canvas);
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(radius - 26f, height - 10f), new(radius, height + 28f), new(radius + 26f, height - 10f)], true);
        using var pointer = builder.Detach();
        brush.Line(pointer, 10f, Theme.Ink);
        brush.Disc(radius, radius, radius + 5f, Theme.Ink);
        brush.Fill(pointer, Color.White);
        brush.Disc(radius, radius, radius, Color.White);
        brush.Disc(radius, radius, .8f * radius, Inner);
        // The default of -1 means no ring.
        if (Progress < 0f)
        {
            return;
        }

        using var arcBuilder = new SKPathBuilder();
        // The arc runs clockwise from the top at .9 of the radius. Its line, .2 wide, fills just
        // the band between the inner disc at .8 and the edge. A Progress of .25 sweeps about 90
        // degrees, and a full one stops slightly short of a closed circle.
        arcBuilder.AddArc(SKRect.Create(.1f * radius, .1f * radius, 1.8f * radius, 1.8f * radius), -90f, 359.9f * Math.Clamp(Progress, 0f, 1f));
        using var arc = arcBuilder.Detach();
        brush.Line(arc, .2f * radius, Ring);
    }
}
