namespace Quorvel.Shadeforge;

/// <summary>Chains count up without gaps, merging follows them and comes to an end.</summary>
internal sealed class ChainCheck : ICheck
{
    /// <summary>Names of the counters on the buttons; chains have counters of their own.</summary>
    private static readonly string[] takenNames =
    [
        Constants.UI.BOOK_BADGE_ID, Constants.UI.SHOP_BADGE_ID, Constants.UI.SHOP_MINIONS_BADGE_ID, Constants.UI.SHOP_BUILDINGS_BADGE_ID,
        Constants.UI.AUTO_HARVEST_BADGE_ID, Constants.UI.DRONE_BADGE_ID,
    ];

    public void Run(Content content)
    {
        foreach (var chain in content.All<ObjectChain>().GroupBy(row => row.Value.id))
        {
            if (takenNames.Contains(chain.Key))
            {
                content.Report(chain.First(), "id", $"'{chain.Key}' is the name of a button's counter; choose another.");
            }

            var expected = 1;
            foreach (var row in chain.OrderBy(row => row.Value.level))
            {
                if (row.Value.level != expected++)
                {
                    content.Report(row, "level", $"Level {expected - 1} of '{chain.Key}' is missing, or level {row.Value.level} is there twice.");
                }
            }
        }

        foreach (var row in content.All<MergeConfig>())
        {
            CheckMerge(content, row);
        }
    }

    private static void CheckMerge(Content content, Row<MergeConfig> row)
    {
        var here = content.Find<ObjectChain>(row.Id);
        var next = content.Find<ObjectChain>(row.Value.next);
        if (here == null)
        {
            content.Report(row, "next", "Something that merges needs an ObjectChain.");
        }
        else if (next != null && here.id == next.id && next.level != here.level + 1)
        {
            content.Report(row, "next", $"'{row.Value.next}' is level {next.level} of the chain; level {here.level + 1} follows.");
        }

        var seen = new HashSet<string> { row.Id };
        for (var id = row.Value.next; id != null; id = content.Find<MergeConfig>(id)?.next)
        {
            if (!seen.Add(id))
            {
                content.Report(row, "next", $"Merging goes round in a circle by way of '{id}'.");
                return;
            }
        }
    }
}
