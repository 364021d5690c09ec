using System.Globalization;
using System.Text;
using Quorvel.Engine.Input;

namespace Quorvel.Engine.Ui;

/// <summary>
/// A line of text with a caret and a selection, and what keys do to them. Places are counted in the text's characters;
/// the caret never stands inside an accented letter or an emoji.
/// </summary>
public sealed class LineEditor
{
    private int anchor;

    public string Text { get; private set; } = "";

    public int MaxLength { get; set; } = 1000;

    /// <summary>What is typed goes here.</summary>
    public int Caret { get; private set; }

    public int SelectionStart => Math.Min(Caret, anchor);

    public int SelectionEnd => Math.Max(Caret, anchor);

    public bool HasSelection => Caret != anchor;

    public string SelectedText => Text[SelectionStart..SelectionEnd];

    public void SetText(string? text)
    {
        Text = Fit(Clean(text), MaxLength);
        MoveTo(Text.Length);
    }

    /// <summary>Puts a text in place of the selection, as much of it as has room.</summary>
    public void Insert(string text)
    {
        var (start, end) = (SelectionStart, SelectionEnd);
        Replace(start, end, Fit(Clean(text), MaxLength - Text.Length + end - start));
    }

    public void MoveTo(int place, bool selects = false)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        anchor = selects ? anchor : Caret;
    }

    public void Select(int start, int end)
    {
        anchor = Math.Clamp(start, 0, Text.Length);
        MoveTo(end, selects: true);
    }

    /// <summary>The word at a place, or the blanks and signs between two.</summary>
    public void SelectWord(int place)
    {
        var (start, end) = (Math.Clamp(place, 0, Text.Length), Math.Clamp(place, 0, Text.Length));
        var isWord = end < Text.Length ? IsInWord(end) : end > 0 && IsInWord(end - 1);
        while (start > 0 && IsInWord(start - 1) == isWord)
        {
            start--;
        }

        while (end < Text.Length && IsInWord(end) == isWord)
        {
            end++;
        }

        Select(start, end);
    }

    /// <summary>Answers false for a key that means nothing to a line of text.</summary>
    public bool Press(in KeyPress press)
    {
        switch (press.Key)
        {
            case Key.Left:
                MoveTo(HasSelection && !press.IsShifted && !press.IsByWord ? SelectionStart : Previous(press.IsByWord), press.IsShifted);
                return true;
            case Key.Right:
                MoveTo(HasSelection && !press.IsShifted && !press.IsByWord ? SelectionEnd : Next(press.IsByWord), press.IsShifted);
                return true;
            case Key.Home:
                MoveTo(0, press.IsShifted);
                return true;
            case Key.End:
                MoveTo(Text.Length, press.IsShifted);
                return true;
            case Key.SelectAll:
                Select(0, Text.Length);
                return true;
            case Key.Backspace:
                Replace(HasSelection ? SelectionStart : Previous(press.IsByWord), SelectionEnd, "");
                return true;
            case Key.Delete:
                Replace(SelectionStart, HasSelection ? SelectionEnd : Next(press.IsByWord), "");
                return true;
            default:
                return false;
        }
    }

    /// <summary>Line breaks inside a pasted text part words, so they become blanks; those around it are no part of it.</summary>
    private static string Clean(string? text)
    {
        var line = new StringBuilder();
        foreach (var character in (text ?? "").Trim('\r', '\n').Replace("\r\n", "\n"))
        {
            if (character is '\n' or '\r' or '\t')
            {
                line.Append(' ');
            }
            else if (!char.IsControl(character))
            {
                line.Append(character);
            }
        }

        return line.ToString();
    }

    private static string Fit(string text, int room)
    {
        var length = 0;
        while (length < text.Length && length + StringInfo.GetNextTextElementLength(text, length) is var next && next <= room)
        {
            length = next;
        }

        return text[..length];
    }

    private void Replace(int start, int end, string with)
    {
        Text = string.Concat(Text.AsSpan(0, start), with, Text.AsSpan(end));
        MoveTo(start + with.Length);
    }

    private int Previous(bool isByWord)
    {
        var place = Caret;
        if (isByWord)
        {
            for (; place > 0 && !IsInWord(place - 1); place--)
            {
            }

            for (; place > 0 && IsInWord(place - 1); place--)
            {
            }

            return place;
        }

        return Array.FindLast(StringInfo.ParseCombiningCharacters(Text), start => start < place);
    }

    private int Next(bool isByWord)
    {
        var place = Caret;
        if (isByWord)
        {
            for (; place < Text.Length && !IsInWord(place); place++)
            {
            }

            for (; place < Text.Length && IsInWord(place); place++)
            {
            }

            return place;
        }

        return place + StringInfo.GetNextTextElementLength(Text, place);
    }

    /// <summary>What is no ASCII belongs to words, so that none is cut inside an accent or an emoji.</summary>
    private bool IsInWord(int place) => Text[place] is var character && (char.IsLetterOrDigit(character) || character is '_' or > '\x7f');
}
