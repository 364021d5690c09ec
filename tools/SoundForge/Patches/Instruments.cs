using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Patches;

/// <summary>Turns the word at the head of a line, an oscillator or an instrument, into the layers it stands for.</summary>
public sealed class Instruments(IReadOnlyDictionary<string, Section> sections)
{
    /// <summary>Reads the line's tone, level and place. What the caller wants of the settings it reads itself.</summary>
    public List<Layer> Read(string word, Settings settings)
    {
        var layers = new List<Layer>();
        Add(layers, word, settings, new Layer(null!, 1, 0, 0, 0, 1, 0), depth: 0);
        return layers;
    }

    /// <summary>The instrument of that name; null where the word means something else.</summary>
    public Section? Find(string word) => sections.TryGetValue(word, out var section) && !section.IsSound ? section : null;

    private void Add(List<Layer> layers, string word, Settings settings, Layer parent, int depth)
    {
        var layer = parent with
        {
            Level = parent.Level * settings.Number("g", 1),
            Pan = parent.Pan + settings.Number("pan", 0),
            Start = parent.Start + settings.Number("t", 0),
            Transpose = parent.Transpose + settings.Number("tr", 0),
            DecayFactor = parent.DecayFactor * settings.Number("cut", 1),
        };

        if (Enum.TryParse<Shape>(word, ignoreCase: true, out var shape) && char.IsLower(word[0]))
        {
            layers.Add(layer with { Tone = new Tone(shape, settings), Seed = layers.Count });
            return;
        }

        if (Find(word) is not { } section)
        {
            throw settings.Line.Error($"{word} is neither an oscillator nor an instrument");
        }

        if (depth > 8)
        {
            throw settings.Line.Error($"{word} contains itself");
        }

        foreach (var line in section.Lines)
        {
            var own = new Settings(line, line.Words.AsSpan(1));
            Add(layers, line.Words[0], own, layer, depth + 1);
            own.RefuseOthers();
        }
    }
}
