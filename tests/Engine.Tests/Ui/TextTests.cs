/*
 * Checks how marked-up text is cut into styled pieces, how those are broken into lines and where a
 * link can be hit. Parsed pieces are written back as short strings that name just what differs
 * from the common style, bold at 40. Widths are measured with the same layout class instead of
 * being written down, so the tests do not hang on exact glyph sizes.
 */
using System.Numerics;
using Quorvel.Engine.Ui;

namespace Quorvel.Engine.Tests.Ui;

public class TextTests
{
    private static readonly TextStyle Style = new(FontWeight.Bold, 40);

    /// <summary>
    /// After the colon come the weight, the size, "#" for any colour and the link. Relative sizes
    /// go by the base size even when nested: 50% inside +4 is 20, not 22. Unknown tags and bad
    /// values stay in the text, and a link brings a colour with it.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a<b>b</b>c", "a|b:Black|c")]
    [InlineData("<size=54>5</size> left", "5:54| left")]
    [InlineData("<size=+4>a<size=50%>b", "a:44|b:20")]
    [InlineData("<color=#ff0000>r<color=red>r</color>r</color>w", "r:#|r:#|r:#|w")]
    [InlineData("<link=\"terms\">read</link> it", "read:#,terms| it")]
    [InlineData("one\r\ntwo<br>three", "one|/|two|/|three")]
    [InlineData("<sprite name=\"gem\">5", "{gem}|5")]
    [InlineData("1 < 2 > 0 <unknown>", "1 < 2 > 0 <unknown>")]
    [InlineData("<noparse><b></noparse><b>x", "<b>|x:Black")]
    [InlineData("<color=nonsense>x</b>", "<color=nonsense>x")]
    public void TagsCutATextIntoPieces(string text, string expected)
    {
        var pieces = RichText.Parse(text, Style, 500).Select(piece =>
            piece.IsLineBreak ? "/"
            : piece.Icon is { } icon ? $"{{{icon}}}"
            : piece.Text + Describe(piece.Style));
        Assert.Equal(expected, string.Join('|', pieces));
    }

    [Fact]
    public void LinesBreakBetweenWordsAndOnlyAWordTooLongIsCut()
    {
        var one = WidthOf("moonlit");
        // The width has room for one word but not for two. The widest line then equals the bare
        // word, so the space at a break does not count.
        var layout = new TextLayout("moonlit moonlit moonlit", Style, Corner.Center, one + 5);
        Assert.Equal(3, layout.LineCount);
        Assert.Equal(one, layout.Width, .5f);

        // Fourteen letters without a space have to be cut, and neither line may pass the limit.
        var cut = new TextLayout("moonlitmoonlit", Style, Corner.Center, one + 5);
        Assert.Equal(2, cut.LineCount);
        Assert.InRange(cut.Width, one / 2, one + 5);
        // An empty text still takes up one line.
        Assert.Equal(1, new TextLayout("", Style, Corner.Center, 100).LineCount);
    }

    [Fact]
    public void ALinkIsFoundWhereItStands()
    {
        var layout = new TextLayout("See <link=\"terms\">terms</link> now", Style, Corner.Left, 1000);
        // The first width ends in front of the link and the second within it. A height of 26 is
        // the middle of the single line of 52, and 60 lies beyond it.
        var (before, inside) = (WidthOf("See"), WidthOf("See te"));
        Assert.Null(layout.FindLink(new Vector2(before, 26), 1000, 52));
        Assert.Equal("terms", layout.FindLink(new Vector2(inside, 26), 1000, 52));
        Assert.Null(layout.FindLink(new Vector2(inside, 60), 1000, 52));
    }

    private static float WidthOf(string text) => new TextLayout(text, Style, Corner.Left, 1000).Width;

    private static string Describe(PieceStyle style)
    {
        var words = new List<string>();
        if (style.Weight != FontWeight.Bold)
        {
            words.Add(style.Weight.ToString());
        }

        if (style.Size != 40)
        {
            words.Add(style.Size.ToString());
        }

        if (style.Color is not null)
        {
            words.Add("#");
        }

        if (style.Link is not null)
        {
            words.Add(style.Link);
        }

        return words.Count == 0 ? "" : ":" + string.Join(',', words);
    }
}
