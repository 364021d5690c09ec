using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The words after a command: first those without a name, then options such as "--after 3".</summary>
public sealed class Arguments(IReadOnlyList<string> words)
{
    public IReadOnlyList<string> Words { get; } = words;

    /// <summary>The one word that the command cannot do without.</summary>
    public string First(string what) =>
        Words.Count > 0 && !IsOption(Words[0]) ? Words[0] : throw new StartException($"Please name {what}.");

    public string? Text(string option)
    {
        for (var i = 0; i < Words.Count; i++)
        {
            if (Words[i] == option)
            {
                return i + 1 < Words.Count && !IsOption(Words[i + 1]) ? Words[i + 1] : throw new StartException($"{option} needs a value.");
            }
        }

        return null;
    }

    public float Number(string option, float otherwise) =>
        Text(option) is not { } text ? otherwise
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number is >= 0f and < 1e6f ? number
        : throw new StartException($"{option} needs a number, not '{text}'.");

    private static bool IsOption(string word) => word.StartsWith("--", StringComparison.Ordinal);
}
