using System.Text.RegularExpressions;

namespace Quorvel.Framework.Logger;

/// <summary>Shortens what identifies a player or opens a door, before a line leaves the program: ids, tokens, signatures, mail addresses.</summary>
public static partial class LogPrivacy
{
    private const int ShownLetters = 4;

    public static string Shorten(string line) =>
        SensitivePattern().Replace(line, match => match.Value[..Math.Min(ShownLetters, match.Length / 2)] + "…");

    // In this order: GUIDs, hexadecimal ids, tokens (long runs of letters that hold several digits), mail addresses.
    [GeneratedRegex("""
        \b[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}\b
        | \b(?=[a-f]*[0-9])[0-9a-fA-F]{16,}\b
        | \b(?=[A-Za-z]*([0-9][A-Za-z]*){3})[A-Za-z0-9+_]{24,}={0,2}
        | \b[\w.+-]+@[\w-]+\.[\w.-]+\b
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex SensitivePattern();
}
