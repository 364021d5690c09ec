using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Quorvel.Framework.Core;

public static class StringUtils
{
    private const int LengthBytes = sizeof(int);
    private const int MaxTextBytes = 64 * 1024 * 1024;

    public static bool IsAlpha(string text) => text.Length > 0 && text.All(char.IsAsciiLetter);

    public static bool IsAlphaNumeric(string text) => text.Length > 0 && text.All(char.IsAsciiLetterOrDigit);

    public static bool IsAlphaNumericWithUnderscore(string text) =>
        text.Length > 0 && text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    /// <summary>Base64 of the text's length in bytes (four bytes, little-endian) and its gzip stream.</summary>
    public static string CompressGZIP(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var length = new byte[LengthBytes];
        BinaryPrimitives.WriteInt32LittleEndian(length, bytes.Length);

        using var block = new MemoryStream();
        block.Write(length);
        using (var gzip = new GZipStream(block, CompressionLevel.Optimal, leaveOpen: true))
        {
            gzip.Write(bytes);
        }

        return Convert.ToBase64String(block.ToArray());
    }

    /// <exception cref="InvalidDataException">The text is no such block, or its content has another length than it names.</exception>
    public static string DecompressGZIP(string text)
    {
        var block = Convert.FromBase64String(text);
        var length = block.Length < LengthBytes ? -1 : BinaryPrimitives.ReadInt32LittleEndian(block);
        if (length is < 0 or > MaxTextBytes)
        {
            throw new InvalidDataException("The compressed text names no sensible length");
        }

        var bytes = new byte[length];
        using var gzip = new GZipStream(new MemoryStream(block, LengthBytes, block.Length - LengthBytes), CompressionMode.Decompress);
        if (gzip.ReadAtLeast(bytes, length, throwOnEndOfStream: false) != length || gzip.ReadByte() >= 0)
        {
            throw new InvalidDataException("The compressed text has another length than it names");
        }

        return Encoding.UTF8.GetString(bytes);
    }
}
