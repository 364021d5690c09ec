/*
 * Breaks a text into lines that fit a width, then paints them and finds links in them. The
 * constructor does all the layout: RichText.Parse gives pieces, Split cuts them into items, items
 * gather in a word until a break is allowed, and Append sets that word on a line. After that the
 * lines stay as they are. Paint and FindLink walk them with the same arithmetic for top and left,
 * so a change to one must be made in the other, and both need the same box size to agree.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A text broken into lines and set, ready to be painted as often as needed.</summary>
internal sealed class TextLayout
{
    /// <summary>A capital letter's height over the size: half of it below the middle of a line is the baseline.</summary>
    public const float HalfCapital = .355f;

    private readonly List<TextLine> lines = [];
    private readonly TextStyle style;
    private readonly Vector2 alignment;
    private readonly float width;

    public TextLayout(string text, TextStyle style, Vector2 alignment, float maxWidth)
    {
        (this.style, this.alignment) = (style, alignment);
        var line = new TextLine();
        lines.Add(line);
        // Items that must stay together, even across pieces: a word that is half bold is two items
        // here. Append empties the list.
        var word = new List<TextItem>();
        foreach (var piece in RichText.Parse(text, style, maxWidth))
        {
            if (piece.IsLineBreak)
            {
                line = Append(line, word, maxWidth);
                // An empty line has no item to give it a height, so it takes the size in force at
                // the break.
                line.Size = MathF.Max(line.Size, line.Items.Count == 0 ? piece.Style.Size : 0f);
                lines.Add(line = new TextLine());
                continue;
            }

            foreach (var item in Split(piece))
            {
                word.Add(item);
                if (item.BreaksAfter)
                {
                    line = Append(line, word, maxWidth);
                }
            }
        }

        line = Append(line, word, maxWidth);
        // Reached by an empty text or one that ends in a break; without it the last line would
        // have no height.
        if (line.Items.Count == 0 && line.Size == 0f)
        {
            line.Size = style.Size;
        }

        // Has to wait until the lines are full, since a line's size can grow with each item.
        foreach (var done in lines)
        {
            width = MathF.Max(width, done.Width + done.Inset);
            Height += done.Size * style.LineHeight;
        }
    }

    public float Width => width;

    public float Height { get; }

    public int LineCount => lines.Count;

    /// <summary>A word was too long for a line of its own.</summary>
    public bool HasBrokenWord { get; private set; }

    public void Paint(SKCanvas canvas, float boxWidth, float boxHeight)
    {
        if (style.Outline is { } outline)
        {
            using var stroke = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
            // The passes go from back to front, the thickest first, so each thinner one leaves a
            // rim of the one before it visible. Passes with style.Depth are shifted down. A
            // thickness of 0 fills the letters instead of stroking them.
            if (style.Ring is { } ring)
            {
                PaintOutline(outline, 3f, style.Depth);
                PaintOutline(outline, 3f, 0f);
                PaintOutline(ring, 2f, 0f);
                PaintOutline(outline, 1f, 0f);
                PaintOutline(ring, 0f, style.Depth);
            }
            else
            {
                PaintOutline(outline, 1f, style.Depth);
                PaintOutline(outline, 1f, 0f);
            }

            void PaintOutline(Color color, float thickness, float lower)
            {
                stroke.Color = color.ToSkia();
                stroke.Style = thickness > 0f ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
                PaintItems(canvas, boxWidth, boxHeight, lower, stroke, thickness);
            }
        }

        using var fill = new SKPaint { IsAntialias = true };
        PaintItems(canvas, boxWidth, boxHeight, 0f, fill, outline: null);
    }

    /// <summary>The link at a point of the box, y down.</summary>
    public string? FindLink(Vector2 point, float boxWidth, float boxHeight)
    {
        // An alignment of 1 puts the text at the top of the box and 0 at the bottom. With .5, a
        // box 100 high and a text 40 high, top is 30.
        var top = (1f - alignment.Y) * (boxHeight - Height);
        foreach (var line in lines)
        {
            var x = line.Left(alignment.X, boxWidth);
            foreach (var item in line.Items)
            {
                // Left and top edges count, right and bottom ones do not, so a point on a border
                // belongs to one item. The whole height of the line reacts, even for smaller text.
                if (item.Style.Link is { } link && point.X >= x && point.X < x + item.Width && point.Y >= top && point.Y < top + (line.Size * style.LineHeight))
                {
                    return link;
                }

                x += item.Width;
            }

            top += line.Size * style.LineHeight;
        }

        return null;
    }

    private static IEnumerable<TextItem> Split(TextPiece piece)
    {
        // A picture allows no break after itself, so it stays joined to the text that follows.
        if (piece.Icon is { } icon)
        {
            yield return new TextItem(piece.Style, Pictures.Get(icon));
            yield break;
        }

        var start = 0;
        for (var i = 0; i < piece.Text.Length; i++)
        {
            var isLast = i + 1 == piece.Text.Length;
            // "a b-c" becomes "a ", "b-" and "c". The last character has no follower to ask about,
            // so there a blank or hyphen alone decides, and otherwise the word goes on in the next
            // piece.
            var breaks = !isLast && LineBreaks.IsAllowed(piece.Text[i], piece.Text[i + 1]);
            if (isLast || breaks)
            {
                yield return new TextItem(piece.Style, piece.Text[start..(i + 1)]) { BreaksAfter = breaks || piece.Text[i] is ' ' or '-' };
                start = i + 1;
            }
        }
    }

    /// <summary>Puts a word on the line, or on a new one where it has no room. Answers the line to go on with.</summary>
    private TextLine Append(TextLine line, List<TextItem> word, float maxWidth)
    {
        if (word.Count == 0)
        {
            return line;
        }

        var inset = word[0].Style.LeftInset + word[0].Style.RightInset;
        // The small extra keeps rounding from pushing out a word that just fits.
        var room = maxWidth - inset + .01f;
        var wordWidth = 0f;
        for (var i = 0; i < word.Count; i++)
        {
            // Blanks at the end of the word may hang over the edge: with 60 of 100 used, a word of
            // 40 plus a blank of 5 still fits.
            wordWidth += i == word.Count - 1 ? word[i].InkWidth : word[i].Width;
        }

        if (line.Items.Count > 0 && line.FullWidth + wordWidth > room)
        {
            lines.Add(line = new TextLine());
        }

        foreach (var item in word)
        {
            var rest = item;
            // Cuts only a word that is too wide for a whole line. With room for 100 and 25 letters
            // of 10 each, the lines get 10, 10 and 5. Pictures and single characters are never
            // cut, even if they stick out.
            while (wordWidth > room && rest.Text.Length > 1 && line.FullWidth + rest.InkWidth > room)
            {
                var fitting = rest.CountFitting(room - line.FullWidth);
                // Nothing fits behind what is already there, so the same rest is tried again on an
                // empty line.
                if (fitting == 0 && line.Items.Count > 0)
                {
                    lines.Add(line = new TextLine());
                    continue;
                }

                // At least one character is taken and one left, so each cut shortens the rest and
                // the loop ends even when there is no room at all.
                fitting = Math.Clamp(fitting, 1, rest.Text.Length - 1);
                HasBrokenWord = true;
                line.Add(new TextItem(rest.Style, rest.Text[..fitting]));
                rest = new TextItem(rest.Style, rest.Text[fitting..]);
                lines.Add(line = new TextLine());
            }

            line.Add(rest);
        }

        word.Clear();
        return line;
    }

    private void PaintItems(SKCanvas canvas, float boxWidth, float boxHeight, float lower, SKPaint paint, float? outline)
    {
        var top = (1f - alignment.Y) * (boxHeight - Height);
        foreach (var line in lines)
        {
            var middle = top + (line.Size * style.LineHeight / 2f) + lower;
            var x = line.Left(alignment.X, boxWidth);
            foreach (var item in line.Items)
            {
                if (outline is { } thickness)
                {
                    // A stroke lies half inside the letter's edge, where the later fill covers it,
                    // so it is drawn twice as wide as the outline should look.
                    paint.StrokeWidth = 2f * thickness * style.OutlineFor(item.Style.Size);
                }
                else
                {
                    Fill(paint, item.Style, middle);
                }

                item.Paint(canvas, x, middle, paint, outline is not null);
                x += item.Width;
            }

            top += line.Size * style.LineHeight;
        }
    }

    private void Fill(SKPaint paint, in PieceStyle piece, float middle)
    {
        // The paint is shared by all items of the pass. A shader left from the item before would
        // hide the plain color of this one.
        paint.Shader?.Dispose();
        paint.Shader = null;
        paint.Color = (piece.Color ?? style.Color).ToSkia();
        // A piece with its own color gets no gradient. Otherwise the color is even down to the
        // middle and then changes over .6 of the size, 12 units at size 20. The points lie on the
        // canvas, so each item needs its own shader.
        if (piece.Color is null && style.LowerColor is { } lower)
        {
            var half = .6f * piece.Size;
            paint.Shader = SKShader.CreateLinearGradient(
                new SKPoint(0f, middle), new SKPoint(0f, middle + half), [style.Color.ToSkia(), lower.ToSkia()], SKShaderTileMode.Clamp);
        }
    }

    private sealed class TextLine
    {
        public List<TextItem> Items { get; } = [];

        /// <summary>The largest text size on the line.</summary>
        public float Size { get; set; }

        public float FullWidth { get; private set; }

        /// <summary>Without blanks at the end.</summary>
        public float Width { get; private set; }

        /// <summary>
        /// Goes by the first item, so an inset that opens in the middle of a line does not move
        /// that line.
        /// </summary>
        public float Inset => Items.Count == 0 ? 0f : Items[0].Style.LeftInset + Items[0].Style.RightInset;

        public void Add(TextItem item)
        {
            Items.Add(item);
            // Must come before FullWidth grows. After "one " with width 30 and ink 26, Width is
            // 26; adding "two" with 28 makes it 30 + 28 = 58.
            Width = FullWidth + item.InkWidth;
            FullWidth += item.Width;
            Size = MathF.Max(Size, item.Style.Size);
        }

        /// <summary>Blanks at the start indent a line, but do not push a centred one aside.</summary>
        public float Left(float alignment, float boxWidth)
        {
            // In a box of 200, a blank of 10 before 90 of text gives a left edge of .5 * (200 -
            // 100 - 10) = 45. The text then runs from 55 to 145, centred on 100.
            var indent = alignment == .5f && Items.Count > 1 && Items[0].InkWidth == 0f ? Items[0].Width : 0f;
            return (Items.Count == 0 ? 0f : Items[0].Style.LeftInset) + (alignment * (boxWidth - Width - Inset - indent));
        }
    }
}
