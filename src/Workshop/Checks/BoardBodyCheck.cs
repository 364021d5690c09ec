namespace Quorvel.Shadeforge;

/// <summary>What walks, flies or floats has no cells of its own; everything else in the camp has.</summary>
internal sealed class BoardBodyCheck : ICheck
{
    public void Run(Content content)
    {
        HashSet<string?> bags = [.. content.All<CurrencyConfigComponent>().Select(row => row.Value.bagId)];
        foreach (var row in content.All<PrefabComponent>())
        {
            if (content.Has<DropItemConfig>(row.Id))
            {
                continue;
            }

            var isFree = row.Id == "bubble" || bags.Contains(row.Id) || content.Has<HarvesterConfig>(row.Id) || content.Has<HealingOrbConfigComponent>(row.Id);
            var body = content.Find<GridObjectComponent>(row.Id);
            if (isFree && body != null)
            {
                content.Report($"{row.File}: {row.Id}: GridObject: Minions, awake orbs, bags and the bubble move freely and must not have one.");
            }
            else if (!isFree && body == null)
            {
                content.Report($"{row.File}: {row.Id}: GridObject is missing.");
            }
            else if (body is { size: { X: < 1 } or { Y: < 1 } })
            {
                content.Report($"{row.File}: {row.Id}: GridObject.size: It covers no cell.");
            }
        }
    }
}
