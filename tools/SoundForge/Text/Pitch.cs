/*
 * Parse turns a note name into a semitone number, and Hertz turns such a number into a frequency.
 */
namespace Quorvel.SoundForge.Text;

/// <summary>Note names ("Bb3") as numbers, a semitone apart; A4 is 69 and 440 Hz.</summary>
public static class Pitch
{
    /// <summary>
    /// A letter's index is its semitone above C, so the blanks must stay.
    /// </summary>
    private const string Letters = "C D EF G A B";

    public static int Parse(string name, SourceLine line)
    {
        var letter = name.Length > 1 ? Letters.IndexOf(name[0]) : -1;
        var flat = name.Length > 2 && name[1] == 'b' ? 1 : 0;
        if (letter < 0 || name[0] == ' ' || !int.TryParse(name.AsSpan(1 + flat), out var octave))
        {
            throw line.Error($"{name} is no note");
        }

        // Bb3 gives (3 + 1) * 12 + 11 - 1 = 58.
        return (octave + 1) * 12 + letter - flat;
    }

    public static float Hertz(float pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12);
}
