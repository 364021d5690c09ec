using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Mastering;

/// <summary>Loudness as people hear it, in LUFS (ITU-R BS.1770).</summary>
public sealed class Loudness
{
    private const int Block = Mix.Rate / 100;
    private const int BlocksPerWindow = 40;
    private const float Offset = -.691f;

    /// <summary>Weighted energy of each 400 ms window, one every 10 ms.</summary>
    private readonly List<double> windows = [];

    /// <summary>How many of them lie inside the sound.</summary>
    private readonly int whole;

    public Loudness(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var blocks = new double[left.Length / Block + 1 + BlocksPerWindow];
        AddEnergy(blocks, left);
        AddEnergy(blocks, right);
        whole = left.Length / Block - BlocksPerWindow + 1;
        var sum = 0.0;
        for (var i = 0; i < blocks.Length; i++)
        {
            sum += blocks[i];
            if (i >= BlocksPerWindow)
            {
                sum -= blocks[i - BlocksPerWindow];
            }

            if (i >= BlocksPerWindow - 1)
            {
                windows.Add(Math.Max(0, sum) / (BlocksPerWindow * Block));
            }
        }
    }

    /// <summary>The loudest 400 ms; the silence around a shorter sound counts.</summary>
    public float Loudest => ToLufs(windows.Max());

    /// <summary>The whole without its quiet places.</summary>
    public float Whole
    {
        get
        {
            // Overlapping by three quarters, as the standard has it.
            var energies = windows.Take(whole).Where((_, i) => i % 10 == 0).Where(energy => ToLufs(energy) > -70).ToArray();
            if (energies.Length == 0)
            {
                return float.NegativeInfinity;
            }

            var limit = energies.Average() / 10;
            return ToLufs(energies.Where(energy => energy > limit).Average());
        }
    }

    private static float ToLufs(double energy) => Offset + 10 * (float)Math.Log10(energy);

    private static void AddEnergy(double[] blocks, ReadOnlySpan<float> samples)
    {
        // The weighting of the standard at 48 kHz: a shelf for the head, then a high-pass.
        var head = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, .73248077421585);
        var bass = new Biquad(1, -2, 1, -1.99004745483398, .99007225036621);
        for (var i = 0; i < samples.Length; i++)
        {
            var weighted = bass.Run(head.Run(samples[i]));
            blocks[i / Block] += weighted * weighted;
        }
    }

    private struct Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double state1, state2;

        public double Run(double sample)
        {
            var result = b0 * sample + state1;
            state1 = b1 * sample - a1 * result + state2;
            state2 = b2 * sample - a2 * result;
            return result;
        }
    }
}
