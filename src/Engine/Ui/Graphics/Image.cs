/*
 * Fits a sprite into the rectangle of its graphic. Sprite and fit sit together in one immutable
 * record, which serves both as the content that tells stored pictures apart and as the painter, so
 * a change of either swaps the whole record. The snug fits measure the solid pixels through
 * SpriteInk, and Bleed then reports how far the rest of the drawing sticks out.
 */
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

public enum ImageFit
{
    /// <summary>Whole and in proportion, in the middle of the rectangle.</summary>
    Contain,

    /// <summary>As large as fits, without the empty margin of the drawing. For objects of the world.</summary>
    Snug,

    /// <summary>Snug, and on the lower edge of the rectangle.</summary>
    Standing,
    Stretch,
}

/// <summary>A picture of the library, drawn sharp at any size.</summary>
public sealed class Image(Sprite? sprite = null) : Graphic
{
    private Look look = new(sprite, ImageFit.Contain);

    public Image(string name)
        : this(Pictures.Get(name))
    {
    }

    public Sprite? Sprite
    {
        get => look.Sprite;
        set
        {
            if (look.Sprite != value)
            {
                look = look with { Sprite = value };
            }
        }
    }

    public ImageFit Fit
    {
        get => look.Fit;
        set => look = look with { Fit = value };
    }

    /// <summary>Glow and shadow of a snug picture lie outside its rectangle.</summary>
    protected internal override float Bleed
    {
        get
        {
            if (look is not { Fit: ImageFit.Snug or ImageFit.Standing, Sprite: { } sprite })
            {
                return 0f;
            }

            var (all, ink) = (sprite.Area, SpriteInk.Of(sprite));
            // Widest of the four overhangs, in units of the sprite. With an area of 100 x 100, ink
            // of 80 x 80 in its middle and a rectangle of 160 x 160, the margin is 10, the scale 2
            // and the bleed 20.
            var margin = MathF.Max(MathF.Max(ink.Left - all.Left, all.Right - ink.Right), MathF.Max(ink.Top - all.Top, all.Bottom - ink.Bottom));
            return margin * MathF.Min(Rect.Width / ink.Width, Rect.Height / ink.Height);
        }
    }

    protected override object? Content => look.Sprite is null ? null : look;

    protected internal override Action RememberState()
    {
        // Keeping the reference is enough, as a record is replaced and not altered.
        var (restore, remembered) = (base.RememberState(), look);
        return () =>
        {
            restore?.Invoke();
            look = remembered;
        };
    }

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) => look.Paint(canvas, width, height);

    private sealed record Look(Sprite? Sprite, ImageFit Fit)
    {
        public void Paint(SKCanvas canvas, float width, float height)
        {
            if (Sprite is null)
            {
                return;
            }

            var save = canvas.Save();
            switch (Fit)
            {
                case ImageFit.Contain or ImageFit.Snug or ImageFit.Standing:
                    var shown = Fit == ImageFit.Contain ? Sprite.Area : SpriteInk.Of(Sprite);
                    var scale = MathF.Min(width / shown.Width, height / shown.Height);
                    // Canvas steps act on points in reverse: the middle of the shown box goes to
                    // the origin, is scaled, then lands here. Standing, a box 20 high at scale 1
                    // in a height of 100 is centred at 90, so its lower edge meets 100.
                    canvas.Translate(width / 2f, Fit == ImageFit.Standing ? height - (shown.Height * scale / 2f) : height / 2f);
                    canvas.Scale(scale);
                    canvas.Translate(-shown.MidX, -shown.MidY);
                    Sprite.Draw(canvas);
                    break;
                case ImageFit.Stretch:
                    Sprite.Draw(canvas, new SKRect(0f, 0f, width, height));
                    break;
            }

            canvas.RestoreToCount(save);
        }
    }
}
