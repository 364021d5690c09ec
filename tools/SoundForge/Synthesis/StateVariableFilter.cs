namespace Quorvel.SoundForge.Synthesis;

public enum FilterKind { Low, Band, High }

/// <summary>A filter of 12 dB an octave that stays calm while its frequency moves. A band filter lets its centre through at 1.</summary>
public struct StateVariableFilter(FilterKind kind, float resonance)
{
    private readonly float damping = 1 / resonance;
    private float a1, a2, a3, state1, state2;

    public void Tune(float hertz)
    {
        var g = MathF.Tan(MathF.PI * Math.Clamp(hertz, 10, .45f * Mix.Rate) / Mix.Rate);
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }

    public void Run(Span<float> samples)
    {
        // How much of the input, the band and the low part is heard.
        var (ofInput, ofBand, ofLow) = kind switch
        {
            FilterKind.Low => (0f, 0f, 1f),
            FilterKind.Band => (0f, damping, 0f),
            _ => (1f, -damping, -1f),
        };
        // Locals stay in registers, which halves the time.
        var (b1, b2, b3, s1, s2) = (a1, a2, a3, state1, state2);
        foreach (ref var sample in samples)
        {
            var rest = sample - s2;
            var band = b1 * s1 + b2 * rest;
            var low = s2 + b2 * s1 + b3 * rest;
            s1 = 2 * band - s1;
            s2 = 2 * low - s2;
            sample = ofInput * sample + ofBand * band + ofLow * low;
        }

        (state1, state2) = (s1, s2);
    }
}
