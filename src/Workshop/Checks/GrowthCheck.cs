/*
 * Compares each mergeable object with the one it merges into. Run hands Compare one way of
 * measuring after another, and Compare applies it to both ids and reports growth that is too
 * small. Worth is the measure for the price and takes the larger of selling and tapping, not their
 * sum.
 */
namespace Quorvel.Shadeforge;

/// <summary>Three make one, so whatever counts must be more than three times as much a level up, or merging makes poorer.</summary>
internal sealed class GrowthCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<MergeConfig>())
        {
            // A merge that leads into another chain is not compared. Two objects without any chain
            // both give null, count as equal and are compared.
            if (content.Find<ObjectChain>(row.Id)?.id != content.Find<ObjectChain>(row.Value.next)?.id)
            {
                continue;
            }

            Compare(content, row, "power", id => content.Find<PowerComponent>(id)?.point);
            Compare(content, row, "room", id => content.Find<StorageComponent>(id)?.amount);
            Compare(content, row, "stamina", id => content.Find<HarvesterConfig>(id)?.stamina);
            Compare(content, row, "healing", id => ActionTree.Products(content, content.Find<ObjectActionConfig>(id)?.doubleTap)
                .Sum(product => content.Find<HealingOrbConfigComponent>(product)?.healingPower ?? 0));
            Compare(content, row, "price", id => Worth(content, id));
        }
    }

    /// <summary>What the player gets for the object, by selling or by tapping it.</summary>
    public static double Worth(Content content, string id) => Math.Max(
        content.Find<ObjectConfig>(id)?.sellCost ?? 0,
        (content.Find<ObjectActionConfig>(id)?.tap ?? []).Sum(action => (content.Find<ActionConfig>(action)?.deserializedActionData as AddCurrency)?.amount ?? 0));

    private static void Compare(Content content, Row<MergeConfig> row, string what, Func<string, double?> measure)
    {
        // A missing component counts as 0, so an object that lacks the quality altogether sets no
        // bar for the next one.
        var here = measure(row.Id) ?? 0;
        var next = measure(row.Value.next) ?? 0;
        // Three times exactly is still too little: from 2, a next value of 6 is reported and 7
        // passes. A next value of 0 is left alone, as the quality may end there.
        if (next > 0 && next <= 3 * here)
        {
            content.Report(
                row,
                "next",
                FormattableString.Invariant($"The {what} of '{row.Value.next}' is {next}; it must be more than {3 * here}, three times this one's."));
        }
    }
}
