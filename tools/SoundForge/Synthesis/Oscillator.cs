/*
 * Writes the raw wave of one layer into a span, by a method chosen from the tone's shape. Noise
 * takes random numbers, Modes sums decaying resonators in Strike, Pluck goes to PluckedString, and
 * the other shapes go through Turn. Turn advances a phase counted in turns, asks StepAt for the
 * pitch once a block and Wave for each sample. ToneRenderer calls Fill before filters and
 * envelope.
 */
using Quorvel.SoundForge.Patches;

namespace Quorvel.SoundForge.Synthesis;

/// <summary>The raw sound of a tone, before filters and envelope.</summary>
public static class Oscillator
{
    /// <summary>The pitch is worked out once for so many samples and moves in straight lines between.</summary>
    private const int Step = 16;

    /// <summary>No partial above this: it would only be heard as hiss, or come back mirrored.</summary>
    private const float HighestPartial = 18000;

    /// <summary>
    /// Overwrites whatever the reused buffer held. Only the shapes drawn by Turn use phase, and
    /// noise ignores hertz too.
    /// </summary>
    public static void Fill(Span<float> samples, Layer layer, float hertz, float phase, ref RandomNumbers random)
    {
        switch (layer.Tone.Shape)
        {
            case Shape.Noise:
                foreach (ref var sample in samples)
                {
                    sample = random.Signed();
                }

                break;
            case Shape.Modes:
                Strike(samples, layer, hertz);
                break;
            case Shape.Pluck:
                PluckedString.Fill(samples, hertz, layer.Tone, layer.DecayFactor, ref random);
                break;
            default:
                Turn(samples, layer.Tone, hertz, phase);
                break;
        }
    }

    private static void Strike(Span<float> samples, Layer layer, float hertz)
    {
        samples.Clear();
        foreach (var partial in layer.Tone.Partials)
        {
            if (hertz * partial.Ratio > HighestPartial)
            {
                continue;
            }
            // A resonator: each sample follows from the two before it.
            var fade = Envelope.FadePerSample(layer.Tone.Decay * layer.DecayFactor * partial.Decay);
            var turn = 2 * Math.PI * hertz * partial.Ratio / Mix.Rate;
            // The recurrence gives level * fade^n * sin(n * turn) without a sine call per sample.
            // It starts from sample 0, which is 0, and sample 1, held in current, so the loop
            // begins at 1.
            var again = 2 * fade * Math.Cos(turn);
            var back = fade * fade;
            double last = 0, current = partial.Level * fade * Math.Sin(turn);
            for (var i = 1; i < samples.Length; i++)
            {
                samples[i] += (float)current;
                (last, current) = (current, again * current - back * last);
            }
        }
    }

    private static void Turn(Span<float> samples, Tone tone, float hertz, float phase)
    {
        var shape = tone.Shape;
        var width = tone.PulseWidth;
        var position = (double)phase;
        var modulator = phase * (double)tone.ModulatorRatio;
        var step = StepAt(tone, hertz, 0);
        var strength = tone.ModulatorStrength?.At(0) ?? 0;
        for (var start = 0; start < samples.Length; start += Step)
        {
            // This is the time at the block's end. Pitch and strength move from their values at
            // the start towards those there, so sample 8 of 16 gets the halfway value and blocks
            // join without a step.
            var time = (float)(start + Step) / Mix.Rate;
            var nextStep = StepAt(tone, hertz, time);
            var nextStrength = tone.ModulatorStrength?.At(time) ?? 0;
            var block = samples.Slice(start, Math.Min(Step, samples.Length - start));
            for (var i = 0; i < block.Length; i++)
            {
                var share = (float)i / Step;
                var increment = step + (nextStep - step) * share;
                block[i] = shape == Shape.Fm
                    ? MathF.Sin(2 * MathF.PI * (float)position
                        + (strength + (nextStrength - strength) * share) * MathF.Sin(2 * MathF.PI * (float)modulator))
                    : Wave(shape, (float)position, increment, width);
                position += increment;
                modulator += increment * tone.ModulatorRatio;
                // Dropping whole turns keeps the phase below 1, the range that Wave and Smooth
                // work in, and keeps the float casts precise in long notes.
                position -= (int)position;
                modulator -= (int)modulator;
            }

            step = nextStep;
            strength = nextStrength;
        }
    }

    /// <summary>Turns per sample at a time, with the pitch curve and the vibrato.</summary>
    private static float StepAt(Tone tone, float hertz, float time)
    {
        var semitones = tone.Pitch?.At(time) ?? 0;
        if (tone.VibratoRate > 0)
        {
            // Vibrato grows to full depth over the first quarter second: 20 cents reach .1
            // semitone at .125 s.
            semitones += tone.VibratoCents / 100 * Math.Min(1, time / .25f) * MathF.Sin(2 * MathF.PI * tone.VibratoRate * time);
        }

        return hertz / Mix.Rate * (semitones == 0 ? 1 : MathF.Pow(2, semitones / 12));
    }

    /// <summary>
    /// Smooth is subtracted where a wave jumps down and added where it jumps up. The saw falls at
    /// phase 0; the pulse rises there and falls at width, which the second, shifted phase turns
    /// into 0. With a width of .25 the pulse lies at 1.5 and -.5, which averages 0.
    /// </summary>
    private static float Wave(Shape shape, float phase, float step, float width) => shape switch
    {
        Shape.Sine => MathF.Sin(2 * MathF.PI * phase),
        Shape.Tri => 1 - 4 * MathF.Abs(Wrap(phase + .25f) - .5f),
        Shape.Saw => 2 * phase - 1 - Smooth(phase, step),
        // Less its own mean, which would thump with the envelope.
        Shape.Pulse => (phase < width ? 2 : 0) - 2 * width
            + Smooth(phase, step) - Smooth(Wrap(phase + 1 - width), step),
        _ => 0,
    };

    /// <summary>
    /// Takes off one turn at most, so the phase must be below 2.
    /// </summary>
    private static float Wrap(float phase) => phase >= 1 ? phase - 1 : phase;

    /// <summary>Rounds a jump at phase 0 off over two samples (PolyBLEP), without which high notes sound harsh.</summary>
    private static float Smooth(float phase, float step)
    {
        // The correction runs from -1 at phase 0 back to 0 one step later; the branch below climbs
        // from 0 to 1 just before the jump. A saw therefore passes through 0 at phase 0.
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }

        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }

        return 0;
    }
}
