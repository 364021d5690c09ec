/*
 * Renders the sounds whose names contain a given text, saves a picture of each and prints its
 * length, middle of energy and loudness. The private Draw goes through the picture column by
 * column: it measures a spectrum, shades the upper 400 rows with it and lets DrawWave fill the 100
 * rows below. The spectrum's result is overwritten by the next call, so each column is finished
 * first.
 */
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Inspection;

/// <summary>
/// Sound to look at: time to the right, frequency upwards from 40 Hz to 20 kHz in equal musical steps, the wave underneath.
/// A vertical line is a click, a flat bright line a tone that stays too long.
/// </summary>
public static class Spectrogram
{
    private const int Height = 400;
    private const int WaveHeight = 100;
    private const float Lowest = 40;
    private const float Highest = 20000;
    private const float FaintestDecibels = -100;

    public static void Draw(IReadOnlyDictionary<string, Section> sections, string folder, string name)
    {
        Directory.CreateDirectory(folder);
        var renderer = new SoundRenderer(sections);
        foreach (var section in sections.Values.Where(section => section.IsSound && section.Name.Contains(name)))
        {
            var sound = renderer.Render(section);
            var picture = Draw(sound.ToMono(), out var centre);
            // A slash in the name would lead into folders that do not exist.
            picture.Save(Path.Combine(folder, section.Name.Replace('/', '-') + ".png"));

            var loudness = new Loudness(sound.Left, sound.Right);
            Console.WriteLine($"{section.Name,-45}{(float)sound.Length / Mix.Rate,7:0.00} s {centre,6:0} Hz"
                + $"{(section.IsScore ? loudness.Whole : loudness.Loudest),7:0.0} LUFS");
        }
    }

    /// <param name="samples">The sound in mono.</param>
    /// <param name="centre">The middle of its energy in Hz.</param>
    private static GreyPicture Draw(float[] samples, out double centre)
    {
        var spectrum = new Spectrum(2048);
        // One column for 120 samples, within limits: 60000 samples give 500 columns.
        var width = Math.Clamp(samples.Length / 120, 200, 1400);
        var picture = new GreyPicture(width, Height + WaveHeight);
        double energy = 0, moment = 0;
        for (var x = 0; x < width; x++)
        {
            // The product can pass the range of int, as with column 1399 of 2000000 samples, so it
            // is formed as long.
            var start = (int)((long)x * samples.Length / width);
            // The window is centred on the column's start. What lies before or after the sound
            // counts as zero.
            var bands = spectrum.Measure(samples, start - spectrum.Size / 2);
            for (var i = 1; i < bands.Length; i++)
            {
                energy += bands[i];
                moment += bands[i] * spectrum.Hertz(i);
            }

            for (var y = 0; y < Height; y++)
            {
                // Equal steps down are equal ratios: row 0 is 20 kHz and row 200, halfway, about
                // 894 Hz.
                var hertz = Highest * MathF.Pow(Lowest / Highest, (float)y / Height);
                // Dividing by the width of a band gives its index, so the sample rate must be
                // above 40 kHz for the top row to have one. The small addend avoids the logarithm
                // of 0.
                var decibels = 10 * MathF.Log10(bands[(int)(hertz / spectrum.Hertz(1))] + 1e-12f);
                // -100 dB and less is black, 0 dB is 255, and -50 dB gives 127.
                picture[x, y] = (byte)(255 * Math.Clamp(1 - decibels / FaintestDecibels, 0, 1));
            }

            DrawWave(picture, x, samples.AsSpan(start, samples.Length / width));
        }

        centre = moment / energy;
        return picture;
    }

    private static void DrawWave(GreyPicture picture, int x, ReadOnlySpan<float> samples)
    {
        // Both start at 0, so the stroke touches the middle line and silence still draws a dot.
        float low = 0, high = 0;
        foreach (var sample in samples)
        {
            low = Math.Min(low, sample);
            high = Math.Max(high, sample);
        }

        const int middle = Height + WaveHeight / 2;
        for (var y = middle - (int)(high * WaveHeight / 2); y <= middle - (int)(low * WaveHeight / 2); y++)
        {
            // Row numbers grow downwards. A low of -1 would fall one row below the picture, so the
            // ends are clamped.
            picture[x, Math.Clamp(y, Height, Height + WaveHeight - 1)] = 200;
        }
    }
}
