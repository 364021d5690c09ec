/*
 * Plays each note of a line through each of its layers. The private Render finds the start and
 * length, has Oscillator fill a buffer, lets Shape apply drive, filters and envelope, and adds the
 * result to the Mix. A tone with one copy needs one buffer and is panned while being added;
 * several copies are detuned, spread and summed in two buffers before shaping. End uses the same
 * Length, so a caller can size a mix before rendering.
 */
using Quorvel.SoundForge.Patches;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Synthesis;

/// <summary>Plays the notes of one tone into a mix. Its buffers are reused, so each thread needs its own.</summary>
public sealed class ToneRenderer
{
    /// <summary>Below this level (-90 dB) a fading tone is over.</summary>
    private const float Silence = 1.5f;

    /// <summary>Picked among others because no copies of a tone happen to cancel each other with it.</summary>
    private const ulong PhaseSeed = 48;

    private float[] left = [];
    private float[] right = [];
    private float[] copy = [];

    /// <summary>When the last note has faded, in seconds.</summary>
    public static float End(List<Line> lines)
    {
        var end = 0.0;
        foreach (var line in lines)
        {
            foreach (var layer in line.Layers)
            {
                foreach (var note in line.Notes)
                {
                    end = Math.Max(end, note.Time + layer.Start + (float)Length(layer, note.Held) / Mix.Rate);
                }
            }
        }

        return (float)end;
    }

    public void Render(Line line, Mix mix)
    {
        foreach (var layer in line.Layers)
        {
            foreach (var note in line.Notes)
            {
                Render(layer, note, line.Room, mix);
            }
        }
    }

    private void Render(Layer layer, in Note note, float room, Mix mix)
    {
        var tone = layer.Tone;
        var start = (int)MathF.Round((float)((note.Time + layer.Start) * Mix.Rate));
        // A note is cut at the end of the mix; one that starts beyond it gets no length and is
        // skipped.
        var length = Math.Min(Length(layer, note.Held), mix.Length - start);
        if (length <= 0)
        {
            return;
        }

        // This may replace the arrays, so it has to come before the spans are taken.
        Reserve(length);

        var hertz = Frequency(layer, note);
        var pan = Math.Clamp(layer.Pan + note.Pan, -1, 1);
        // The seed joins note and layer, so a note's layers draw different numbers, yet the same
        // ones in every build.
        var random = new RandomNumbers(note.Seed + (ulong)layer.Seed * 7919 + PhaseSeed);
        var l = left.AsSpan(0, length);
        if (tone.Copies == 1)
        {
            Oscillator.Fill(l, layer, hertz, phase: 0, ref random);
            Shape(l, layer, hertz, note.Held);
            mix.Add(start, l, l, LeftLevel(pan) * layer.Level * note.Level, RightLevel(pan) * layer.Level * note.Level, room);
            return;
        }

        var r = right.AsSpan(0, length);
        l.Clear();
        r.Clear();
        for (var i = 0; i < tone.Copies; i++)
        {
            // Runs from -1 to 1, so three copies stand at -1, 0 and 1. A single copy, which would
            // divide by zero, has returned above.
            var place = 2f * i / (tone.Copies - 1) - 1;
            var detuned = hertz * MathF.Pow(2, place * tone.Detune / 1200);
            // The spread narrows as the pan nears a side and so never leaves -1 to 1: at a pan of
            // .5 the outer copies stand at 0 and 1.
            var copyPan = pan + place * (1 - MathF.Abs(pan));
            var one = copy.AsSpan(0, length);
            Oscillator.Fill(one, layer, detuned, random.Share(), ref random);
            // Copies with unrelated phases add up in power, so four copies at .5 each are about as
            // loud as one.
            var level = 1 / MathF.Sqrt(tone.Copies);
            AddTo(l, one, LeftLevel(copyPan) * level);
            AddTo(r, one, RightLevel(copyPan) * level);
        }

        Shape(l, layer, hertz, note.Held);
        Shape(r, layer, hertz, note.Held);
        var loudness = layer.Level * note.Level;
        mix.Add(start, l, r, loudness, loudness, room);
    }

    /// <summary>Equal power, 1 in the middle.</summary>
    private static float LeftLevel(float pan) => MathF.Sqrt(2) * MathF.Cos((pan + 1) * MathF.PI / 4);

    /// <summary>
    /// At pan 0 both levels are 1; at pan 1 this one is about 1.41 and the left one 0.
    /// </summary>
    private static float RightLevel(float pan) => MathF.Sqrt(2) * MathF.Sin((pan + 1) * MathF.PI / 4);

    private static float Frequency(Layer layer, in Note note)
    {
        var tone = layer.Tone;
        // A tone with its own frequency ignores the note's pitch and the layer's transposition;
        // only the shift, in semitones, moves it.
        if (tone.Hertz > 0)
        {
            return tone.Hertz * tone.Ratio * MathF.Pow(2, note.Shift / 12);
        }

        return note.Pitch is { } pitch ? Pitch.Hertz(pitch + layer.Transpose + note.Shift) * tone.Ratio : 0;
    }

    private static int Length(Layer layer, float held)
    {
        var tone = layer.Tone;
        // Decay is the time for 60 dB, so 1.5 times it reaches -90 dB. An attack of .01 s and a
        // decay of .4 s give .61 s.
        var fading = tone.Attack + Silence * tone.Decay * layer.DecayFactor;
        if (tone.Shape == Patches.Shape.Modes)
        {
            // The slowest partial decides when the tone is over; there must be at least one, as
            // Max throws on an empty list.
            fading = tone.Attack + Silence * tone.Decay * layer.DecayFactor * tone.Partials.Max(partial => partial.Decay);
        }

        if (tone.IsHeld)
        {
            var released = held + Silence * tone.Release;
            // Without sustain the tone may die before its release: if it fades in .6 s, a note
            // held for 2 s still ends at .6 s.
            fading = tone.Sustain > 0 ? released : Math.Min(fading, released);
        }

        return (int)(fading * Mix.Rate);
    }

    /// <summary>Drive, filters and envelope.</summary>
    private static void Shape(Span<float> samples, Layer layer, float hertz, float held)
    {
        var tone = layer.Tone;
        // Drive comes first, so the filters also act on the overtones it adds, and the envelope
        // last, so the distortion does not change as the note fades.
        if (tone.Drive > 0)
        {
            foreach (ref var sample in samples)
            {
                sample = MathF.Tanh(sample * tone.Drive);
            }
        }

        Filter(samples, FilterKind.Low, tone.LowPass, tone.Resonance, hertz);
        Filter(samples, FilterKind.Band, tone.BandPass, tone.Resonance, hertz);
        Filter(samples, FilterKind.High, tone.HighPass, tone.Resonance, hertz);
        new Envelope(layer, held).Apply(samples);
    }

    private static void Filter(Span<float> samples, FilterKind kind, Curve? frequency, float resonance, float hertz)
    {
        if (frequency == null)
        {
            return;
        }

        const int step = 16;
        var filter = new StateVariableFilter(kind, resonance);
        if (frequency.IsConstant)
        {
            filter.Tune(frequency.HertzAt(0, hertz));
            filter.Run(samples);
            return;
        }

        // One filter runs through all blocks: Tune changes only its coefficients, and the state
        // carried over keeps the joins free of clicks.
        for (var i = 0; i < samples.Length; i += step)
        {
            filter.Tune(frequency.HertzAt((float)i / Mix.Rate, hertz));
            filter.Run(samples.Slice(i, Math.Min(step, samples.Length - i)));
        }
    }

    private static void AddTo(Span<float> target, ReadOnlySpan<float> source, float level)
    {
        for (var i = 0; i < target.Length; i++)
        {
            target[i] += source[i] * level;
        }
    }

    private void Reserve(int length)
    {
        // The three arrays grow together, so checking one is enough. They never shrink and keep
        // old samples, which callers must overwrite or clear.
        if (left.Length >= length)
        {
            return;
        }

        left = new float[length];
        right = new float[length];
        copy = new float[length];
    }
}
