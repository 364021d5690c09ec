/*
 * Holds the options of one line and remembers which keys were asked for. The constructor splits
 * the words into pairs, and the typed readers all go through Text, which marks the key as read.
 * RefuseOthers then throws for a key nobody read, so it must come last and on the same instance,
 * as the marks are not shared.
 */
using System.Globalization;

namespace Quorvel.SoundForge.Text;

/// <summary>The key=value pairs of a line. Whoever reads them closes with <see cref="RefuseOthers"/>, which finds typing errors.</summary>
public sealed class Settings
{
    private readonly Dictionary<string, string> values = [];
    private readonly HashSet<string> read = [];

    public Settings(SourceLine line, ReadOnlySpan<string> words)
    {
        Line = line;
        foreach (var word in words)
        {
            var equals = word.IndexOf('=');
            // Below 1 means no equals sign or an empty key; the value may be empty or hold further
            // equals signs.
            if (equals < 1 || !values.TryAdd(word[..equals], word[(equals + 1)..]))
            {
                throw line.Error($"expected key=value, each key once, but found {word}");
            }
        }
    }

    public SourceLine Line { get; }

    /// <summary>
    /// Does not mark the key as read, so a key that is only tested here is still refused.
    /// </summary>
    public bool Has(string key) => values.ContainsKey(key);

    public string? Text(string key)
    {
        read.Add(key);
        return values.GetValueOrDefault(key);
    }

    public float Number(string key, float otherwise) => Text(key) is { } text ? Parse(key, text) : otherwise;

    /// <summary>Numbers parted by colons; the ones left out are 0.</summary>
    public float[] Numbers(string key, int count)
    {
        var numbers = new float[count];
        if (Text(key) is not { } text)
        {
            return numbers;
        }

        var parts = text.Split(':');
        if (parts.Length > count)
        {
            throw Line.Error($"{key} takes at most {count} numbers");
        }

        // With count 3, 1:2 gives 1, 2, 0; an empty part, as in 1::2, is an error.
        for (var i = 0; i < parts.Length; i++)
        {
            numbers[i] = Parse(key, parts[i]);
        }

        return numbers;
    }

    public Curve? Curve(string key) => Text(key) is { } text ? new Curve(text, part => Parse(key, part)) : null;

    public void RefuseOthers()
    {
        foreach (var key in values.Keys)
        {
            if (!read.Contains(key))
            {
                throw Line.Error($"{key} means nothing here");
            }
        }
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on every machine.
    /// </summary>
    private float Parse(string key, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Line.Error($"{key} needs a number, not {text}");
}
