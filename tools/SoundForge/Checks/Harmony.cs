/*
 * Sorts the pitched notes of all lines by time and compares each with the later ones that start
 * before it ends.
 */
using Quorvel.SoundForge.Patches;

namespace Quorvel.SoundForge.Checks;

/// <summary>Finds notes that grate: a semitone apart, with or without octaves between, and held together.</summary>
public static class Harmony
{
    private const double Longest = .2;

    public static IEnumerable<string> Find(List<Line> lines)
    {
        var notes = lines.SelectMany(line => line.Notes).Where(note => note.Pitch != null).OrderBy(note => note.Time).ToArray();
        for (var i = 0; i < notes.Length; i++)
        {
            var end = notes[i].Time + notes[i].Held;
            for (var k = i + 1; k < notes.Length && notes[k].Time < end; k++)
            {
                var together = Math.Min(end, notes[k].Time + notes[k].Held) - notes[k].Time;
                // The remainder drops whole octaves: 60 and 73 are 13 apart, which leaves 1. An
                // overlap up to Longest passes, so notes may run briefly into each other.
                if (Math.Abs(notes[i].Pitch!.Value - notes[k].Pitch!.Value) % 12 == 1 && together > Longest)
                {
                    yield return $"two notes a semitone apart sound together for {together:0.0} s at {notes[k].Time:0.0} s";
                }
            }
        }
    }
}
