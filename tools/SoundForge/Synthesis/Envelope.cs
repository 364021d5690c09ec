/*
 * Multiplies a note's samples in place by its loudness curve. Apply runs a straight attack, an
 * exponential fall towards the sustain level and an exponential release, then lays the tremolo
 * over the result in a second pass. Its fade factors come from FadePerSample, which Oscillator
 * also uses for its resonators.
 */
using Quorvel.SoundForge.Patches;

namespace Quorvel.SoundForge.Synthesis;

/// <summary>The course of a note's loudness: rise, fall towards the held level, release; and the tremolo on it.</summary>
public readonly struct Envelope(Layer layer, float held)
{
    public void Apply(Span<float> samples)
    {
        var tone = layer.Tone;
        var fadesByItself = tone.Shape is Shape.Modes or Shape.Pluck;
        // These shapes already die away in Oscillator; a sustain of 1 cancels the fall here, so
        // they do not decay twice.
        var sustain = fadesByItself ? 1 : tone.Sustain;
        var rise = (int)(tone.Attack * Mix.Rate);
        var release = tone.IsHeld ? (int)(held * Mix.Rate) : int.MaxValue;
        var fall = FadePerSample(tone.Decay * layer.DecayFactor);
        var fade = FadePerSample(tone.Release);

        var falling = 1.0;
        var fading = 1.0;
        var level = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            // From here level stays as it was: a note released halfway through its attack fades
            // from about .5.
            if (i >= release)
            {
                fading *= fade;
            }
            else if (i < rise)
            {
                level = (float)i / rise;
            }
            else
            {
                level = sustain + (1 - sustain) * (float)falling;
                falling *= fall;
            }

            samples[i] *= level * (float)fading;
        }

        if (tone.TremoloDepth > 0)
        {
            var turn = 2 * MathF.PI * tone.TremoloRate / Mix.Rate;
            for (var i = 0; i < samples.Length; i++)
            {
                samples[i] *= 1 - tone.TremoloDepth * (.5f - .5f * MathF.Cos(i * turn));
            }
        }
    }

    /// <summary>The factor that takes a level down by 60 dB in the given time.</summary>
    public static double FadePerSample(double seconds) => Math.Pow(10, -3 / (seconds * Mix.Rate));
}
