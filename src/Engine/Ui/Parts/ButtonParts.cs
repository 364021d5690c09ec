/*
 * Paints buttons, round faces and tabs as stacked shapes: ink at the back, then the darker lip
 * where there is one, then the face, then light lines and gloss. The lip shows only because the
 * face on top of it is shorter. Looks depend on the record's values and the given size alone, so a
 * change of state needs a part with another State.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>The body of a button. Its face, where the label stands, is <see cref="Lip"/> shorter than the whole.</summary>
public sealed record ButtonPart(ButtonColors Colors, ControlState State = ControlState.Normal) : Part
{
    private static readonly Color Veil = Color.FromHex("#3a1a50").WithAlpha(.16f);

    /// <summary>
    /// 9 % of the height, but at least 8: a height of 60 gives 8 and a height of 200 gives 18.
    /// </summary>
    public static float Lip(float height) => MathF.Max(8f, .09f * height);

    public override float Bleed => 12f;

    public override float EndWidth(float height) => Theme.Radius.Button(height) + 4f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var colors = State == ControlState.Disabled ? Theme.Disabled : Colors;
        // Equal sides make a circle; the comparison is exact, so a slight difference already gives
        // the usual corners.
        var radius = width == height ? width / 2f : Theme.Radius.Button(height);
        var lip = Lip(height);
        // Pressing moves the top down while the foot stays. At height 200 the lip is 18, so the
        // face runs from 16 to 198 and 2 of the lip remain visible.
        var top = State == ControlState.Pressed ? lip - 2f : 0f;
        var face = height - lip;
        using var brush = new Brush(canvas);
        brush.Ink(0f, top, width, height - top, radius, 7f, 2f);
        brush.Box(0f, top, width, height - top, radius, colors.Lip);
        brush.Box(0f, top, width, face, radius, colors.Face);
        if (State == ControlState.Pressed)
        {
            brush.Box(0f, top, width, face, radius, Veil);
        }

        brush.InnerLine(0f, top, width, face, radius, 2f, 4f, Color.White.WithAlpha(.38f));
        // Only the normal state has the strong gloss, the others look duller.
        var gloss = State == ControlState.Normal ? .42f : .16f;
        if (width == height)
        {
            // A straight pill would leave a round face.
            brush.Oval(width / 2f, top + (.2f * height), .28f * width, .1f * height, Color.White.WithAlpha(gloss * .7f));
        }
        else
        {
            brush.Box(radius / 2f, top + (.075f * height), width - radius, .25f * height, height, Color.White.WithAlpha(gloss));
        }
    }
}

/// <summary>A round face with a white ring, as of close buttons, badges and the small signs on pills.</summary>
public sealed record DiscPart(ButtonColors Colors, float InkWidth = 6f, float LipHeight = 0f, bool HasRing = true) : Part
{
    /// <summary>
    /// With a lip the ink reaches InkWidth + 5 below, so 16 suffices up to an InkWidth of 11.
    /// </summary>
    public override float Bleed => 16f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var radius = width / 2f;
        using var brush = new Brush(canvas);
        // A second disc of ink, set lower, makes the rim thicker at the foot.
        brush.Disc(radius, radius + (LipHeight > 0f ? 5f : 2f), radius + InkWidth, Theme.Ink);
        brush.Disc(radius, radius, radius + InkWidth, Theme.Ink);
        if (LipHeight > 0f)
        {
            brush.Disc(radius, radius, radius, Colors.Lip);
            // Moved up by as much as it shrinks, so the tops meet and the lip shows below. Radius
            // 30 with LipHeight 6 gives a face from 0 to 54 above a lip that ends at 60.
            brush.Disc(radius, radius - (LipHeight / 2f), radius - (LipHeight / 2f), Colors.Face);
        }
        else
        {
            brush.Disc(radius, radius, radius, Colors.Face);
        }

        if (HasRing)
        {
            // The ring shares the centre of the face, not of the whole disc, and so stays even
            // when there is a lip.
            brush.Ring(radius, radius - (LipHeight / 2f), radius - (LipHeight / 2f) - (radius * .1f), MathF.Max(2.5f, radius * .07f), Color.White.WithAlpha(.4f));
        }
    }
}

/// <summary>The head of a page; its foot hides behind the well below.</summary>
public sealed record TabPart(bool IsSelected) : Part
{
    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        // No extra ink below, unlike the buttons.
        brush.Ink(0f, 0f, width, height, Theme.Radius.Panel, 6f, 0f);
        brush.Box(0f, 0f, width, height, Theme.Radius.Panel, IsSelected ? Theme.SelectedTab : Theme.DarkCard);
        brush.InnerLine(0f, 0f, width, height, Theme.Radius.Panel, 2f, 4f, Color.White.WithAlpha(IsSelected ? .6f : .14f));
    }
}
