using System.Numerics;

namespace Quorvel.Engine;

/// <summary>
/// Repeatable random numbers. Its whole state is one number that can be read and put back,
/// and neighbouring seeds give unrelated sequences.
/// </summary>
public sealed class RandomSource(int seed)
{
    /// <summary>The one the whole game draws from, on the main thread.</summary>
    public static RandomSource Shared { get; } = new(Environment.TickCount);

    public ulong State { get; set; } = Start(seed);

    public void Seed(int seed) => State = Start(seed);

    /// <summary>A whole number from min up to, but without, end. Min when there is no other.</summary>
    public int Int(int min, int end)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(end, min);
        return (int)(min + (long)Math.BigMul(Next(), (ulong)((long)end - min), out _));
    }

    /// <summary>A number from min to max; both can come up.</summary>
    public float Float(float min, float max)
    {
        const int steps = (1 << 24) - 1;
        return (float)double.Lerp(min, max, (double)(Next() >> 40) / steps);
    }

    /// <summary>Evenly spread over the disc of radius 1.</summary>
    public Vector2 PointInCircle() => Direction() * MathF.Sqrt(Float(0, 1));

    /// <summary>Evenly spread over the surface of the ball of radius 1.</summary>
    public Vector3 PointOnSphere()
    {
        var z = Float(-1, 1);
        return new Vector3(Direction() * MathF.Sqrt(1 - (z * z)), z);
    }

    private Vector2 Direction()
    {
        var (sin, cos) = MathF.SinCos(Float(0, MathF.Tau));
        return new Vector2(cos, sin);
    }

    // SplitMix64: a counter with an odd step, hashed.
    private ulong Next() => Hash(State += 0x9e3779b97f4a7c15);

    private static ulong Start(int seed) => Hash((uint)seed + 0x9e3779b97f4a7c15);

    private static ulong Hash(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xbf58476d1ce4e5b9;
        value = (value ^ (value >> 27)) * 0x94d049bb133111eb;
        return value ^ (value >> 31);
    }
}
