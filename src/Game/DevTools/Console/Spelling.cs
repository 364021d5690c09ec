namespace Quorvel.Shadeforge;

/// <summary>Guesses what somebody meant to type.</summary>
internal static class Spelling
{
    private const int MostGuesses = 3;

    /// <summary>The best guesses first; none when nothing comes near.</summary>
    public static List<string> Nearest(string word, IReadOnlyList<string> words)
    {
        var most = Math.Clamp((word.Length + 1) / 2, 1, 3);
        return
        [
            .. words.Select(known => (Known: known, Distance: word.Length > 2 && known.Contains(word, StringComparison.OrdinalIgnoreCase) ? 1 : Distance(word, known)))
                .Where(guess => guess.Distance <= most)
                .OrderBy(static guess => guess.Distance)
                .Take(MostGuesses)
                .Select(static guess => guess.Known),
        ];
    }

    /// <summary>How many letters have to be put in, taken out or replaced.</summary>
    private static int Distance(string from, string to)
    {
        var row = Enumerable.Range(0, to.Length + 1).ToArray();
        for (var i = 1; i <= from.Length; i++)
        {
            var (diagonal, left) = (row[0], i);
            row[0] = i;
            for (var j = 1; j <= to.Length; j++)
            {
                left = Math.Min(Math.Min(row[j], left) + 1, diagonal + (from[i - 1] == to[j - 1] ? 0 : 1));
                (diagonal, row[j]) = (row[j], left);
            }
        }

        return row[^1];
    }
}
