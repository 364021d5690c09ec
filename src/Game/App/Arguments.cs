using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The words after a command: first those without a name, then options such as "--after 3".</summary>
public sealed class Arguments
{
    private readonly string[] words;

    /// <exception cref="StartException">The usage names no such option: a slip of the pen must not pass for the usual value.</exception>
    public Arguments(string[] words, string usage)
    {
        this.words = words;
        var known = usage.Split(' ', '[', ']');
        if (Array.Find(words, word => IsOption(word) && !known.Contains(word)) is { } unknown)
        {
            throw new StartException($"There is no option {unknown} here.");
        }
    }

    /// <summary>The one word that the command cannot do without.</summary>
    public string First(string what) =>
        words.Length > 0 && !IsOption(words[0]) ? words[0] : throw new StartException($"Please name {what}.");

    public bool Has(string option) => words.Contains(option);

    public string? Text(string option)
    {
        var value = Array.IndexOf(words, option) + 1;
        return value == 0 ? null
            : value < words.Length && !IsOption(words[value]) ? words[value]
            : throw new StartException($"{option} needs a value.");
    }

    public float Number(string option, float otherwise) =>
        Text(option) is not { } text ? otherwise
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number is >= 0f and < 1e6f ? number
        : throw new StartException($"{option} needs a number, not '{text}'.");

    private static bool IsOption(string word) => word.StartsWith("--", StringComparison.Ordinal);
}
