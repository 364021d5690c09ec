using System.Numerics;
using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Inspection;

/// <summary>How strong each frequency is in a short piece of a sound. The size is a power of two.</summary>
public sealed class Spectrum(int size)
{
    private readonly Complex[] values = new Complex[size];
    private readonly Complex[] turns = [.. Enumerable.Range(0, size / 2).Select(i => Complex.FromPolarCoordinates(1, -2 * Math.PI * i / size))];
    private readonly float[] energies = new float[size / 2];

    public int Size => size;

    public float Hertz(int band) => (float)band * Mix.Rate / size;

    /// <summary>The energies of the bands in the samples from a place on, which may begin before them. They last until the next call.</summary>
    public ReadOnlySpan<float> Measure(ReadOnlySpan<float> samples, int start)
    {
        var shift = 32 - BitOperations.Log2((uint)size);
        for (var i = 0; i < size; i++)
        {
            var at = start + i;
            var window = .5 - .5 * Math.Cos(2 * Math.PI * i / size);
            values[Reverse((uint)i) >> shift] = at >= 0 && at < samples.Length ? samples[at] * window : 0;
        }

        for (var half = 1; half < size; half *= 2)
        {
            for (var first = 0; first < size; first += 2 * half)
            {
                for (var i = first; i < first + half; i++)
                {
                    var turned = turns[(i - first) * (size / 2 / half)] * values[i + half];
                    values[i + half] = values[i] - turned;
                    values[i] += turned;
                }
            }
        }

        for (var i = 0; i < energies.Length; i++)
        {
            var strength = values[i].Magnitude * 4 / size;
            energies[i] = (float)(strength * strength);
        }

        return energies;
    }

    private static uint Reverse(uint bits)
    {
        uint reversed = 0;
        for (var i = 0; i < 32; i++, bits >>= 1)
        {
            reversed = reversed << 1 | bits & 1;
        }

        return reversed;
    }
}
