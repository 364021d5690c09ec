/*
 * Turns a tagged string into a flat list of pieces, each with its finished style, which TextLayout
 * then breaks into lines. Parse walks the text once, collecting plain characters and keeping a
 * list of open tags, while TryReadTag decides whether what stands between two angle brackets is a
 * tag. When a style tag opens or closes, Apply works out the style anew from the base style and
 * the tags still open. ReadColor and ReadLength serve both steps: a value they cannot read makes
 * TryReadTag refuse the tag, which then stays in the text.
 */
using System.Globalization;
using System.Text;

namespace Quorvel.Engine.Ui;

/// <summary>A stretch of text that looks the same throughout, a picture in the line, or the end of a line.</summary>
internal sealed record TextPiece(string Text, PieceStyle Style, string? Icon = null, bool IsLineBreak = false);

/// <summary>Sizes and insets are in units of the interface.</summary>
internal readonly record struct PieceStyle(
    FontWeight Weight,
    float Size,
    Color? Color = null,
    Color? Mark = null,
    bool IsItalic = false,
    bool IsUnderlined = false,
    bool IsStruck = false,
    string? Link = null,
    float LeftInset = 0f,
    float RightInset = 0f);

/// <summary>
/// Reads the tags of a text: b, i, u, s, color, size, link, mark, indent, margin, sprite, br and noparse. A tag that is never
/// closed holds to the end; what is no known tag is text.
/// </summary>
internal static class RichText
{
    private static readonly Dictionary<string, string> NamedColors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = "000000", ["white"] = "ffffff", ["red"] = "ff4d5e", ["green"] = "63d471", ["blue"] = "4cc9f0",
        ["yellow"] = "ffdc6c", ["orange"] = "ffae2b", ["purple"] = "8e62e6", ["grey"] = "908ca8", ["gray"] = "908ca8",
    };

    /// <summary>The width is what percentages of insets refer to.</summary>
    public static List<TextPiece> Parse(string text, TextStyle style, float width)
    {
        var pieces = new List<TextPiece>();
        // In the order of opening, which Apply relies on: a later tag builds on an earlier one or
        // overrides it.
        var open = new List<(string Name, string Value)>();
        var plain = new StringBuilder();
        var current = new PieceStyle(style.Weight, style.Size);
        var isVerbatim = false;

        // Gives the collected text the style in force at the call, so it must run before current
        // changes or another piece is added. With nothing collected it adds no piece.
        void Flush()
        {
            if (plain.Length > 0)
            {
                pieces.Add(new TextPiece(plain.ToString(), current));
                plain.Clear();
            }
        }

        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // A refused tag yields just its '<' as text, and reading goes on right behind that. In
            // "1 < 2 > 0" the name would be "2", so the whole stays as written. While isVerbatim
            // holds, nothing but a closing noparse passes.
            if (end > 0 && TryReadTag(text.AsSpan(i + 1, end - i - 1), out var name, out var value, out var isClosing)
                && (!isVerbatim || (isClosing && name == "noparse")))
            {
                i = end;
                Flush();
                switch (name)
                {
                    case "noparse":
                        isVerbatim = !isClosing;
                        break;
                    case "br":
                        pieces.Add(new TextPiece("", current, IsLineBreak: true));
                        break;
                    case "sprite":
                        pieces.Add(new TextPiece("", current, Icon: value));
                        break;
                    default:
                        // A closing tag takes away the latest open one of its name, wherever it
                        // stands in the list, so tags may overlap: b, i, closing b leaves i in
                        // force. With none open it changes nothing.
                        var last = open.FindLastIndex(tag => tag.Name == name);
                        if (!isClosing)
                        {
                            open.Add((name, value));
                        }
                        else if (last >= 0)
                        {
                            open.RemoveAt(last);
                        }

                        current = Apply(open, style, width);
                        break;
                }
            }
            else if (text[i] == '\n')
            {
                // The '\r' is dropped further down, so "\r\n" makes one break, not two.
                Flush();
                pieces.Add(new TextPiece("", current, IsLineBreak: true));
            }
            else if (text[i] != '\r')
            {
                plain.Append(text[i] == '\t' ? ' ' : text[i]);
            }
        }

        Flush();
        return pieces;
    }

    private static bool TryReadTag(ReadOnlySpan<char> tag, out string name, out string value, out bool isClosing)
    {
        isClosing = tag.StartsWith("/");
        tag = (isClosing ? tag[1..] : tag).TrimEnd('/').Trim();
        var split = tag.IndexOfAny('=', ' ');
        name = (split < 0 ? tag : tag[..split]).ToString().ToLowerInvariant();
        value = split < 0 ? "" : tag[(split + 1)..].ToString();
        // In a sprite tag with name="coin" the split is at the blank, so the value still carries
        // name= and the quotes. Both go here, which leaves coin.
        if (value.StartsWith("name=", StringComparison.OrdinalIgnoreCase))
        {
            value = value[5..];
        }

        value = value.Trim().Trim('"');
        // Values are read here just to see whether they can be. The three ones passed to
        // ReadLength do not matter, as its null depends on the text alone.
        return name switch
        {
            "b" or "i" or "u" or "s" or "br" or "noparse" => value.Length == 0,
            "link" or "sprite" => isClosing || value.Length > 0,
            "color" or "mark" => isClosing || ReadColor(value) is not null,
            "size" or "indent" or "margin" => isClosing || ReadLength(value, 1f, 1f, 1f) is not null,
            _ => false,
        };
    }

    private static PieceStyle Apply(List<(string Name, string Value)> open, TextStyle style, float width)
    {
        // Starting from the base each time means that closing a tag needs no undoing. With a base
        // size of 20, two open size tags of +4 give 24 and then 28, while 120% and 2em refer to
        // the base and give 24 and 40 at any depth.
        var result = new PieceStyle(style.Weight, style.Size);
        foreach (var (name, value) in open)
        {
            // The b tag goes by the base weight, so nesting it adds nothing. A link keeps a color
            // opened before it, and one opened inside it wins as the later tag. A later indent or
            // margin replaces the left inset instead of adding to it.
            result = name switch
            {
                "b" => result with { Weight = style.Weight == FontWeight.Regular ? FontWeight.Bold : FontWeight.Black },
                "i" => result with { IsItalic = true },
                "u" => result with { IsUnderlined = true },
                "s" => result with { IsStruck = true },
                "color" => result with { Color = ReadColor(value) },
                "mark" => result with { Mark = ReadColor(value) },
                "link" => result with { Link = value, IsUnderlined = true, Color = result.Color ?? Theme.Link },
                "size" => result with { Size = Math.Clamp(ReadLength(value, style.Size, style.Size, result.Size) ?? result.Size, 1f, 1000f) },
                "indent" => result with { LeftInset = ReadLength(value, width, style.Size, 0f) ?? 0f },
                "margin" => result with { LeftInset = ReadLength(value, width, style.Size, 0f) ?? 0f, RightInset = ReadLength(value, width, style.Size, 0f) ?? 0f },
                _ => result,
            };
        }

        return result;
    }

    private static Color? ReadColor(string value)
    {
        // What is no known name is tried as hex digits itself.
        var hex = NamedColors.GetValueOrDefault(value, value).TrimStart('#');
        return hex.Length is 6 or 8 && uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out _) ? Color.FromHex(hex) : null;
    }

    /// <summary>"40", "120%", "2em", and "+4" or "-4" on top of what holds so far.</summary>
    private static float? ReadLength(string value, float whole, float em, float current)
    {
        var (digits, factor) = value.EndsWith('%') ? (value[..^1], whole / 100f)
            : value.EndsWith("em", StringComparison.Ordinal) ? (value[..^2], em)
            : value.EndsWith("px", StringComparison.Ordinal) ? (value[..^2], 1f)
            : (value, 1f);
        // An empty value or a bare "%" fails here, so value[0] below exists. NaN and infinity
        // parse as numbers and are turned away too.
        if (!float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) || !float.IsFinite(number))
        {
            return null;
        }

        // The sign is already part of the number: "-4" on a current size of 20 gives 20 + -4 = 16,
        // and "+50%" of a whole of 20 gives 20 + 10 = 30.
        return (value[0] is '+' or '-' ? current : 0f) + (number * factor);
    }
}
