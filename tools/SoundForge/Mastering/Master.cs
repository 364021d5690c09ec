/*
 * Takes a rendered mix to a finished Sound. Tone filters the mix in place, FoldTail and CutLoop
 * make seamless loops in new arrays, and Finish scales, limits and, unless the sound loops, trims
 * it. Finish measures loudness first, so tone and loop must be done before it for the gain to fit.
 */
using Quorvel.Engine.Audio;
using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Mastering;

/// <summary>The way from a mix to a finished sound: tone, loop, loudness, limiter, ending.</summary>
public static class Master
{
    /// <summary>Music is rendered this much longer than it is.</summary>
    public const float TailSeconds = 8;

    /// <summary>A looped effect has settled after this time; it is also how long its ends are blended.</summary>
    public const float SettleSeconds = .25f;

    private const float EndLevel = .00079f;

    public static void Tone(Mix mix, float air)
    {
        Tone(mix.Left, air);
        Tone(mix.Right, air);
    }

    /// <summary>What rings on after the last bar is heard in the first ones.</summary>
    public static (float[] Left, float[] Right) FoldTail(Mix mix, int length) =>
        (FoldTail(mix.Left, length), FoldTail(mix.Right, length));

    public static (float[] Left, float[] Right) CutLoop(Mix mix, int length) =>
        (CutLoop(mix.Left, length), CutLoop(mix.Right, length));

    /// <summary>
    /// The gain is the distance to the target in decibels: -22 measured and -16 wanted give
    /// 10^(6/20), about 2. Both arrays are changed in place by the same factor, which keeps the
    /// stereo balance.
    /// </summary>
    public static Sound Finish(float[] left, float[] right, float lufs, bool isMusic, bool loops)
    {
        var loudness = new Loudness(left, right);
        var gain = MathF.Pow(10, (lufs - (isMusic ? loudness.Whole : loudness.Loudest)) / 20);
        var loudest = 0f;
        foreach (var samples in new[] { left, right })
        {
            foreach (ref var sample in samples.AsSpan())
            {
                sample *= gain;
                loudest = Math.Max(loudest, MathF.Abs(sample));
            }

            SoftLimiter.Apply(samples);
        }

        if (!loops)
        {
            // Both channels are cut at the later end, as Sound takes its length from the left one
            // alone. A loop is spared, since a fade would open a gap at its seam.
            var end = Math.Max(End(left), End(right));
            left = FadeOut(left, end);
            right = FadeOut(right, end);
        }

        return new Sound(left, right, loudest);
    }

    private static void Tone(float[] samples, float air)
    {
        var rumble = new StateVariableFilter(FilterKind.High, .7f);
        rumble.Tune(30);
        rumble.Run(samples);
        if (air == 0)
        {
            return;
        }

        var body = new OnePole(1200);
        var more = MathF.Pow(10, air / 20) - 1;
        foreach (ref var sample in samples.AsSpan())
        {
            sample += more * (sample - body.Run(sample));
        }
    }

    private static float[] FoldTail(float[] samples, int length)
    {
        // The range makes a copy, so the mix stays whole. The tail may not be longer than length,
        // or the index below leaves the loop.
        var loop = samples[..length];
        var tail = samples.Length - length;
        var fade = Mix.Rate;
        for (var i = 0; i < tail; i++)
        {
            loop[i] += samples[length + i] * Math.Min(1, (float)(tail - i) / fade);
        }

        return loop;
    }

    private static float[] CutLoop(float[] samples, int length)
    {
        var start = (int)(SettleSeconds * Mix.Rate);
        var loop = samples[start..(start + length)];
        for (var i = 0; i < start; i++)
        {
            var share = (float)i / start;
            // At i = 0 this is samples[start + length], the very sample that follows the loop's
            // last one, so the jump back is smooth. Needs length + 2 * start samples.
            loop[i] = loop[i] * share + samples[start + length + i] * (1 - share);
        }

        return loop;
    }

    /// <summary>Where the sound stays under -62 dB.</summary>
    private static int End(float[] samples)
    {
        var end = samples.Length;
        while (end > 0 && MathF.Abs(samples[end - 1]) < EndLevel)
        {
            end--;
        }

        return end;
    }

    private static float[] FadeOut(float[] samples, int end)
    {
        samples = samples[..end];
        // Fades 15 % of the sound, but at least 20 ms and never more than there is: 2 s fade over
        // .3 s.
        var fade = Math.Min(end, Math.Max((int)(.15f * end), Mix.Rate / 50));
        for (var i = 0; i < fade; i++)
        {
            samples[end - 1 - i] *= .5f - .5f * MathF.Cos(MathF.PI * i / fade);
        }

        return samples;
    }
}
