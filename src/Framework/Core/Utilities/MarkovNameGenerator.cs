using Quorvel.Engine;

namespace Quorvel.Framework.Core;

/// <summary>Invents names that sound like the given ones: each letter follows those before it as often as it does there.</summary>
public sealed class MarkovNameGenerator
{
    private static MarkovNameGenerator? nameGen;

    private readonly int order;
    private readonly OrderedDictionary<int, float> lengthMap = [];
    private readonly OrderedDictionary<string, OrderedDictionary<char, float>> map = [];

    /// <param name="names">The samples.</param>
    /// <param name="order">How many letters decide about the next.</param>
    public MarkovNameGenerator(IEnumerable<string> names, int order)
    {
        this.order = order;
        foreach (var name in names)
        {
            lengthMap[name.Length] = lengthMap.GetValueOrDefault(name.Length) + 1;
            for (var p = 0; p < name.Length - order; p++)
            {
                var context = name.Substring(p, order).ToLowerInvariant();
                if (!map.TryGetValue(context, out var followers))
                {
                    map.Add(context, followers = []);
                }

                var letter = char.ToLowerInvariant(name[p + order]);
                followers[letter] = followers.GetValueOrDefault(letter) + 1;
            }
        }
    }

    /// <summary>From the list of <see cref="Names"/>.</summary>
    public static string NextName() => (nameGen ??= new MarkovNameGenerator(Names.List, order: 3)).Next();

    public string Next()
    {
        var name = map.GetAt(RandomSource.Shared.Int(0, map.Count)).Key;
        for (var left = Draw(lengthMap); left > 0 && map.TryGetValue(name[^order..], out var followers); left--)
        {
            name += Draw(followers);
        }

        return char.ToUpperInvariant(name[0]) + name[1..];
    }

    private static T Draw<T>(OrderedDictionary<T, float> weights) where T : notnull
    {
        var drawn = RandomSource.Shared.Float(0f, weights.Values.Sum());
        foreach (var (value, weight) in weights)
        {
            if ((drawn -= weight) < 0f)
            {
                return value;
            }
        }

        return weights.GetAt(weights.Count - 1).Key;
    }
}

/// <summary>First names to learn from.</summary>
public static class Names
{
    public static readonly IReadOnlyList<string> List =
    [
        .. ("Alden, Alec, Anton, Arden, Arlen, Armand, Arron, Augustus, Avery, Benedict, Bennett, Branden, Brendon, Britt, Broderick, Carter, "
            + "Chadwick, Chas, Chet, Colby, Cole, Cordell, Dalton, Damien, Dante, Darell, Darius, Darron, Darwin, Dewitt, Diego, Dillon, Dirk, "
            + "Domenic, Donovan, Dorian, Dorsey, Edison, Elden, Elvin, Erich, Galen, Garret, Gaston, Gavin, German, Graham, Hal, Hank, Harlan, "
            + "Hayden, Herschel, Hoyt, Hunter, Isaias, Issac, Jacinto, Jarred, Jonas, Kendrick, Keneth, Kennith, Keven, Leif, Lenard, Lincoln, "
            + "Linwood, Lucius, Lynwood, Malcolm, Malik, Maxwell, McKinley, Merlin, Merrill, Michal, Monty, Newton, Nolan, Porter, Quinton, "
            + "Raphael, Reid, Rory, Scotty, Shad, Stanton, Stefan, Thaddeus, Tobias, Trenton, Vance, Walker, Walton, Weldon, Wes, Weston, "
            + "Willian, Winford, Wyatt").Split(", "),
    ];
}
