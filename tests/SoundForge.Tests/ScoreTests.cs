/*
 * Reads two small scores from text, plays them and compares the notes of single lines with a short
 * written form. SoundText gives the sections, ScoreReader makes a score of one of them, and
 * ScorePlayer turns it into lines of notes.
 */
using System.Globalization;
using Quorvel.SoundForge.Patches;
using Quorvel.SoundForge.Scores;

namespace Quorvel.SoundForge.Tests;

public class ScoreTests
{
    private const string Text = """
        [Calm] lufs=-20 bpm=120 hum=0
        chord C C3 E3 G3
        chord F F3 A3 C4
        form A B A
        part A C F
        sine 4 | 0 - 1+2 . |
        tri 2
        | A4 - |
        | - B4~ |
        part B F
        sine 1 | 1' |

        [Alarm] lufs=-20 bpm=120 hum=0 from=Calm
        part *
        drop sine
        saw 1 | 0 |
        part B
        noise 2 echo=.5:.5:2 | . x |
        """;

    [Theory]
    // Two seconds a bar. Each note: start in seconds, pitch, seconds held.
    [InlineData("Calm", 0, "0 48 1; 1 52 .5; 1 55 .5; 2 53 1; 3 57 .5; 3 60 .5")]
    [InlineData("Calm", 1, "0 69 3; 3 71 1")]
    [InlineData("Calm", 2, "4 69 2")]
    [InlineData("Calm", 3, "6 48 1; 7 52 .5; 7 55 .5; 8 53 1; 9 57 .5; 9 60 .5")]
    [InlineData("Alarm", 0, "0 69 3; 3 71 1")]
    [InlineData("Alarm", 1, "0 48 2; 2 53 2")]
    [InlineData("Alarm", 2, "4 53 2")]
    [InlineData("Alarm", 3, "5 x 1; 5.5 x 1; 6 x 1")]
    public void Steps_become_notes(string name, int line, string expected)
    {
        var sections = SoundText.Read(Text);
        var score = new ScoreReader(sections).Read(sections[name]);
        var lines = new ScorePlayer(score, name, new Instruments(sections)).Play(room: 0);
        Assert.Equal(expected, string.Join("; ", lines[line].Notes.Select(Describe)));
        Assert.Equal(10, score.Seconds);
    }

    /// <summary>
    /// Writes .5 without a leading zero but a start at zero as "0"; a note without pitch becomes
    /// "x".
    /// </summary>
    private static string Describe(Note note) =>
        string.Create(CultureInfo.InvariantCulture, $"{note.Time:#.##;;0} {note.Pitch?.ToString(CultureInfo.InvariantCulture) ?? "x"} {note.Held:#.##}");
}
