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
        for (var i = 0; i < samples.Length; i++)
        {
            var input = samples[i];
            var v3 = input - state2;
            var band = a1 * state1 + a2 * v3;
            var low = state2 + a2 * state1 + a3 * v3;
            state1 = 2 * band - state1;
            state2 = 2 * low - state2;
            samples[i] = kind switch
            {
                FilterKind.Low => low,
                FilterKind.Band => damping * band,
                _ => input - damping * band - low,
            };
        }
    }
}
