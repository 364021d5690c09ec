namespace Quorvel.Shadeforge;

/// <summary>Nobody gets rich by buying: what the shop sells for gold pays less again, however it is merged.</summary>
internal sealed class ResaleCheck : ICheck
{
    /// <summary>Five make two, the best there is.</summary>
    private const double LeftByMerging = 2d / 5d;

    private const int LongestChain = 10;

    public void Run(Content content)
    {
        foreach (var row in content.All<ObjectConfig>().Where(static row => row.Value is { buyCost: > 0, buyCostCurrency: Constants.Currencies.GOLD }))
        {
            var (id, share, best) = (row.Id, 1d, 0d);
            for (var level = 0; level < LongestChain && id != null; level++, share *= LeftByMerging)
            {
                best = Math.Max(best, share * GrowthCheck.Worth(content, id));
                id = content.Find<MergeConfig>(id)?.next;
            }

            if (best >= row.Value.buyCost)
            {
                content.Report(row, "buyCost", FormattableString.Invariant($"The player gets {best:0} back for it; it must cost more."));
            }
        }
    }
}
