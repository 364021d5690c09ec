/*
 * Holds what an oscillator line says about its sound, read once from the line's Settings. The
 * constructor takes the keys common to all shapes first, then those of the given shape, and last
 * refuses combinations that make no sense. Instruments creates a Tone for each oscillator word it
 * meets and puts it into a Layer.
 */
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Patches;

/// <summary>
/// The member names are the words used in the sound texts: Instruments parses them without regard
/// to case, but only if the word starts with a lower case letter. Renaming one changes what the
/// texts may say.
/// </summary>
public enum Shape { Sine, Tri, Saw, Pulse, Fm, Noise, Modes, Pluck }

/// <summary>A fading sine: frequency as a multiple of the note, level, and its share of the tone's decay time.</summary>
public readonly record struct Partial(float Ratio, float Level, float Decay);

/// <summary>One layer made by an oscillator: everything about it but the notes.</summary>
public sealed class Tone
{
    public Tone(Shape shape, Settings settings)
    {
        Shape = shape;
        Hertz = settings.Number("hz", 0);
        Ratio = settings.Number("r", 1);
        Pitch = settings.Curve("p");
        Attack = settings.Number("a", .002f);
        Decay = settings.Number("d", .5f);
        // Giving either sustain or release is enough to make the tone depend on the note's held
        // time.
        IsHeld = settings.Has("s") || settings.Has("z");
        Sustain = settings.Number("s", 0);
        Release = settings.Number("z", .15f);
        Drive = settings.Number("dr", 0);
        LowPass = settings.Curve("lp");
        BandPass = settings.Curve("bp");
        HighPass = settings.Curve("hp");
        Resonance = settings.Number("q", .7f);
        // A fraction is cut off: u with 2.9 makes 2 copies, and with .5 it makes 0, which is
        // refused below. Without u there is one copy.
        Copies = settings.Has("u") ? (int)settings.Numbers("u", 2)[0] : 1;
        Detune = settings.Numbers("u", 2)[1];
        (VibratoRate, VibratoCents) = Pair(settings, "v");
        (TremoloRate, TremoloDepth) = Pair(settings, "tm");

        // Keys are read only for the shape they belong to, so the caller's RefuseOthers can still
        // object to a w on a sine.
        switch (shape)
        {
            case Shape.Pulse:
                PulseWidth = settings.Number("w", .5f);
                break;
            case Shape.Fm:
                ModulatorRatio = settings.Number("fr", 1);
                ModulatorStrength = settings.Curve("i");
                break;
            case Shape.Modes:
                Partials = ReadPartials(settings);
                break;
            case Shape.Pluck:
                Brightness = settings.Number("b", .5f);
                PluckNoise = settings.Number("n", .1f);
                break;
        }

        // The pattern covers both shapes before the && applies, so the conditions in brackets hold
        // for modes as well as pluck.
        if (shape is Shape.Modes or Shape.Pluck && (Pitch != null || VibratoRate > 0 || IsHeld))
        {
            throw settings.Line.Error("modes and pluck fade by themselves and keep their pitch");
        }

        if (Copies < 1)
        {
            throw settings.Line.Error("u needs at least one copy");
        }
    }

    public Shape Shape { get; }

    /// <summary>Its own frequency in place of the note's; 0 for none.</summary>
    public float Hertz { get; }
    public float Ratio { get; }
    public Curve? Pitch { get; }

    public float Attack { get; }
    public float Decay { get; }
    public float Sustain { get; }
    public float Release { get; }

    /// <summary>Whether the held time of a note matters.</summary>
    public bool IsHeld { get; }

    public float Drive { get; }
    public Curve? LowPass { get; }
    public Curve? BandPass { get; }
    public Curve? HighPass { get; }
    public float Resonance { get; }

    /// <summary>
    /// At least 1, as the constructor throws otherwise.
    /// </summary>
    public int Copies { get; }
    public float Detune { get; }
    public float VibratoRate { get; }
    public float VibratoCents { get; }
    public float TremoloRate { get; }
    public float TremoloDepth { get; }

    /// <summary>
    /// From here to PluckNoise, values are set only for the shape that uses them; for others the
    /// numbers are 0, the curve null and the partials empty.
    /// </summary>
    public float PulseWidth { get; }
    public float ModulatorRatio { get; }
    public Curve? ModulatorStrength { get; }
    public Partial[] Partials { get; } = [];
    public float Brightness { get; }
    public float PluckNoise { get; }

    private static (float, float) Pair(Settings settings, string key)
    {
        var numbers = settings.Numbers(key, 2);
        return (numbers[0], numbers[1]);
    }

    private static Partial[] ReadPartials(Settings settings)
    {
        var text = settings.Text("m") ?? throw settings.Line.Error("modes need m=ratio:level:share,...");
        return [.. text.Split(',').Select(part => ReadPartial(part, settings.Line))];
    }

    /// <summary>
    /// Wraps the piece as a setting of its own so that Numbers can split it. Of m=1:1:1,2.7:.5:.4
    /// the second piece becomes a partial at 2.7 times the note, half as loud, with .4 of the decay
    /// time.
    /// </summary>
    private static Partial ReadPartial(string text, SourceLine line)
    {
        var numbers = new Settings(line, [$"m={text}"]).Numbers("m", 3);
        return new Partial(numbers[0], numbers[1], numbers[2]);
    }
}
