namespace Quorvel.Engine.Ui;

/// <summary>Where a line may end: behind blanks and hyphens, and between most signs of languages that write without blanks.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "。、，！？：；」』）”ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    private const string NeverLast = "「『（“";

    public static bool IsAllowed(char before, char after) =>
        before is ' ' or '-' ? after != ' '
            : (SystemFonts.IsFullWidth(before) || SystemFonts.IsFullWidth(after)) && !IsKorean(before) && after != ' '
                && !NeverFirst.Contains(after) && !NeverLast.Contains(before);

    /// <summary>Korean has blanks.</summary>
    private static bool IsKorean(char letter) => letter is >= '\uAC00' and <= '\uD7A3';
}
