using Quorvel.SoundForge.Synthesis;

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

    /// <summary>Left and right in turn. A little noise before rounding keeps quiet endings smooth.</summary>
    public short[] ToSixteenBits()
    {
        var dither = new RandomNumbers(1);
        var stereo = new short[2 * Length];
        for (var i = 0; i < stereo.Length; i++)
        {
            var sample = (i % 2 == 0 ? Left : Right)[i / 2];
            stereo[i] = (short)MathF.Round(sample * 32767 + dither.Share() - dither.Share());
        }

        return stereo;
    }
}
