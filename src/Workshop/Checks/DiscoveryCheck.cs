namespace Quorvel.Shadeforge;

/// <summary>The first sight of something pays a currency and leaves the thing where it is.</summary>
internal sealed class DiscoveryCheck : ICheck
{
    public void Run(Content content)
    {
        HashSet<string?> bags = [.. content.All<CurrencyConfigComponent>().Select(row => row.Value.bagId)];
        foreach (var row in content.All<DiscoverableComponent>())
        {
            if (bags.Contains(row.Id))
            {
                content.Report(row, "actions", "A bag cannot be discovered.");
            }

            foreach (var id in row.Value.actions ?? [])
            {
                if (content.Find<ActionConfig>(id) is { } action && (action.destroy || action.deserializedActionData is not AddCurrency))
                {
                    content.Report(row, "actions", $"'{id}' must pay a currency without \"destroy\".");
                }
            }
        }
    }
}
