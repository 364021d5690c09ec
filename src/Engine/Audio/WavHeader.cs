using System.Buffers.Binary;
using System.Text;

namespace Quorvel.Engine.Audio;

/// <summary>
/// What one of our WAV files (16 bit stereo) says about itself before its samples. The comment holds key=value pairs:
/// the loudness in LUFS, the random pitch in per cent, and what the file was made from.
/// </summary>
public sealed record WavHeader(int SampleRate, int Frames, long DataStart, string Comment)
{
    public const int BytesPerFrame = 4;

    public string? Tag(string key)
    {
        foreach (var pair in Comment.Split(' '))
        {
            if (pair.Length > key.Length && pair[key.Length] == '=' && pair.StartsWith(key, StringComparison.Ordinal))
            {
                return pair[(key.Length + 1)..];
            }
        }

        return null;
    }

    /// <exception cref="InvalidDataException">The file is damaged or of another kind.</exception>
    public static WavHeader Read(Stream stream)
    {
        Span<byte> head = stackalloc byte[16];
        Fill(stream, head[..12]);
        if (!head[..4].SequenceEqual("RIFF"u8) || !head[8..12].SequenceEqual("WAVE"u8))
        {
            throw new InvalidDataException("This is no WAV file.");
        }

        var rate = 0;
        var comment = "";
        while (true)
        {
            Fill(stream, head[..8]);
            var size = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            var next = stream.Position + size + size % 2;
            if (next > stream.Length)
            {
                throw new InvalidDataException("The WAV file is cut off.");
            }

            if (head[..4].SequenceEqual("data"u8))
            {
                return rate > 0 && size >= BytesPerFrame
                    ? new WavHeader(rate, (int)(size / BytesPerFrame), stream.Position, comment)
                    : throw new InvalidDataException("The WAV file holds no sound.");
            }

            if (head[..4].SequenceEqual("fmt "u8))
            {
                Fill(stream, head);
                if (BinaryPrimitives.ReadInt16LittleEndian(head) != 1 || BinaryPrimitives.ReadInt16LittleEndian(head[2..]) != 2
                    || BinaryPrimitives.ReadInt16LittleEndian(head[14..]) != 16)
                {
                    throw new InvalidDataException("Only WAV files of 16 bit stereo can be read.");
                }

                rate = BinaryPrimitives.ReadInt32LittleEndian(head[4..]);
            }
            else if (head[..4].SequenceEqual("LIST"u8) && size is > 12 and < 4096)
            {
                // "INFO", then "ICMT", its size and the comment, which is all that is ever in our files.
                var list = new byte[size];
                Fill(stream, list);
                comment = Encoding.ASCII.GetString(list, 12, list.Length - 12).TrimEnd('\0');
            }

            stream.Position = next;
        }
    }

    private static void Fill(Stream stream, Span<byte> bytes)
    {
        if (stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) < bytes.Length)
        {
            throw new InvalidDataException("The WAV file is cut off.");
        }
    }
}
