/*
 * Walks through the form of a score and turns each track of each part into a Line of timed notes.
 * Play for the score keeps the running start time; Play for a track steps through its bars, finds
 * the chord of the bar, and lets ReadStep and ReadNote turn the text of a step into pitches. It
 * relies on ScoreReader having checked that parts have chords and bars the right number of steps.
 */
using Quorvel.SoundForge.Patches;
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Scores;

/// <summary>Turns a score into the notes of its instruments.</summary>
public sealed class ScorePlayer(Score score, string name, Instruments instruments)
{
    private const float SoftLevel = .6f;
    private const float LevelVariation = .12f;
    private const float EchoPan = .7f;

    public List<Line> Play(float room)
    {
        var lines = new List<Line>();
        var start = 0.0;
        foreach (var partName in score.Form)
        {
            var part = score.Parts[partName];
            foreach (var track in part.Tracks)
            {
                // A part that returns in the form gets a new line number, and with it other chance
                // draws than the first time.
                lines.Add(Play(track, part, start, lines.Count, room));
            }

            start += part.Chords.Count * score.SecondsPerBar;
        }

        return lines;
    }

    private Line Play(Track track, Part part, double start, int lineNumber, float room)
    {
        // ScoreReader.Start has made sure of the instrument and its step count, so two words can
        // be skipped; bars on the same line are no settings.
        var words = track.Line.Words.TakeWhile(word => word != "|").ToArray();
        var settings = new Settings(track.Line, words.AsSpan(2));
        // Distance in steps, level factor and number of echoes: 3, .5 and 2 repeat a note 3 and 6
        // steps later at .5 and .25 of its level, panned to .7 and -.7.
        var echo = settings.Numbers("echo", 3);
        var send = settings.Number("room", room);
        var layers = instruments.Read(track.Instrument, settings);
        settings.RefuseOthers();

        var notes = new List<Note>();
        if (track.Steps.Count == 0)
        {
            throw track.Line.Error("this instrument has no bars");
        }

        var count = part.Chords.Count * track.StepsPerBar;
        // At 100 beats a minute a bar lasts 2.4 s, so 8 steps take .3 s each.
        var seconds = score.SecondsPerBar / track.StepsPerBar;
        for (var step = 0; step < count; step++)
        {
            var text = StepAt(track, step);
            // The loop also passes the "-" steps that a note before has already counted into its
            // length, so they must not sound again.
            if (text is "-" or ".")
            {
                continue;
            }

            var end = step + 1;
            // "1 - - ." is held for 3 steps. The part's end cuts a note off, even where the
            // track's bars would repeat with another "-".
            while (end < count && StepAt(track, end) == "-")
            {
                end++;
            }

            // Seeded anew for each step, so that changing one step leaves the chance of the others
            // alone.
            var random = new RandomNumbers(name, lineNumber, step);
            var chord = score.Chords[part.Chords[step / track.StepsPerBar]];
            var (pitches, level) = ReadStep(text, chord, track.Line, ref random);
            level *= 1 + LevelVariation * random.Signed();
            var time = start + step * seconds + random.Share() * score.Looseness;
            if (pitches.Contains(null) && layers.Any(layer => layer.NeedsNote))
            {
                throw track.Line.Error($"{track.Instrument} needs notes, not x");
            }

            foreach (var pitch in pitches)
            {
                var note = new Note(time, pitch, level, (float)((end - step) * seconds), 0, 0, random.Next());
                notes.Add(note);
                for (var i = 1; i <= echo[2]; i++)
                {
                    notes.Add(note with
                    {
                        Time = time + i * echo[0] * seconds,
                        Level = level * MathF.Pow(echo[1], i),
                        Pan = i % 2 == 0 ? -EchoPan : EchoPan,
                    });
                }
            }
        }

        return new Line(layers, notes, send);
    }

    /// <summary>
    /// Wraps around: one bar of 8 steps under a part of 4 bars is played 4 times.
    /// </summary>
    private static string StepAt(Track track, int step) => track.Steps[step % track.Steps.Count];

    /// <summary>The notes of a step such as "2+4~" (together, softer) or "3/4?" (either, half the time).</summary>
    private static (int?[] Pitches, float Level) ReadStep(string text, int[] chord, SourceLine line, ref RandomNumbers random)
    {
        var notes = text.TrimEnd('?', '~');
        var marks = text[notes.Length..];
        // An empty list makes the caller write no notes for this step.
        if (marks.Contains('?') && random.Share() < .5f)
        {
            return ([], 0);
        }

        var choices = notes.Split('/');
        var chosen = choices[random.Below(choices.Length)];
        return ([.. chosen.Split('+').Select(note => ReadNote(note, chord, line))], marks.Contains('~') ? SoftLevel : 1);
    }

    private static int? ReadNote(string text, int[] chord, SourceLine line)
    {
        if (text == "x")
        {
            return null;
        }

        var note = text.TrimEnd('\'');
        var octaves = text.Length - note.Length;
        // A lone digit counts the chord's notes from 0, anything else is a note name, and each
        // apostrophe adds an octave. In the chord 60, 64, 67 the text 1' gives 64 + 12 = 76, while
        // 3 is refused.
        var pitch = note.Length != 1 || !char.IsAsciiDigit(note[0]) ? Pitch.Parse(note, line)
            : note[0] - '0' < chord.Length ? chord[note[0] - '0']
            : throw line.Error($"the chord has no note {note}");
        return pitch + 12 * octaves;
    }
}
