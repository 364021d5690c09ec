namespace Quorvel.Engine.Audio;

/// <summary>Rounds off what would be too loud: quiet sound passes unchanged, nothing comes out above .84 (-1.5 dB).</summary>
public static class SoftLimiter
{
    private const float Knee = .588f;
    private const float Room = .252f;

    public static void Apply(Span<float> samples)
    {
        foreach (ref var sample in samples)
        {
            if (sample > Knee)
            {
                sample = Knee + Room * MathF.Tanh((sample - Knee) / Room);
            }
            else if (sample < -Knee)
            {
                sample = -Knee + Room * MathF.Tanh((sample + Knee) / Room);
            }
        }
    }
}
