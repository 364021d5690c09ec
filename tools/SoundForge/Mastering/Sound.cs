namespace Quorvel.SoundForge.Mastering;

/// <summary>A finished sound, before it is rounded to 16 bits.</summary>
/// <param name="LoudestBeforeLimiter">Highest sample that went into the limiter.</param>
public sealed record Sound(float[] Left, float[] Right, float LoudestBeforeLimiter)
{
    public int Length => Left.Length;

    public float[] ToMono()
    {
        var mono = new float[Length];
        for (var i = 0; i < mono.Length; i++)
        {
            mono[i] = (Left[i] + Right[i]) / 2;
        }

        return mono;
    }
}
