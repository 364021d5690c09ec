using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Quorvel.Engine.Audio;

/// <summary>
/// Reads stereo sound of 16 bits faster or slower than it was recorded. Sixteen samples around each place are weighed (a windowed
/// sinc): reading only the nearest two would add harsh mirror tones.
/// </summary>
internal static class Resampler
{
    /// <summary>How many frames are looked at before and after a place.</summary>
    public const int Reach = Taps / 2;

    private const int Taps = 16;
    private const int Phases = 512;

    /// <summary>Share of the frequencies that pass; the rest could only come back mirrored.</summary>
    private const double PassBand = .92;

    private static readonly float[] Weights = MakeWeights();

    /// <summary>Adds the source from a place on to the target, and moves the place.</summary>
    /// <param name="wraps">After the last frame comes the first again; otherwise silence.</param>
    /// <returns>False when the source has ended.</returns>
    public static bool Add(Span<float> target, short[] source, bool wraps, ref double place, double step, float gain)
    {
        var frames = source.Length / 2;
        if (frames == 0)
        {
            return false;
        }

        gain /= 1 << 15;
        Span<short> around = stackalloc short[2 * Taps];
        for (var i = 0; i < target.Length; i += 2)
        {
            if (place >= frames)
            {
                if (!wraps)
                {
                    return false;
                }

                place %= frames;
            }

            var whole = (int)place;
            var phase = (int)((place - whole) * Phases + .5);
            place += step;
            if (phase == 0)
            {
                target[i] += source[2 * whole] * gain;
                target[i + 1] += source[2 * whole + 1] * gain;
                continue;
            }

            var first = whole - Reach + 1;
            ReadOnlySpan<short> samples = around;
            if (first >= 0 && first + Taps <= frames)
            {
                samples = source.AsSpan(2 * first, 2 * Taps);
            }
            else
            {
                Gather(around, source, first, frames, wraps);
            }

            var sum = Weigh(samples, Weights.AsSpan(phase * 2 * Taps, 2 * Taps));
            target[i] += (sum[0] + sum[2]) * gain;
            target[i + 1] += (sum[1] + sum[3]) * gain;
        }

        return true;
    }

    private static Vector128<float> Weigh(ReadOnlySpan<short> samples, ReadOnlySpan<float> weights)
    {
        var eights = MemoryMarshal.Cast<short, Vector128<short>>(samples);
        var weightEights = MemoryMarshal.Cast<float, Vector256<float>>(weights);
        var sum = Vector256<float>.Zero;
        for (var i = 0; i < eights.Length; i++)
        {
            var (lower, upper) = Vector128.Widen(eights[i]);
            sum += Vector256.ConvertToSingle(Vector256.Create(lower, upper)) * weightEights[i];
        }

        return sum.GetLower() + sum.GetUpper();
    }

    /// <summary>Collects the frames around a place near the beginning or end.</summary>
    private static void Gather(Span<short> around, short[] source, int first, int frames, bool wraps)
    {
        for (var i = 0; i < Taps; i++)
        {
            var frame = first + i;
            if (wraps)
            {
                frame = (frame % frames + frames) % frames;
            }

            var exists = frame >= 0 && frame < frames;
            around[2 * i] = exists ? source[2 * frame] : (short)0;
            around[2 * i + 1] = exists ? source[2 * frame + 1] : (short)0;
        }
    }

    /// <summary>For each phase between two frames the weights of those around it, each twice: for left and right.</summary>
    private static float[] MakeWeights()
    {
        var weights = new float[(Phases + 1) * 2 * Taps];
        for (var phase = 0; phase <= Phases; phase++)
        {
            var sum = 0.0;
            var row = new double[Taps];
            for (var i = 0; i < Taps; i++)
            {
                var distance = i - (Reach - 1) - (double)phase / Phases;
                var window = Math.Cos(Math.PI * distance / (2 * Reach + .1));
                var x = Math.PI * PassBand * distance;
                row[i] = (x == 0 ? 1 : Math.Sin(x) / x) * window * window;
                sum += row[i];
            }

            for (var i = 0; i < 2 * Taps; i++)
            {
                weights[phase * 2 * Taps + i] = (float)(row[i / 2] / sum);
            }
        }

        return weights;
    }
}
