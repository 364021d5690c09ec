using Quorvel.SoundForge.Patches;

namespace Quorvel.SoundForge.Synthesis;

/// <summary>A string as a loop of samples that loses a little brightness and strength each time round (Karplus-Strong).</summary>
public static class PluckedString
{
    public static void Fill(Span<float> samples, float hertz, Tone tone, float decayFactor, ref RandomNumbers random)
    {
        // The softening filter delays the loop by this share of a sample.
        var soft = (1 - tone.Brightness) / 2;
        var gain = MathF.Pow(10, -3 / (hertz * tone.Decay * decayFactor));
        var length = Mix.Rate / hertz - soft;
        // An all-pass gives the rest of the length; it is at its best between .1 and 1.1 samples.
        var whole = (int)(length - .1f);
        var rest = length - whole;
        var allPass = (1 - rest) / (1 + rest);

        var loop = Pluck(whole, tone.PluckNoise, ref random);
        float last = 0, lastIn = 0, lastOut = 0;
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            var sample = loop[at];
            samples[i] = sample;
            var softened = gain * ((1 - soft) * sample + soft * last);
            last = sample;
            lastOut = allPass * (softened - lastOut) + lastIn;
            lastIn = softened;
            loop[at] = lastOut;
            if (++at == loop.Length)
            {
                at = 0;
            }
        }
    }

    /// <summary>The string pulled aside at 22 % of its length, with a little noise; mean 0, RMS .5.</summary>
    private static float[] Pluck(int length, float noise, ref RandomNumbers random)
    {
        var shape = new float[length];
        for (var i = 0; i < length; i++)
        {
            var place = (i + .5f) / length;
            shape[i] = (place < .22f ? place / .22f : (1 - place) / .78f) + noise * random.Signed();
        }

        var mean = shape.Average();
        var strength = MathF.Sqrt(shape.Average(value => (value - mean) * (value - mean)));
        for (var i = 0; i < length; i++)
        {
            shape[i] = (shape[i] - mean) * .5f / strength;
        }

        return shape;
    }
}
