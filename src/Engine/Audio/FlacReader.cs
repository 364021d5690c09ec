namespace Quorvel.Engine.Audio;

/// <summary>Reads samples from any place of one of our FLAC files.</summary>
internal sealed class FlacReader(Stream stream, FlacHeader header)
{
    /// <summary>How a sample follows from those before it, the nearest first, by the order of the prediction.</summary>
    private static readonly int[][] Predictions = [[], [1], [2, -1], [3, -3, 1], [4, -6, 4, -1]];

    private readonly int[] first = new int[FlacHeader.BlockFrames];
    private readonly int[] second = new int[FlacHeader.BlockFrames];
    private byte[] bytes = [];
    private int block = -1;

    /// <summary>Fills a span with stereo samples from a frame on; after the last frame comes the first.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public void Read(int frame, Span<short> stereo)
    {
        while (stereo.Length > 0)
        {
            if (block != frame / FlacHeader.BlockFrames)
            {
                block = frame / FlacHeader.BlockFrames;
                ReadBlock();
            }

            var start = frame % FlacHeader.BlockFrames;
            var count = Math.Min(stereo.Length / 2, LengthOf(block) - start);
            for (var i = 0; i < count; i++)
            {
                stereo[2 * i] = (short)first[start + i];
                stereo[2 * i + 1] = (short)second[start + i];
            }

            stereo = stereo[(2 * count)..];
            frame = (frame + count) % header.Frames;
        }
    }

    private int LengthOf(int index) => Math.Min(FlacHeader.BlockFrames, header.Frames - index * FlacHeader.BlockFrames);

    private void ReadBlock()
    {
        var size = (int)(header.Blocks[block + 1] - header.Blocks[block]);
        if (bytes.Length < size)
        {
            bytes = new byte[size * 5 / 4];
        }

        stream.Position = header.Blocks[block];
        stream.ReadExactly(bytes, 0, size);

        var bits = new BitReader(bytes.AsSpan(0, size));
        bits.Read(24);
        var channels = bits.Read(4);
        bits.Read(4);
        // The number of the block is written like a character in UTF-8; the length and a check sum follow.
        for (var rest = bits.Read(8) << 1; (rest & 0x180) == 0x180; rest <<= 1)
        {
            bits.Read(8);
        }

        bits.Read(24);
        var length = LengthOf(block);
        ReadChannel(ref bits, first.AsSpan(0, length), channels == 9 ? 17 : 16);
        ReadChannel(ref bits, second.AsSpan(0, length), channels is 8 or 10 ? 17 : 16);
        Separate(channels, length);
    }

    private static void ReadChannel(ref BitReader bits, Span<int> samples, int size)
    {
        var order = (bits.Read(8) >> 1) - 8;
        if (order < 0 || order >= Predictions.Length || order > samples.Length)
        {
            throw new InvalidDataException("The FLAC file is damaged.");
        }

        for (var i = 0; i < order; i++)
        {
            samples[i] = bits.ReadSigned(size);
        }

        var part = Math.Max(samples.Length >> bits.Read(6), 1);
        for (var i = order; i < samples.Length;)
        {
            var width = bits.Read(4);
            for (var end = Math.Min(i / part * part + part, samples.Length); i < end; i++)
            {
                samples[i] = bits.ReadRice(width);
            }
        }

        Predict(samples, Predictions[order]);
    }

    private static void Predict(Span<int> samples, int[] prediction)
    {
        for (var i = prediction.Length; i < samples.Length; i++)
        {
            var sample = samples[i];
            for (var j = 0; j < prediction.Length; j++)
            {
                sample += prediction[j] * samples[i - 1 - j];
            }

            samples[i] = sample;
        }
    }

    /// <summary>Where both sides are alike, one channel or both hold their difference or their middle.</summary>
    private void Separate(int channels, int length)
    {
        for (var i = 0; i < length; i++)
        {
            var (a, b) = (first[i], second[i]);
            (first[i], second[i]) = channels switch
            {
                8 => (a, a - b),
                9 => (a + b, b),
                10 => (a + (b + (b & 1)) / 2, a - (b - (b & 1)) / 2),
                _ => (a, b),
            };
        }
    }
}
