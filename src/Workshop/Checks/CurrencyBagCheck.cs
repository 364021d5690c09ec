namespace Quorvel.Shadeforge;

/// <summary>What does not fit into the purse waits in a bag.</summary>
internal sealed class CurrencyBagCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<CurrencyConfigComponent>())
        {
            var bag = row.Value.bagId;
            if (row.Value.initialLimit > 0 && !content.Has<PrefabComponent>(bag))
            {
                content.Report(row, "bagId", "A currency with a limit needs a bag.");
            }
            else if (!string.IsNullOrEmpty(bag) && !(content.Find<ObjectActionConfig>(bag)?.tap ?? []).Any(id => Pays(content, id, row.Id)))
            {
                content.Report(row, "bagId", $"A tap on '{bag}' must pay this currency and remove the bag.");
            }

            if (row.Value.initialLimit > 0 && row.Value.initialAmount > row.Value.initialLimit)
            {
                content.Report(row, "initialAmount", "It does not fit the limit.");
            }
        }

        foreach (var row in content.All<StorageComponent>())
        {
            if (content.Find<CurrencyConfigComponent>(row.Value.currency) is { initialLimit: <= 0 })
            {
                content.Report(row, "currency", $"'{row.Value.currency}' has no limit, so this would set one.");
            }
        }
    }

    private static bool Pays(Content content, string id, string currency) =>
        content.Find<ActionConfig>(id) is { destroy: true, deserializedActionData: AddCurrency pay } && pay.id == currency;
}
