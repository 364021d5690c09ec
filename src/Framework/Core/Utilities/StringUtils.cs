using System.Text;

namespace Quorvel.Framework.Core;

public static class StringUtils
{
    public static bool IsAlpha(string text) => text.Length > 0 && text.All(char.IsAsciiLetter);

    public static bool IsAlphaNumeric(string text) => text.Length > 0 && text.All(char.IsAsciiLetterOrDigit);

    public static bool IsAlphaNumericWithUnderscore(string text) =>
        text.Length > 0 && text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    /// <summary>A <see cref="CompressedBlock"/> of the text, in Base64.</summary>
    public static string CompressGZIP(string text) => Convert.ToBase64String(CompressedBlock.Write(Encoding.UTF8.GetBytes(text)));

    /// <exception cref="InvalidDataException">The text is no such block, or its content has another length than it names.</exception>
    public static string DecompressGZIP(string text) => Encoding.UTF8.GetString(CompressedBlock.Read(Convert.FromBase64String(text)));
}
