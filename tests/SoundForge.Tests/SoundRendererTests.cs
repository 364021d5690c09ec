/*
 * Measures rendered sound from outside: the pitch of the oscillators and the loudness of a
 * reference tone. The pitch test tries frequencies around A5 and keeps the one that matches the
 * samples best.
 */
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Tests;

public class SoundRendererTests
{
    [Theory]
    [InlineData("sine d=9")]
    [InlineData("tri d=9")]
    [InlineData("saw d=9")]
    [InlineData("pulse w=.3 d=9")]
    [InlineData("fm i=1 d=9")]
    [InlineData("modes m=1:1:1 d=9")]
    [InlineData("pluck d=9 n=0")]
    public void Every_oscillator_is_in_tune(string oscillator)
    {
        var sections = SoundText.Read($"[tone]\n{oscillator}\n[sound] lufs=-20 room=0\ntone n=A5");
        // Leaves out the first 4800 samples, so that the attack does not blur the pitch.
        var samples = new SoundRenderer(sections).Render(sections["sound"]).Left.AsSpan(4800, 9600);

        // The strongest of the frequencies half a hertz apart; three cents of 880 Hz are 1.5 Hz.
        double best = 0, found = 0;
        for (var hertz = 870.0; hertz <= 890; hertz += .5)
        {
            double sine = 0, cosine = 0;
            for (var i = 0; i < samples.Length; i++)
            {
                // Sine and cosine together find a frequency whatever its phase.
                var (s, c) = Math.SinCos(2 * Math.PI * hertz * i / Mix.Rate);
                // A Hann window: it falls to zero at both ends, so that cycles cut off there
                // disturb the result less.
                var window = .5 - .5 * Math.Cos(2 * Math.PI * i / samples.Length);
                sine += samples[i] * s * window;
                cosine += samples[i] * c * window;
            }

            // The pattern always matches and merely names the sum; squares are enough for a
            // comparison, without a root.
            if (sine * sine + cosine * cosine is var strength && strength > best)
            {
                (best, found) = (strength, hertz);
            }
        }

        // With steps of .5, the seven candidates from 878.5 to 881.5 pass.
        Assert.InRange(found, 878.5, 881.5);
    }

    [Fact]
    public void Loudness_follows_the_standard()
    {
        // Its reference: a full sine of 997 Hz on one side has -3.01 LUFS.
        var sine = Enumerable.Range(0, 3 * Mix.Rate).Select(i => (float)Math.Sin(2 * Math.PI * 997 * i / Mix.Rate)).ToArray();
        // The other side is silent. The tone is steady, so its loudest stretch measures the same
        // as the whole.
        var loudness = new Loudness(sine, new float[sine.Length]);
        Assert.Equal(-3.01f, loudness.Whole, .1f);
        Assert.Equal(-3.01f, loudness.Loudest, .1f);
    }
}
