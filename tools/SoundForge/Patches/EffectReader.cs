/*
 * Turns each line of an effect into a Line: layers from Instruments, and strokes spaced in time
 * with chance variations. The head word names the sound, and the settings after it say which
 * chords are struck, how often and how evenly. Chance is seeded from the effect's name, the line's
 * index and the stroke's number, so the same text gives the same notes.
 */
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Patches;

/// <summary>Reads the lines of an effect into notes.</summary>
public sealed class EffectReader(Instruments instruments)
{
    /// <summary>The notes that ring with everything else: F G A C D.</summary>
    private static readonly int[] Scale = [5, 7, 9, 0, 2];

    public List<Line> Read(Section section, float room)
    {
        var lines = new List<Line>();
        foreach (var line in section.Lines)
        {
            // The index seeds the line's chance, so a line put in front changes the variations of
            // those after it.
            lines.Add(Read(section.Name, line, lines.Count, room));
        }

        return lines;
    }

    private Line Read(string name, SourceLine line, int index, float room)
    {
        var settings = new Settings(line, line.Words.AsSpan(1));
        var chords = (settings.Text("n") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(chord => chord.Split('+').Select(note => ReadPitch(note, line)).ToArray()).ToArray();
        var every = settings.Number("e", .08f);
        var growth = settings.Number("k", 1);
        var held = settings.Number("len", .2f);
        var picks = (int)settings.Number("x", 0);
        var delay = settings.Number("j", 0);
        var spread = settings.Number("sp", 0);
        var send = settings.Number("room", room);
        var layers = instruments.Read(line.Words[0], settings);
        // Must follow instruments.Read, which takes its own keys from the same settings.
        settings.RefuseOthers();
        if (chords.Length == 0 && layers.Any(layer => layer.NeedsNote))
        {
            throw line.Error($"{line.Words[0]} needs a note or a frequency");
        }

        var notes = new List<Note>();
        // Without x each chord is struck once, in order, and a line without notes once in all.
        // With x=20 there are 20 strokes, each with a chord drawn by chance.
        var count = picks > 0 ? picks : Math.Max(1, chords.Length);
        for (var i = 0; i < count; i++)
        {
            var random = new RandomNumbers(name, index, i);
            var chord = chords.Length == 0 ? [] : chords[picks > 0 ? random.Below(chords.Length) : i];
            var time = i * every + random.Share() * delay;
            var shift = random.Signed() * spread;
            // Many small sounds stand to the left and right in turn.
            var pan = picks > 0 ? (i % 2 == 0 ? -1 : 1) * (.2f + .5f * random.Share()) : 0;
            // With k=.5 the strokes have levels 1, .5, .25.
            var level = MathF.Pow(growth, i);
            foreach (var pitch in chord)
            {
                notes.Add(new Note(time, pitch, level, held, pan, shift, random.Next()));
            }

            // Only a line without n comes here; its layers have their own frequency or are noise.
            if (chord.Length == 0)
            {
                notes.Add(new Note(time, null, level, held, pan, shift, random.Next()));
            }
        }

        return new Line(layers, notes, send);
    }

    private static int ReadPitch(string name, SourceLine line)
    {
        var pitch = Pitch.Parse(name, line);
        // Octaves do not matter: 65 leaves 5 and passes, 64 leaves 4 and is refused.
        return Scale.Contains(pitch % 12) ? pitch : throw line.Error($"{name} is none of the notes F G A C D");
    }
}
