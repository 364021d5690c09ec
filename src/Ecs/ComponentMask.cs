/*
 * Packs a set of component indices into one 256-bit vector, four words of 64 bits, so that set
 * operations and comparisons touch the whole set at once. With and Without return a new mask and
 * leave the old one as it was, which lets Entity keep the mask from before a change beside the one
 * after it. A loop works on the enumerator's own copy of the bits, so Entity.Destroy can shrink
 * its mask while walking it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Quorvel.Ecs;

/// <summary>A set of component indices from 0 to 255, enumerated in ascending order.</summary>
public readonly struct ComponentMask : IEquatable<ComponentMask>
{
    public const int Capacity = 256;

    /// <summary>
    /// One ready mask per index; an index outside 0 to 255 fails on this array's bounds check.
    /// </summary>
    private static readonly Vector256<ulong>[] Bits = CreateBits();

    private readonly Vector256<ulong> bits;

    private ComponentMask(Vector256<ulong> bits) => this.bits = bits;

    public bool IsEmpty => bits == Vector256<ulong>.Zero;

    public int Count
    {
        get
        {
            var count = 0;
            for (var word = 0; word < 4; word++)
            {
                count += BitOperations.PopCount(bits[word]);
            }

            return count;
        }
    }

    public static ComponentMask Of(params ReadOnlySpan<int> indices)
    {
        var mask = default(ComponentMask);
        foreach (var index in indices)
        {
            mask = mask.With(index);
        }

        return mask;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ComponentMask With(int index) => new(bits | Bits[index]);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ComponentMask Without(int index) => new(Vector256.AndNot(bits, Bits[index]));

    /// <summary>
    /// True for an empty other, whereas HasAny is false for one; Matcher has to allow for both.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool HasAll(in ComponentMask other) => (bits & other.bits) == other.bits;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool HasAny(in ComponentMask other) => (bits & other.bits) != Vector256<ulong>.Zero;

    public static ComponentMask operator |(ComponentMask a, ComponentMask b) => new(a.bits | b.bits);

    public bool Equals(ComponentMask other) => bits == other.bits;
    public override bool Equals(object? obj) => obj is ComponentMask other && Equals(other);
    public override int GetHashCode() => HashCode.Combine(bits[0], bits[1], bits[2], bits[3]);

    public Enumerator GetEnumerator() => new(bits);

    private static Vector256<ulong>[] CreateBits()
    {
        var bits = new Vector256<ulong>[Capacity];
        for (var index = 0; index < Capacity; index++)
        {
            // The upper bits pick the word, the lower six the bit: index 70 gives word 1, bit 6.
            bits[index] = Vector256<ulong>.Zero.WithElement(index >> 6, 1UL << (index & 63));
        }

        return bits;
    }

    public struct Enumerator
    {
        private readonly Vector256<ulong> bits;
        private ulong rest;
        private int word;

        internal Enumerator(Vector256<ulong> bits)
        {
            this.bits = bits;
            rest = bits[0];
        }

        public int Current { get; private set; }

        public bool MoveNext()
        {
            while (rest == 0)
            {
                if (++word == 4)
                {
                    return false;
                }

                rest = bits[word];
            }

            Current = (word << 6) + BitOperations.TrailingZeroCount(rest);
            // Clears the lowest set bit, the one just reported: 0b1100 becomes 0b1000.
            rest &= rest - 1;
            return true;
        }
    }
}
