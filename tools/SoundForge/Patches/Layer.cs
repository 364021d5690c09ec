namespace Quorvel.SoundForge.Patches;

/// <summary>A tone as one instrument or sound uses it. <see cref="Seed"/> tells the layers' random numbers apart.</summary>
public sealed record Layer(Tone Tone, float Level, float Pan, float Start, float Transpose, float DecayFactor, int Seed)
{
    public bool NeedsNote => Tone.Hertz == 0 && Tone.Shape != Shape.Noise;
}
