/*
 * Holds one stretch of a line, shaped and measured once, so that painting it again needs no new
 * shaping. The constructor for text fills shaped and blob, the one for a picture fills icon, and
 * Paint chooses its path by whether icon is set. TextLayout makes the items, adds up their widths
 * and passes each its left edge and the middle of its line.
 */
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A word or a picture on a line of text. The next one may start a new line where it says so.</summary>
internal sealed class TextItem
{
    private const float IconSize = 1.15f;

    private readonly Sprite? icon;
    private readonly SKTextBlob? blob;
    /// <summary>
    /// Not set for a picture, so CountFitting is for text alone; TextLayout checks the length of
    /// Text before it calls.
    /// </summary>
    private readonly ShapedText shaped;

    public TextItem(in PieceStyle style, string text)
    {
        (Style, Text) = (style, text);
        // Glyphs belong to the face that shaped them, so the font for the blob below must come
        // from this same face.
        var face = FontFace.Of(style.Weight).For(text);
        shaped = face.Shape(text, style.Size);
        (Width, InkWidth) = (shaped.Width, shaped.Width);
        if (text.EndsWith(' '))
        {
            var end = text.TrimEnd(' ').Length;
            // Blanks alone get an ink width of 0, by which TextLine.Left recognises an indent.
            InkWidth = end == 0 ? 0f : face.Shape(text[..end], style.Size).Width;
        }

        using var font = face.CreateFont(style.Size, style.IsItalic);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(shaped.Glyphs, font, shaped.Places);
        blob = builder.Build();
    }

    public TextItem(in PieceStyle style, Sprite icon)
    {
        (Style, Text, this.icon) = (style, "", icon);
        // The height is fixed by the text size and the width follows the picture's shape: at size
        // 20, a 32 by 16 area becomes 46 wide and 23 high.
        Width = InkWidth = style.Size * IconSize * icon.Area.Width / icon.Area.Height;
    }

    public PieceStyle Style { get; }

    public string Text { get; }

    public float Width { get; }

    /// <summary>Without blanks at the end.</summary>
    public float InkWidth { get; }

    public bool BreaksAfter { get; init; }

    /// <summary>How many characters fit into a width.</summary>
    public int CountFitting(float room)
    {
        var count = 0;
        // A glyph ends where the next begins, the last one at Width. With places 0, 10 and 22, a
        // width of 30 and room for 25, the count is 2.
        while (count < shaped.Places.Length && (count + 1 < shaped.Places.Length ? shaped.Places[count + 1].X : Width) <= room)
        {
            count++;
        }

        // Glyphs were counted, and there can be more of them than characters; the cap keeps the
        // result usable as a cut in Text.
        return Math.Min(count, Text.Length);
    }

    public void Paint(SKCanvas canvas, float x, float middle, SKPaint paint, bool isOutline)
    {
        if (icon is not null)
        {
            var half = Style.Size * IconSize / 2f;
            if (!isOutline)
            {
                icon.Draw(canvas, new SKRect(x, middle - half, x + Width, middle + half));
            }

            return;
        }

        var baseline = middle + (TextLayout.HalfCapital * Style.Size);
        if (Style.Mark is { } mark && !isOutline)
        {
            using var ground = new SKPaint { Color = mark.ToSkia() };
            canvas.DrawRect(new SKRect(x, middle - (.6f * Style.Size), x + Width, middle + (.6f * Style.Size)), ground);
        }

        if (blob is not null)
        {
            canvas.DrawText(blob, x, baseline, paint);
        }

        if (Style.IsUnderlined)
        {
            PaintRule(canvas, x, baseline + (.13f * Style.Size), paint);
        }

        if (Style.IsStruck)
        {
            PaintRule(canvas, x, baseline - (.25f * Style.Size), paint);
        }
    }

    /// <summary>
    /// Spans the full width, blanks included, so the rules of neighbouring items meet.
    /// </summary>
    private void PaintRule(SKCanvas canvas, float x, float y, SKPaint paint) =>
        canvas.DrawRect(new SKRect(x, y - (.03f * Style.Size), x + Width, y + (.03f * Style.Size)), paint);
}
