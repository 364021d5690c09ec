/*
 * Packs samples without loss into a FLAC file. Write cuts them into blocks and encodes these
 * first, because Form and SeekPoints need their finished lengths. WriteBlock tries four ways to
 * store a stereo pair, takes the lightest by FlacChannel.Weight and lets BitWriter pack the bits.
 * The file then gets its mark, three parts that describe it, and the blocks in order.
 */
using System.Buffers.Binary;
using System.Text;
using Quorvel.Engine.Audio;

namespace Quorvel.SoundForge.Mastering;

/// <summary>Writes stereo sound of 16 bits as FLAC files: less than half as large as the samples, which come back unchanged.</summary>
public static class FlacWriter
{
    private const int BlockFrames = FlacHeader.BlockFrames;

    /// <param name="stereo">Left and right in turn.</param>
    /// <param name="tags">Each as key=value.</param>
    public static void Write(string path, short[] stereo, int rate, params string[] tags)
    {
        var frames = stereo.Length / 2;
        // A frame is a left and a right sample, hence twice the size. The last block alone may be
        // shorter. Select also passes the index, which becomes the block's number.
        var blocks = stereo.Chunk(2 * BlockFrames).Select(WriteBlock).ToArray();

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Whoever looks at the folder meanwhile must find whole files only.
        var unfinished = path + ".new";
        using (var file = File.Create(unfinished))
        {
            file.Write("fLaC"u8);
            WritePart(file, 0, Form(blocks, frames, rate));
            WritePart(file, 3, SeekPoints(blocks, frames));
            // Kind 4 with the highest bit set, which tells a reader that the blocks follow; a part
            // added later must go before this one.
            WritePart(file, 0x84, Comments(tags));
            foreach (var block in blocks)
            {
                file.Write(block);
            }
        }

        File.Move(unfinished, path, overwrite: true);
    }

    private static void WritePart(Stream file, byte kind, byte[] content)
    {
        var head = new byte[4];
        // One byte of kind and three of length, so the content must stay under 16 MB.
        BinaryPrimitives.WriteInt32BigEndian(head, kind << 24 | content.Length);
        file.Write(head);
        file.Write(content);
    }

    private static byte[] Form(byte[][] blocks, int frames, int rate)
    {
        var bits = new BitWriter();
        bits.Write(BlockFrames, 16);
        bits.Write(BlockFrames, 16);
        // Smallest and largest block in bytes. Min throws if there is no block, so the sound needs
        // at least one sample.
        bits.Write(blocks.Min(block => block.Length), 24);
        bits.Write(blocks.Max(block => block.Length), 24);
        bits.Write(rate, 20);
        // Two channels of 16 bits; each is written less one.
        bits.Write(1, 3);
        bits.Write(15, 5);
        bits.Write(frames, 36);
        // No check sum of the whole.
        return [.. bits.ToArray(), .. new byte[16]];
    }

    private static byte[] SeekPoints(byte[][] blocks, int frames)
    {
        var bits = new BitWriter();
        var place = 0L;
        for (var i = 0; i < blocks.Length; i++)
        {
            // First frame and place are 64 bits long; they are written in halves, the upper one 0.
            // The place counts from the first block, not from the start of the file.
            bits.Write(0, 32);
            bits.Write(i * BlockFrames, 32);
            bits.Write(0, 32);
            bits.Write(place, 32);
            bits.Write(Math.Min(BlockFrames, frames - i * BlockFrames), 16);
            place += blocks[i].Length;
        }

        return bits.ToArray();
    }

    private static byte[] Comments(string[] tags)
    {
        using var memory = new MemoryStream();
        using var writer = new BinaryWriter(memory);
        WriteText("SoundForge");
        writer.Write(tags.Length);
        Array.ForEach(tags, WriteText);
        return memory.ToArray();

        void WriteText(string text)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            // The length is in bytes, not characters. BinaryWriter puts the low byte first, as
            // FLAC wants in this part, unlike the others.
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }
    }

    private static byte[] WriteBlock(short[] stereo, int number)
    {
        var length = stereo.Length / 2;
        var left = Pick((l, _) => l, 16);
        var right = Pick((_, r) => r, 16);
        // The halving drops the lowest bit, but the difference has the same one. From 3 and 2 come
        // 2 and 1; a reader forms 2 * 2 + 1 = 5, then (5 + 1) / 2 = 3 and (5 - 1) / 2 = 2.
        var middle = Pick((l, r) => l + r >> 1, 16);
        // It needs a bit more than a sample: 32767 less -32768 is 65535.
        var difference = Pick((l, r) => l - r, 17);
        (int Kind, FlacChannel First, FlacChannel Second)[] ways =
            [(1, left, right), (8, left, difference), (9, difference, right), (10, middle, difference)];
        // Weights estimate the size without encoding. On a tie the first way wins, left and right
        // on their own.
        var (kind, first, second) = ways.MinBy(way => way.First.Weight + way.Second.Weight);

        var bits = new BitWriter();
        // The mark of a block, then: its length is told below, rate and size are those of the file.
        bits.Write(0xFFF8, 16);
        bits.Write(0x70, 8);
        bits.Write(kind, 4);
        bits.Write(0, 4);
        // FLAC writes the block number in the manner of UTF-8: 200 becomes C3 88. As it passes
        // through a char, it must stay below 0xD800, where the surrogates begin.
        foreach (var part in Encoding.UTF8.GetBytes([(char)number]))
        {
            bits.Write(part, 8);
        }

        bits.Write(length - 1, 16);
        // BitWriter sums over all bytes so far, so this check covers the head and must come before
        // the channels; the last one covers the whole block, this check included.
        bits.WriteCheck(8, 0x07);
        first.Write(bits);
        second.Write(bits);
        bits.WriteCheck(16, 0x8005);
        return bits.ToArray();

        FlacChannel Pick(Func<int, int, int> choose, int size) =>
            new([.. Enumerable.Range(0, length).Select(i => choose(stereo[2 * i], stereo[2 * i + 1]))], size);
    }
}
