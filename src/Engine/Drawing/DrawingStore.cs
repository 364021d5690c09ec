using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Drawings that the build has already read from their SVG text, which takes longer than anything else at the start of a
/// program. They are found by that text, so one that has changed since is simply not there.
/// </summary>
public sealed class DrawingStore
{
    private const string FileName = "drawings.bin";

    private static readonly Lazy<DrawingStore> Shipped = new(static () => new DrawingStore(Path.Combine(Pictures.Folder, FileName)));

    private readonly byte[] bytes = [];
    private readonly Dictionary<UInt128, Range> places = [];

    /// <param name="file">It may be missing: a build without the step that writes it, such as that of a test, reads the texts.</param>
    internal DrawingStore(string file)
    {
        try
        {
            bytes = File.ReadAllBytes(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return;
        }

        const int HeadLength = 20;
        for (var at = 0; at + HeadLength <= bytes.Length;)
        {
            var length = BitConverter.ToInt32(bytes, at + 16);
            if (length <= 0 || length > bytes.Length - at - HeadLength)
            {
                break;
            }

            var start = at + HeadLength;
            places[new UInt128(BitConverter.ToUInt64(bytes, at), BitConverter.ToUInt64(bytes, at + 8))] = start..(start + length);
            at = start + length;
        }
    }

    /// <summary>The one beside the program.</summary>
    internal static DrawingStore Current => Shipped.Value;

    /// <summary>Writes all drawings of a folder, with and without their shadows or their glow, to a file for the same folder of a program.</summary>
    public static void Write(string folder, string file)
    {
        var texts = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
            .Select(File.ReadAllText)
            .SelectMany(static svg => (string[])[svg, SvgText.WithoutShadow(svg), SvgText.WithoutGlow(svg)])
            .Distinct();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var writer = new BinaryWriter(File.Create(file));
        foreach (var (key, drawing) in texts.AsParallel().AsOrdered().Select(static svg => (Key(svg), TryParse(svg))))
        {
            if (drawing is not null)
            {
                writer.Write((ulong)(key >> 64));
                writer.Write((ulong)key);
                writer.Write(drawing.Length);
                writer.Write(drawing);
            }
        }
    }

    internal SKPicture? Find(string svg) => places.TryGetValue(Key(svg), out var place) ? SKPicture.Deserialize(bytes.AsSpan(place)) : null;

    /// <summary>A broken drawing is reported by the program that needs it.</summary>
    private static byte[]? TryParse(string svg)
    {
        try
        {
            return SvgText.Read(svg).Serialize().ToArray();
        }
        catch (Exception)
        {
            return null;
        }
    }

    private static UInt128 Key(string svg)
    {
        Span<byte> hash = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(Encoding.UTF8.GetBytes(svg), hash);
        return new UInt128(BitConverter.ToUInt64(hash), BitConverter.ToUInt64(hash[8..]));
    }
}
