namespace Quorvel.Shadeforge;

/// <summary>A find helps in the level or goes home. With both, a refused repair would hand out the rest again and again.</summary>
internal sealed class DropItemCheck : ICheck
{
    private static readonly string[] helpers = ["health", "speed"];

    public void Run(Content content)
    {
        foreach (var row in content.All<DropItemConfig>())
        {
            var goesHome = row.Value.campObjects is { Count: > 0 };
            if (goesHome == row.Value.levelItems is { Count: > 0 })
            {
                content.Report(row, "campObjects", "A find must have either campObjects or levelItems.");
            }

            foreach (var item in (row.Value.levelItems?.Keys ?? Enumerable.Empty<string>()).Except(helpers))
            {
                content.Report(row, "levelItems", $"'{item}' is neither {string.Join(" nor ", helpers)}.");
            }
        }
    }
}
