namespace Quorvel.SoundForge.Mastering;

/// <summary>Writes numbers that are a few bits long, the highest bit first.</summary>
internal sealed class BitWriter
{
    private readonly List<byte> bytes = [];
    private ulong bits;
    private int count;

    public void Write(long value, int size)
    {
        bits = bits << size | (ulong)value & (1UL << size) - 1;
        for (count += size; count >= 8; count -= 8)
        {
            bytes.Add((byte)(bits >> (count - 8)));
        }
    }

    /// <summary>A number whose high part is a row of zeros; its lowest bit is the sign.</summary>
    public void WriteRice(int value, int lowBits)
    {
        var folded = value << 1 ^ value >> 31;
        for (var zeros = folded >> lowBits; zeros > 0; zeros -= 32)
        {
            Write(0, Math.Min(zeros, 32));
        }

        Write(1, 1);
        Write(folded, lowBits);
    }

    /// <summary>Fills the last byte and adds the remainder of all before it, by which a reader finds damage.</summary>
    public void WriteCheck(int size, int polynomial)
    {
        Write(0, (8 - count) % 8);
        var rest = 0;
        foreach (var value in bytes)
        {
            rest ^= value << (size - 8);
            for (var i = 0; i < 8; i++)
            {
                rest = rest << 1 ^ (rest >> (size - 1) & 1) * polynomial;
            }
        }

        Write(rest, size);
    }

    public byte[] ToArray() => [.. bytes];
}
