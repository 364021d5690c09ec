namespace Quorvel.SoundForge.Synthesis;

/// <summary>The gentlest low-pass, 6 dB an octave; what it takes away is the matching high-pass.</summary>
public sealed class OnePole(float hertz)
{
    private readonly float share = 1 - MathF.Exp(-2 * MathF.PI * hertz / Mix.Rate);
    private float state;

    public float Run(float sample) => state += share * (sample - state);
}
