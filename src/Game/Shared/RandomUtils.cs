using System.Runtime.InteropServices;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Random choices, drawn from the game's shared source.</summary>
public static class RandomUtils
{
    public static int RandomSign() => RandomBool() ? 1 : -1;

    public static bool RandomBool() => RandomSource.Shared.Int(0, 2) == 1;

    public static T RandomFromArray<T>(T[] array) => array[RandomSource.Shared.Int(0, array.Length)];

    public static T RandomFromList<T>(IList<T> list, bool remove = false)
    {
        var index = RandomSource.Shared.Int(0, list.Count);
        var element = list[index];
        if (remove)
        {
            list.RemoveAt(index);
        }

        return element;
    }

    /// <summary>An index, each as likely as its share of all weights; -1 when there are none.</summary>
    public static int WeightedRandom(ReadOnlySpan<float> weights)
    {
        var total = 0f;
        foreach (var weight in weights)
        {
            total += weight;
        }

        var drawn = RandomSource.Shared.Float(0, total);
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++)
        {
            sum += weights[i];
            if (sum > drawn)
            {
                return i;
            }
        }

        // The draw hit the total exactly. What has no weight comes up only where nothing has any.
        var last = weights.LastIndexOfAnyExcept(0f);
        return last >= 0 ? last : weights.Length - 1;
    }

    public static int GetWeightedRandomIndex(ReadOnlySpan<float> weights) => WeightedRandom(weights);

    public static void Shuffle<T>(List<T> list)
    {
        var rest = CollectionsMarshal.AsSpan(list);
        for (; rest.Length > 1; rest = rest[..^1])
        {
            var other = RandomSource.Shared.Int(0, rest.Length);
            (rest[other], rest[^1]) = (rest[^1], rest[other]);
        }
    }
}
