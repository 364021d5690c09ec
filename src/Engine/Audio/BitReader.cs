using System.Buffers.Binary;
using System.Numerics;

namespace Quorvel.Engine.Audio;

/// <summary>Reads numbers that are a few bits long, the highest bit first.</summary>
internal ref struct BitReader(ReadOnlySpan<byte> bytes)
{
    private readonly ReadOnlySpan<byte> bytes = bytes;

    /// <summary>The next bits, from the highest down; so many of them are valid.</summary>
    private ulong bits;
    private int count;
    private int position;

    public int Read(int size)
    {
        Fill();
        var value = (int)(bits >> 1 >> (63 - size));
        Skip(size);
        return value;
    }

    public int ReadSigned(int size) => Read(size) << (32 - size) >> (32 - size);

    /// <summary>A number whose high part is a row of zeros; its lowest bit is the sign.</summary>
    public int ReadRice(int lowBits)
    {
        var high = 0;
        Fill();
        while (BitOperations.LeadingZeroCount(bits) >= count)
        {
            high += count;
            Skip(count);
            Fill();
        }

        var zeros = BitOperations.LeadingZeroCount(bits);
        Skip(zeros + 1);
        var value = high + zeros << lowBits | Read(lowBits);
        return value >> 1 ^ -(value & 1);
    }

    private void Skip(int size)
    {
        bits = size == 64 ? 0 : bits << size;
        count -= size;
    }

    /// <summary>Makes at least 32 bits valid, where there are as many.</summary>
    private void Fill()
    {
        if (count >= 32)
        {
            return;
        }

        if (position + 4 <= bytes.Length)
        {
            bits |= (ulong)BinaryPrimitives.ReadUInt32BigEndian(bytes[position..]) << (32 - count);
            position += 4;
            count += 32;
            return;
        }

        for (; position < bytes.Length && count <= 56; position++, count += 8)
        {
            bits |= (ulong)bytes[position] << (56 - count);
        }

        if (count <= 0)
        {
            throw new InvalidDataException("The FLAC file is damaged.");
        }
    }
}
