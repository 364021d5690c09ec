/*
 * Builds a Score from a section and the chain of sections named by "from". Read applies the chain
 * from the bottom up, so each section adds to or changes what lies under it, and then checks that
 * the form can be played. Within a section, lines are taken in order: "part" opens the parts that
 * following lines fill, and an instrument line starts the track that following bars extend.
 */
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Scores;

/// <summary>Reads a score, with the one it is built on.</summary>
public sealed class ScoreReader(IReadOnlyDictionary<string, Section> sections)
{
    private const string EveryPart = "*";

    public Score Read(Section section)
    {
        var score = new Score();
        // UsedBy lists the section itself first; reversed, the deepest origin is read first and
        // the section last.
        foreach (var part in UsedBy(section).AsEnumerable().Reverse())
        {
            ReadInto(score, part);
        }

        // Checked only now, because form, parts and chords may come from different sections of the
        // chain.
        if (score.Form.Count == 0)
        {
            throw section.Heading.Error("a score needs a form");
        }

        foreach (var name in score.Form)
        {
            if (!score.Parts.TryGetValue(name, out var part) || part.Chords.Count == 0)
            {
                throw section.Heading.Error($"part {name} of the form has no chords");
            }
        }

        return score;
    }

    /// <summary>The section itself and the scores under it.</summary>
    public List<Section> UsedBy(Section section)
    {
        var used = new List<Section>();
        for (var next = section; next != null; next = Origin(next))
        {
            // Without this a circle such as A from B from A would never end.
            if (used.Contains(next))
            {
                throw section.Heading.Error($"{section.Name} is built on itself");
            }

            used.Add(next);
        }

        return used;
    }

    private Section? Origin(Section section) =>
        section.Settings().Text("from") is not { } name ? null
        : sections.TryGetValue(name, out var origin) ? origin
        : throw section.Heading.Error($"there is no score called {name}");

    private void ReadInto(Score score, Section section)
    {
        var settings = section.Settings();
        // Each section sets both anew, so the one asked for, read last, decides, if need be with
        // these defaults.
        score.BeatsPerMinute = settings.Number("bpm", 100);
        score.Looseness = settings.Number("hum", .006f);

        List<Part> parts = [];
        Track? track = null;
        foreach (var line in section.Lines)
        {
            var words = line.Words;
            switch (words[0])
            {
                case "chord":
                    // Replaces a chord of the same name. Parts keep only names, so bars from an
                    // origin also play the new notes.
                    score.Chords[words.ElementAtOrDefault(1) ?? throw line.Error("a chord has a name")] = [.. words[2..].Select(note => Pitch.Parse(note, line))];
                    break;
                case "form":
                    score.Form.AddRange(words[1..]);
                    break;
                case "part":
                    parts = Open(score, line);
                    break;
                case "drop":
                    foreach (var part in parts)
                    {
                        // Takes instruments out of the open parts, so a score can leave out or
                        // rewrite what its origin plays.
                        part.Tracks.RemoveAll(old => words.AsSpan(1).Contains(old.Instrument));
                    }

                    break;
                default:
                    if (parts.Count == 0)
                    {
                        throw line.Error("notes stand inside a part");
                    }

                    if (words[0] != "|")
                    {
                        track = Start(line);
                        // All open parts share one Track object, so bars added on later lines
                        // reach each of them.
                        parts.ForEach(part => part.Tracks.Add(track));
                    }

                    AddBars(track ?? throw line.Error("these bars belong to no instrument"), line);
                    break;
            }
        }
    }

    private static List<Part> Open(Score score, SourceLine line)
    {
        var name = line.Words.ElementAtOrDefault(1) ?? throw line.Error("a part has a name");
        if (name == EveryPart)
        {
            // Only the parts known so far, those of the origins included; parts opened later are
            // not touched.
            return [.. score.Parts.Values];
        }

        // Naming a known part again extends it with further chords and tracks.
        if (!score.Parts.TryGetValue(name, out var part))
        {
            score.Parts[name] = part = new Part();
        }

        foreach (var chord in line.Words.AsSpan(2))
        {
            part.Chords.Add(score.Chords.ContainsKey(chord) ? chord : throw line.Error($"there is no chord called {chord}"));
        }

        return [part];
    }

    /// <summary>
    /// Zero steps are refused here because ScorePlayer divides by this number.
    /// </summary>
    private static Track Start(SourceLine line) =>
        line.Words.Length > 1 && int.TryParse(line.Words[1], out var steps) && steps > 0
            ? new Track(line.Words[0], steps, line)
            : throw line.Error("an instrument is followed by its steps a bar");

    private static void AddBars(Track track, SourceLine line)
    {
        // No bar at all is allowed, as the bars may follow on lines that begin with "|".
        var start = line.Text.IndexOf('|');
        if (start < 0)
        {
            return;
        }

        if (!line.Text.EndsWith('|'))
        {
            throw line.Error("the last bar is not closed");
        }

        // The outer strokes are cut off first, or Split would give empty bars: "| 0 - | 2 . |"
        // holds two bars of 2 steps.
        foreach (var bar in line.Text[(start + 1)..^1].Split('|'))
        {
            var steps = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Keeps Steps a whole number of bars, so that a repeating track stays in time with the
            // chords.
            if (steps.Length != track.StepsPerBar)
            {
                throw line.Error($"a bar has {steps.Length} steps in place of {track.StepsPerBar}: {bar.Trim()}");
            }

            track.Steps.AddRange(steps);
        }
    }
}
