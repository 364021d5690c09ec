/*
 * Checks the shop's tabs against the goods, and then prices and store products on their own.
 * IsForSale decides for both directions of the tab test what counts as goods: an object with a
 * price, or a store product marked for the shop.
 */
namespace Quorvel.Shadeforge;

/// <summary>The shop has its four tabs in order and something in each; whatever is for sale stands in one, and no land is bought with benches.</summary>
internal sealed class ShopCheck : ICheck
{
    private const int Tabs = 4;
    private const int GoldForPower = 25;

    public void Run(Content content)
    {
        foreach (var row in content.All<ShopCategory>())
        {
            // A missing title or image has a null length, which differs from any number, so it is
            // reported too.
            if (row.Value.tagList.Length < Tabs || row.Value.title?.Length != row.Value.tagList.Length || row.Value.image?.Length != row.Value.tagList.Length)
            {
                content.Report(row, "tags", "title, tags and image must be equally long, and at least four: minions, buildings, coins, gems.");
            }

            HashSet<string> shown = [.. row.Value.tagList.SelectMany(tags => tags)];
            foreach (var tags in row.Value.tagList)
            {
                // The tags of a tab are alternatives: one thing for sale with one of them fills
                // it.
                if (!content.All<ObjectTag>().Any(item => IsForSale(content, item.Id) && item.Value.tags.Intersect(tags).Any()))
                {
                    content.Report(row, "tags", $"Nothing for sale has the tag {string.Join(" or ", tags)}.");
                }
            }

            // This runs once per ShopCategory row, so each such row must show all the goods by
            // itself.
            foreach (var id in content.Ids.Where(id => IsForSale(content, id)))
            {
                // Comparing with true also catches goods without an ObjectTag, where the result is
                // null.
                if (content.Find<ObjectTag>(id)?.tags.Intersect(shown).Any() != true)
                {
                    content.Report(row, "tags", $"'{id}' is for sale but stands in no tab.");
                }
            }
        }

        foreach (var row in content.All<ObjectConfig>().Where(row => row.Value is { buyCost: > 0, buyCostCurrency: Constants.Currencies.GOLD }))
        {
            // A power of 4 asks for at least 4 * 25 = 100 gold: a price of 99 is reported and 100
            // passes. Objects sold for another currency are not looked at.
            if (content.Find<PowerComponent>(row.Id) is { } power && power.point * GoldForPower > row.Value.buyCost)
            {
                content.Report(row, "buyCost", $"Power comes from merging: what gives {power.point} must cost at least {power.point * GoldForPower} gold.");
            }
        }

        foreach (var row in content.All<IAPConfig>())
        {
            if (row.Value.storeProductType != "Consumable")
            {
                content.Report(row, "storeProductType", "Only a \"Consumable\" grants anything.");
            }
        }
    }

    private static bool IsForSale(Content content, string id) =>
        content.Find<ObjectConfig>(id) is { buyCost: > 0 } || content.Find<IAPConfig>(id) is { showInShop: true };
}
