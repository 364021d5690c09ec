/*
 * Computes a reverb from the mix's Send and adds it to Left and Right. For each sample AddTo
 * removes the bass, waits 4 ms and runs four all-passes in series; then it reads twelve delay
 * lines, mixes them with one another and writes them back with the new input. Filters and lines
 * are made anew for each call. A SwayingDelay must be read before it is written, once each per
 * sample, because Write moves its position.
 */
namespace Quorvel.SoundForge.Synthesis;

/// <summary>The small warm room all sounds share: four all-passes into twelve delays that feed each other.</summary>
public static class Room
{
    private static readonly (float Milliseconds, float Strength)[] Diffusers = [(4.77f, .75f), (3.60f, .75f), (12.73f, .625f), (9.31f, .625f)];
    /// <summary>
    /// Each length plus the sway must fit the 8192 samples of a line; 86.1 ms takes about 4133.
    /// </summary>
    private static readonly float[] Delays = [23.9f, 29.7f, 34.3f, 39.1f, 44.9f, 50.3f, 56.1f, 61.7f, 67.9f, 73.3f, 79.7f, 86.1f];

    /// <summary>Adds the room's answer to what was sent to it.</summary>
    /// <param name="seconds">The time in which the room falls silent by 60 dB.</param>
    public static void AddTo(Mix mix, float seconds)
    {
        var highPass = new OnePole(180);
        var before = new Delay(4);
        var diffusers = Array.ConvertAll(Diffusers, diffuser => new AllPass(diffuser.Milliseconds, diffuser.Strength));
        var delays = new SwayingDelay[Delays.Length];
        for (var k = 0; k < delays.Length; k++)
        {
            delays[k] = new SwayingDelay(Delays[k], .31f + .07f * k, seconds);
        }

        Span<float> outputs = stackalloc float[delays.Length];
        Span<float> diffused = stackalloc float[diffusers.Length];

        for (var i = 0; i < mix.Length; i++)
        {
            var sample = mix.Send[i];
            // The input less its low-pass is a high-pass at 180 Hz, which keeps bass out of the
            // room.
            sample = before.Run(sample - highPass.Run(sample));
            for (var k = 0; k < diffusers.Length; k++)
            {
                diffused[k] = sample = diffusers[k].Run(sample);
            }

            float sum = 0, left = 0, right = 0;
            // All lines are read before any is written, because each write needs the sum of them
            // all.
            for (var k = 0; k < delays.Length; k++)
            {
                outputs[k] = delays[k].Read(i);
                sum += outputs[k];
                // The signs run + + - - and even lines go left, odd ones right, so the two
                // channels share no line.
                var signed = k % 4 < 2 ? outputs[k] : -outputs[k];
                if (k % 2 == 0)
                {
                    left += signed;
                }
                else
                {
                    right += signed;
                }
            }

            for (var k = 0; k < delays.Length; k++)
            {
                // Taking away 2/12 of the sum mixes the lines without changing their total energy:
                // a lone 1 becomes 5/6 there and -1/6 in the eleven others, whose squares add up
                // to 1. Loss comes only from gain and low-pass. Another number of delays needs
                // another divisor, half that number.
                delays[k].Write(outputs[k] - sum / 6 + (k % 2 == 0 ? sample : -sample));
            }

            mix.Left[i] += .45f * left + .22f * diffused[3];
            mix.Right[i] += .45f * right + .22f * diffused[2];
        }
    }

    private sealed class Delay(float milliseconds)
    {
        private readonly float[] line = new float[(int)(milliseconds * Mix.Rate / 1000)];
        private int at;

        public float Run(float sample)
        {
            var old = line[at];
            line[at] = sample;
            if (++at == line.Length)
            {
                at = 0;
            }

            return old;
        }
    }

    private sealed class AllPass(float milliseconds, float strength)
    {
        private readonly float[] line = new float[(int)(milliseconds * Mix.Rate / 1000)];
        private int at;

        public float Run(float sample)
        {
            var old = line[at];
            var inside = sample + strength * old;
            line[at] = inside;
            if (++at == line.Length)
            {
                at = 0;
            }

            return old - strength * inside;
        }
    }

    /// <summary>A delay whose length moves a little, so that the room has no ringing tone of its own.</summary>
    private sealed class SwayingDelay(float milliseconds, float swayHertz, float seconds)
    {
        private const int Sway = 8;

        private readonly float length = milliseconds * Mix.Rate / 1000;
        private readonly float[] line = new float[8192];
        /// <summary>
        /// The loss of one pass, in proportion to the line's length, so that long and short lines
        /// fade at the same pace: 50 ms at 1 s would lose 3 dB.
        /// </summary>
        private readonly float gain = MathF.Pow(10, -3 * milliseconds / 1000 / seconds);
        private readonly OnePole lowPass = new(5000);
        private int at;
        private float sway;

        public float Read(int time)
        {
            if (time % 16 == 0)
            {
                sway = Sway * MathF.Sin((float)(2 * Math.PI * ((double)time * swayHertz / Mix.Rate % 1)));
            }

            // Adding the line's length keeps the place positive. With at 0 and no sway, 23.9 ms
            // (1147.2 samples) gives 7044.8, read as a blend of samples 7044 and 7045. The masks
            // wrap the index, which needs a power of two.
            var place = at + line.Length - length + sway;
            var whole = (int)place;
            var share = place - whole;
            var a = line[whole & (line.Length - 1)];
            var b = line[(whole + 1) & (line.Length - 1)];
            return gain * lowPass.Run(a + (b - a) * share);
        }

        public void Write(float sample)
        {
            line[at] = sample;
            at = (at + 1) & (line.Length - 1);
        }
    }
}
