/*
 * Adds up the energy of both channels, stretch by stretch, in eight octaves and reports those
 * whose share of the whole leaves its range.
 */
using Quorvel.SoundForge.Inspection;
using Quorvel.SoundForge.Mastering;

namespace Quorvel.SoundForge.Checks;

/// <summary>Compares the octaves of a piece of music with what sounds warm and full on any speaker.</summary>
public static class MusicBalance
{
    /// <summary>Whole decibels under the whole, by the middle of the octave.</summary>
    private static readonly (int Hertz, int Least, int Most)[] Octaves =
    [
        (63, -29, -2), (125, -14, -4), (250, -13, -4), (500, -14, -5), (1000, -16, -5), (2000, -23, -9), (4000, -29, -16), (8000, -40, -18),
    ];

    public static IEnumerable<string> Find(Sound sound)
    {
        var energies = new double[Octaves.Length];
        var whole = 0.0;
        var spectrum = new Spectrum(8192);
        foreach (var samples in new[] { sound.Left, sound.Right })
        {
            for (var start = 0; start < samples.Length; start += spectrum.Size)
            {
                var bands = spectrum.Measure(samples, start);
                // Band 0 is the constant part, which belongs to no octave and is kept out of the
                // whole.
                for (var i = 1; i < bands.Length; i++)
                {
                    whole += bands[i];
                    // Rounding puts the borders half an octave from the middles: 100 Hz gives
                    // log2(100 / 63) = .67, so it counts for 125 Hz. Bands outside the table still
                    // add to the whole.
                    var octave = (int)MathF.Round(MathF.Log2(spectrum.Hertz(i) / Octaves[0].Hertz));
                    if (octave >= 0 && octave < energies.Length)
                    {
                        energies[octave] += bands[i];
                    }
                }
            }
        }

        for (var i = 0; i < energies.Length; i++)
        {
            // A tenth of the energy is -10 dB. Rounding comes before the comparison, so -4.4 still
            // meets a limit of -4.
            var level = Math.Round(10 * Math.Log10(energies[i] / whole));
            var (hertz, least, most) = Octaves[i];
            if (level < least || level > most)
            {
                yield return $"the octave around {hertz} Hz lies {-level} dB under the whole, outside {-most} to {-least}";
            }
        }
    }
}
