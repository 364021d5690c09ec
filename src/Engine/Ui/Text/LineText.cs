using System.Globalization;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>One line of plain text that knows where each of its letters stands. It begins at the left of its rectangle.</summary>
internal sealed class LineText(TextStyle style) : Graphic
{
    private readonly List<Run> runs = [];
    private object content = new();
    private string text = "";

    public string Text
    {
        get => text;
        set
        {
            if (text != value)
            {
                text = value;
                content = new object();
                Lay();
            }
        }
    }

    public float Width => runs.Count == 0 ? 0f : runs[^1].Left + runs[^1].Item.Width;

    protected internal override float Bleed => MathF.Max(0f, Width - Rect.Width) + style.Size;

    protected override object? Content => text.Length == 0 ? null : content;

    /// <summary>Distance of a character's left side from the start of the line.</summary>
    public float PlaceOf(int index)
    {
        foreach (var run in runs)
        {
            if (index < run.Start + run.Item.Text.Length)
            {
                return index <= run.Start ? run.Left : run.Left + run.Face.Shape(run.Item.Text[..(index - run.Start)], style.Size).Width;
            }
        }

        return Width;
    }

    /// <summary>The gap between letters that is next to a distance from the start, or the one before the letter there.</summary>
    public int IndexAt(float x, bool isBeforeLetter = false)
    {
        int[] gaps = [.. StringInfo.ParseCombiningCharacters(text), text.Length];
        var (low, high) = (0, gaps.Length - 1);
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            (low, high) = PlaceOf(gaps[middle]) <= x ? (middle, high) : (low, middle);
        }

        var border = isBeforeLetter ? PlaceOf(gaps[high]) : (PlaceOf(gaps[low]) + PlaceOf(gaps[high])) / 2f;
        return gaps[x < border ? low : high];
    }

    protected internal override void PaintContent(SKCanvas canvas, float width, float height)
    {
        using var fill = new SKPaint { IsAntialias = true, Color = style.Color.ToSkia() };
        foreach (var run in runs)
        {
            run.Item.Paint(canvas, run.Left, height / 2f, fill, isOutline: false);
        }
    }

    /// <summary>Letters that the font lacks come from another one, without taking the rest of the line along.</summary>
    private void Lay()
    {
        runs.Clear();
        var plain = FontFace.Of(style.Weight);
        for (var start = 0; start < text.Length;)
        {
            var face = FaceAt(start);
            var end = start;
            do
            {
                end += StringInfo.GetNextTextElementLength(text, end);
            }
            while (end < text.Length && FaceAt(end) == face);

            runs.Add(new Run(start, Width, face, new TextItem(new PieceStyle(style.Weight, style.Size), text[start..end])));
            start = end;
        }

        FontFace FaceAt(int index) => plain.For(StringInfo.GetNextTextElement(text, index));
    }

    private readonly record struct Run(int Start, float Left, FontFace Face, TextItem Item);
}
