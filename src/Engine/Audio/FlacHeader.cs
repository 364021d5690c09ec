using System.Buffers.Binary;
using System.Text;

namespace Quorvel.Engine.Audio;

/// <summary>
/// What one of our FLAC files (16 bit stereo) says about itself before its samples. Its tags are the loudness in LUFS, the
/// random pitch in per cent, and what the file was made from.
/// </summary>
/// <param name="Blocks">Where each block of <see cref="BlockFrames"/> begins; the last number is the file's length.</param>
public sealed record FlacHeader(int SampleRate, int Frames, long[] Blocks, string[] Tags)
{
    /// <summary>Only the last block of a file may be shorter.</summary>
    public const int BlockFrames = 4096;

    private const int SeekPointBytes = 18;

    public string? Tag(string key) =>
        Tags.FirstOrDefault(tag => tag.StartsWith(key + "=", StringComparison.Ordinal))?[(key.Length + 1)..];

    /// <exception cref="InvalidDataException">The file is damaged or of another kind.</exception>
    public static FlacHeader Read(Stream stream)
    {
        if (!Take(stream, 4).AsSpan().SequenceEqual("fLaC"u8))
        {
            throw new InvalidDataException("This is no FLAC file.");
        }

        byte[] info = [], points = [], comments = [];
        bool isLast;
        do
        {
            var head = BinaryPrimitives.ReadUInt32BigEndian(Take(stream, 4));
            isLast = head >> 31 == 1;
            var part = Take(stream, (int)(head & 0xFFFFFF));
            switch (head >> 24 & 0x7F)
            {
                case 0: info = part; break;
                case 3: points = part; break;
                case 4: comments = part; break;
            }
        }
        while (!isLast);

        // Rate, channels, bits and length share eight bytes.
        var form = info.Length == 34 ? BinaryPrimitives.ReadUInt64BigEndian(info.AsSpan(10)) : 0;
        var frames = (int)form;
        if ((form >> 36 & 0xFF) != 0x2F || frames <= 0 || points.Length / SeekPointBytes != (frames - 1) / BlockFrames + 1)
        {
            throw new InvalidDataException("Only FLAC files that the build has made can be read.");
        }

        return new FlacHeader((int)(form >> 44), frames, ReadBlocks(points, stream), ReadTags(comments));
    }

    private static long[] ReadBlocks(byte[] points, Stream stream)
    {
        var blocks = new long[points.Length / SeekPointBytes + 1];
        blocks[^1] = stream.Length;
        for (var i = blocks.Length - 2; i >= 0; i--)
        {
            blocks[i] = stream.Position + BinaryPrimitives.ReadInt64BigEndian(points.AsSpan(i * SeekPointBytes + 8));
            if (blocks[i] < stream.Position || blocks[i] >= blocks[i + 1])
            {
                throw new InvalidDataException("The FLAC file is cut off.");
            }
        }

        return blocks;
    }

    private static string[] ReadTags(ReadOnlySpan<byte> comments)
    {
        // The name of the program that wrote them comes first, then their number.
        TakeText(ref comments);
        comments = comments[Math.Min(4, comments.Length)..];
        var tags = new List<string>();
        while (comments.Length > 0)
        {
            tags.Add(TakeText(ref comments));
        }

        return [.. tags];
    }

    private static string TakeText(ref ReadOnlySpan<byte> comments)
    {
        var size = comments.Length < 4 ? uint.MaxValue : BinaryPrimitives.ReadUInt32LittleEndian(comments);
        if (size > comments.Length - 4)
        {
            throw new InvalidDataException("The FLAC file is damaged.");
        }

        var text = Encoding.UTF8.GetString(comments.Slice(4, (int)size));
        comments = comments[(4 + (int)size)..];
        return text;
    }

    private static byte[] Take(Stream stream, int count)
    {
        var bytes = new byte[Math.Min(count, stream.Length)];
        return stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == count
            ? bytes
            : throw new InvalidDataException("The FLAC file is cut off.");
    }
}
