/*
 * Checks tables that are kept as parallel arrays, where entry n of one column belongs to entry n
 * of index. Check compares one column with index for length and order, and Rises does the
 * comparing. Run adds what is special to a table: names for lands, points for levels, and the
 * lowest first XP.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Columns that belong together are equally long, and what they demand rises.</summary>
internal sealed class TableCheck : ICheck
{
    /// <summary>What every player starts with.</summary>
    private const int FirstXp = 4;

    public void Run(Content content)
    {
        foreach (var row in content.All<DeadTileConfig>())
        {
            Check(content, row, "requiredOrbs", row.Value.index, row.Value.requiredOrbs);
        }

        foreach (var row in content.All<FogAreaConfig>())
        {
            Check(content, row, "requiredPower", row.Value.index, row.Value.requiredPower);
            // Each land in index needs an Info of its own: land 3 needs the id "land_3".
            foreach (var land in (row.Value.index ?? []).Where(land => content.Find<InfoComponent>($"land_{land}") == null))
            {
                content.Report(row, "index", $"Land {land} has no name: 'land_{land}' with an Info is missing.");
            }
        }

        foreach (var row in content.All<PlayerLevelConfig>())
        {
            Check(content, row, "requiredXP", row.Value.index, row.Value.requiredXP);
            // upgradePoint is compared by length alone, so its values may stay equal or fall. If
            // both arrays are null this passes, but the call above has already reported the
            // missing index.
            if (row.Value.upgradePoint?.Length != row.Value.index?.Length)
            {
                content.Report(row, "upgradePoint", "It must be as long as index.");
            }

            // The list pattern matches only when there is a first entry, so null and empty arrays
            // pass here and are left to Check. A first value of 4 is reported, 5 passes.
            if (row.Value.requiredXP is [<= FirstXp, ..])
            {
                content.Report(row, "requiredXP", $"The first must be above {FirstXp}, which everybody starts with.");
            }
        }
    }

    private static void Check<T>(Content content, Row<T> row, string field, int[]? index, int[]? values) where T : IComponent
    {
        // Nulls and unequal lengths are dealt with first, so the order is tested only on two
        // arrays of equal length.
        if (index == null || values == null || index.Length != values.Length)
        {
            content.Report(row, field, "It must be as long as index.");
        }
        else if (!Rises(index) || !Rises(values) || index[0] < 1)
        {
            // Numbers may be skipped: an index of 1, 3, 7 passes, while 0, 1, 2 or 1, 1, 2 does
            // not. Rises is false for an empty array, which keeps index[0] from being read there.
            content.Report(row, field, "index, from 1 on, and its values must rise from entry to entry.");
        }
    }

    /// <summary>
    /// Each value is paired with the one after it: 1, 3, 3 gives (1, 3) and (3, 3), and the second
    /// pair fails. A single value has no pair and passes.
    /// </summary>
    private static bool Rises(int[] values) => values.Length > 0 && values.Zip(values.Skip(1)).All(pair => pair.First < pair.Second);
}
