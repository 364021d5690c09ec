namespace Quorvel.SoundForge.Mastering;

/// <summary>A block of samples of one channel, written as what is left when each is guessed from those before it.</summary>
internal sealed class FlacChannel
{
    private const int HighestOrder = 4;

    private readonly int size;
    private readonly int order;
    private readonly int[] rest;

    /// <param name="size">The bits of a sample.</param>
    public FlacChannel(int[] samples, int size)
    {
        this.size = size;
        rest = samples;
        Weight = Weigh(samples);
        var differences = samples;
        for (var i = 1; i <= HighestOrder && i < samples.Length; i++)
        {
            differences = Subtract(differences, i);
            // The first samples have too few before them and stay.
            differences[i - 1] = samples[i - 1];
            if (Weigh(differences) is var weight && weight < Weight)
            {
                (order, rest, Weight) = (i, differences, weight);
            }
        }
    }

    /// <summary>Grows with the room that the channel takes.</summary>
    public long Weight { get; }

    public void Write(BitWriter bits)
    {
        bits.Write(8 + order << 1, 8);
        for (var i = 0; i < order; i++)
        {
            bits.Write(rest[i], size);
        }

        // Short parts follow the loudness; a short block is one part.
        var halvings = rest.Length % 256 == 0 ? int.Log2(rest.Length / 256) : 0;
        bits.Write(halvings, 6);
        var part = rest.Length >> halvings;
        for (var start = 0; start < rest.Length; start += part)
        {
            WritePart(bits, rest.AsSpan(Math.Max(start, order)..(start + part)));
        }
    }

    private static void WritePart(BitWriter bits, ReadOnlySpan<int> part)
    {
        // What is left gathers around nothing, so most numbers are short: the width follows from the mean.
        var sum = 0L;
        foreach (var value in part)
        {
            sum += Math.Abs((long)value);
        }

        var lowBits = (int)Math.Min(long.Log2(sum * 11 / 8 / Math.Max(part.Length, 1) + 1), 14);
        bits.Write(lowBits, 4);
        foreach (var value in part)
        {
            bits.WriteRice(value, lowBits);
        }
    }

    private static int[] Subtract(int[] values, int order)
    {
        var differences = (int[])values.Clone();
        for (var i = order; i < values.Length; i++)
        {
            differences[i] = values[i] - values[i - 1];
        }

        return differences;
    }

    private static long Weigh(int[] values)
    {
        var weight = 0L;
        foreach (var value in values)
        {
            weight += Math.Abs((long)value);
        }

        return weight;
    }
}
