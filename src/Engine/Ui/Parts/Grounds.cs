/*
 * Paints the grounds that other things stand on, from a plain box to the popup frame with its
 * shadow. Each Paint works from back to front with a Brush of its own: light or shadow, ink, a
 * foot set lower, the face, and the line at the edge last. Changing that order would hide the
 * lower layers or cover the lines. What is drawn outside the rectangle has to stay within Bleed
 * where a part sets one.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>One colour.</summary>
public sealed record PlainPart(Color Color, float Radius = 0f) : Part
{
    /// <summary>
    /// The box fills the rectangle exactly, so nothing reaches outside.
    /// </summary>
    public override float Bleed => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Box(0f, 0f, width, height, Radius, Color);
    }
}

/// <summary>One colour with a thin line around it.</summary>
public sealed record LinedPart(Color Color, Color Line, float Radius) : Part
{
    /// <summary>
    /// The line has inset 0 and so lies wholly inside the edge, which is why 0 holds here too.
    /// </summary>
    public override float Bleed => 0f;

    public override float EndWidth(float height) => Radius;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Box(0f, 0f, width, height, Radius, Color);
        brush.InnerLine(0f, 0f, width, height, Radius, 0f, 3f, Line);
    }
}

/// <summary>The dark ground of the HUD's pieces; a pill where its radius is half its height. It is lit when something waits to be taken.</summary>
public sealed record PanelPart(float Radius = Theme.Radius.Panel, bool IsLit = false) : Part
{
    /// <summary>
    /// How far the glow of a lit panel reaches beyond each side.
    /// </summary>
    private const float Light = 12f;

    public override float EndWidth(float height) => Radius;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        if (IsLit)
        {
            // Drawn before the ink, so that only the part outside it remains as a halo. A width of
            // 100 becomes 124, starting at -12, and the radius grows along to keep the corners
            // parallel.
            brush.Box(-Light, -Light, width + (2f * Light), height + (2f * Light), Radius + Light, Theme.Number.WithAlpha(.25f));
        }

        // The ink reaches 5 to the sides and 5 + 4 = 9 below.
        brush.Ink(0f, 0f, width, height, Radius, 5f, 4f);
        brush.Box(0f, 0f, width, height, Radius, Theme.Panel);
        if (IsLit)
        {
            // The lit line covers 1 to 6 from the edge and the plain one 3 to 6, so both end at
            // the same depth and the space inside does not change.
            brush.InnerLine(0f, 0f, width, height, Radius, 1f, 5f, Theme.Number);
        }
        else
        {
            brush.InnerLine(0f, 0f, width, height, Radius, 3f, 3f, Theme.PanelLine);
        }
    }
}

/// <summary>A sunk area that holds pictures or other parts.</summary>
public sealed record WellPart(float Radius = 28f) : Part
{
    /// <summary>
    /// The light below ends at 1 + height + 2, which is 3 outside the rectangle.
    /// </summary>
    public override float Bleed => 4f;

    public override float EndWidth(float height) => Radius;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        // The well covers most of this box, which leaves a light edge 3 high at the foot and makes
        // the area look sunk.
        brush.Box(0f, 1f, width, height + 2f, Radius, Theme.WellLight);
        brush.Box(0f, 0f, width, height, Radius, Theme.Well);
        brush.InnerLine(0f, 0f, width, height, Radius, 0f, 4f, Theme.WellEdge);
    }
}

/// <summary>One line of a list; an offer has a golden line.</summary>
public sealed record RowPart(bool IsOffer = false) : Part
{
    public override float EndWidth(float height) => Theme.Radius.Panel;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, Theme.Radius.Panel, 5f, 4f);
        // The same box 4 lower; the row on top leaves a strip of 4 visible as its foot. The ink
        // ends 9 below, so a dark edge of 5 remains under it.
        brush.Box(0f, 4f, width, height, Theme.Radius.Panel, Theme.RowFoot);
        brush.Box(0f, 0f, width, height, Theme.Radius.Panel, Theme.Row);
        // Both lines begin 2 inside the edge, and the golden one grows inwards to 7 instead of 5.
        brush.InnerLine(0f, 0f, width, height, Theme.Radius.Panel, 2f, IsOffer ? 5f : 3f, IsOffer ? Theme.Number : Color.White.WithAlpha(.28f));
    }
}

/// <summary>A thing on offer; dark while it cannot be had.</summary>
public sealed record CardPart(bool IsDark = false) : Part
{
    /// <summary>
    /// Ends fully transparent, so that the glow shows no rim.
    /// </summary>
    private static readonly Gradient Light = new("#ffffffb0, #ffffff60 .45, #ffffff00");

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, Theme.Radius.Card, 6f, 6f);
        // The foot reaches 6 below the face and the ink 12, which leaves 6 of ink around the foot.
        brush.Box(0f, 6f, width, height, Theme.Radius.Card, IsDark ? Theme.RowFoot : Theme.CardFoot);
        brush.Box(0f, 0f, width, height, Theme.Radius.Card, IsDark ? Theme.DarkCard : Theme.Card);
        if (!IsDark)
        {
            // Both radii come from the width, so the glow stays round on tall cards: a width of
            // 200 gives 92.
            brush.Glow(width / 2f, height * .48f, width * .46f, width * .46f, Light);
        }

        brush.InnerLine(0f, 0f, width, height, Theme.Radius.Card, 2f, 4f, Color.White.WithAlpha(IsDark ? .16f : .5f));
    }
}

/// <summary>The large frame of a popup.</summary>
public sealed record FramePart : Part
{
    private static readonly Color Shadow = Color.FromHex("#07051c");

    /// <summary>
    /// The widest shadow ends 46 below the rectangle, as it starts at -6 and is 52 higher than the
    /// frame. Moving or growing the shadow means checking this value.
    /// </summary>
    public override float Bleed => 48f;

    public override float EndWidth(float height) => Theme.Radius.Frame;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        const float Radius = Theme.Radius.Frame;
        using var brush = new Brush(canvas);
        // Three boxes imitate a soft shadow without a blur. They reach 26, 16 and 7 to the sides,
        // all centred 20 below the middle of the frame, and where they overlap the shade grows
        // darker towards the frame.
        brush.Box(-26f, -6f, width + 52f, height + 52f, Radius + 26f, Shadow.WithAlpha(.12f));
        brush.Box(-16f, 4f, width + 32f, height + 32f, Radius + 16f, Shadow.WithAlpha(.16f));
        brush.Box(-7f, 13f, width + 14f, height + 14f, Radius + 7f, Shadow.WithAlpha(.2f));
        brush.Ink(0f, 0f, width, height, Radius, 7f, 8f);
        // Set 8 lower than the rim, the foot shows as a strip of 8; the ink reaches 15 below.
        brush.Box(0f, 8f, width, height, Radius, Theme.FrameFoot);
        brush.Box(0f, 0f, width, height, Radius, Theme.FrameRim);
        brush.InnerLine(0f, 0f, width, height, Radius, 4f, 3f, Color.White.WithAlpha(.22f));
        // The body lies 14 inside the rim on each side. Its radius is smaller by the same 14, so
        // that the corners of both run parallel.
        brush.Box(14f, 14f, width - 28f, height - 28f, Radius - 14f, Theme.FrameBody);
        // The inset of -1 lets the line start 1 outside the body and end 4 inside, which covers
        // the seam between body and rim.
        brush.InnerLine(14f, 14f, width - 28f, height - 28f, Radius - 14f, -1f, 5f, Theme.FrameBodyEdge);
    }
}

/// <summary>Light paper for tooltips and long texts. The pointer, if any, leaves the edge that its direction names.</summary>
public sealed record PaperPart(PaperPointer Pointer = PaperPointer.None) : Part
{
    /// <summary>
    /// The pointer's tip stands 28 outside and half of its ink line of 12 adds 6, so 34 in all.
    /// </summary>
    public override float Bleed => 40f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        using var pointer = CreatePointer(width, height);
        brush.Ink(0f, 0f, width, height, Theme.Radius.Paper, 6f, 2f);
        // The ink of the pointer goes under the paper and its fill over it. The paper thus hides
        // the ink at the base, and the fill joins it without a dark line.
        brush.Line(pointer, 12f, Theme.Ink);
        brush.Box(0f, 0f, width, height, Theme.Radius.Paper, Theme.Paper);
        // The fill is one flat colour for each direction, with Left and Right sharing theirs.
        // Without a pointer the path is empty and draws nothing.
        brush.Fill(pointer, Pointer == PaperPointer.Down ? Color.FromHex("#e3dfff") : Color.FromHex(Pointer == PaperPointer.Up ? "#ffffff" : "#f1efff"));
    }

    /// <summary>
    /// Returns a closed triangle at the middle of the named edge, or an empty path for None, so
    /// that the caller needs no check. The caller disposes the path.
    /// </summary>
    private SKPath CreatePointer(float width, float height)
    {
        var (x, y) = (width / 2f, height / 2f);
        using var builder = new SKPathBuilder();
        switch (Pointer)
        {
            case PaperPointer.Down:
                // The base lies 2 inside the edge, so no gap opens to the paper. For 200 by 80 the
                // corners are (78, 78), (100, 108) and (122, 78); the other directions use the
                // same measures.
                builder.AddPoly([new(x - 22f, height - 2f), new(x, height + 28f), new(x + 22f, height - 2f)], true);
                break;
            case PaperPointer.Up:
                builder.AddPoly([new(x - 22f, 2f), new(x, -28f), new(x + 22f, 2f)], true);
                break;
            case PaperPointer.Left:
                builder.AddPoly([new(2f, y - 22f), new(-28f, y), new(2f, y + 22f)], true);
                break;
            case PaperPointer.Right:
                builder.AddPoly([new(width - 2f, y - 22f), new(width + 28f, y), new(width - 2f, y + 22f)], true);
                break;
        }

        return builder.Detach();
    }
}

/// <summary>
/// Each value except None has its case in CreatePointer; a new one without a case would draw no
/// pointer.
/// </summary>
public enum PaperPointer
{
    None,
    Up,
    Right,
    Down,
    Left,
}
