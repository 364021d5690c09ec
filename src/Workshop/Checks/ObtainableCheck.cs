/*
 * Works out which objects can turn up in play and reports those that cannot. Starts gathers what
 * the player is given or finds, and Spread follows merging and actions from there until nothing
 * new comes. Run does this twice: first without the shop, to test what the shop unlocks after a
 * find, then with the goods of the shop added, to test everything else.
 */
namespace Quorvel.Shadeforge;

/// <summary>
/// Everything can be had somehow. What the shop unlocks only after its first sight must turn up without the shop:
/// a building itself, a minion by any member of its chain.
/// </summary>
internal sealed class ObtainableCheck : ICheck
{
    public void Run(Content content)
    {
        // Starts reads the map without asking for null, so it must not run without one.
        if (content.CampMap == null)
        {
            return;
        }

        var found = Spread(content, Starts(content));
        // Chains count through found objects that are discoverable; finding a member without that
        // component does not help.
        HashSet<string> foundChains = [.. found.Where(content.Has<DiscoverableComponent>).Select(id => content.Find<ObjectChain>(id)?.id ?? "")];
        string[] forSale = [.. content.All<ObjectConfig>().Where(row => row.Value.buyCost > 0).Select(row => row.Id)];
        foreach (var row in content.All<ObjectTag>().Where(row => forSale.Contains(row.Id)))
        {
            // A building must be found itself, while the minions below may be found through
            // another member of their chain.
            if (row.Value.tags.Contains("Building") && !found.Contains(row.Id))
            {
                content.Report(row, "tag", "The shop unlocks it once it was found, but it can only be bought. Put one on the map or into a chest.");
            }

            if (row.Value.tags.Contains("Minion") && !foundChains.Contains(content.Find<ObjectChain>(row.Id)?.id ?? ""))
            {
                content.Report(
                    row, "tag", "The shop unlocks it once one of its chain was found, but none can be. Put one on the map or into a chest.");
            }
        }

        // What was found already goes in again as a start, and the goods bring along whatever they
        // can be merged or used into.
        var everything = Spread(content, found.Concat(forSale));
        foreach (var row in content.All<PrefabComponent>())
        {
            // Drop items are left out, since they are not followed as objects of their own.
            if (!content.Has<DropItemConfig>(row.Id) && !everything.Contains(row.Id))
            {
                content.Report($"{row.File}: {row.Id}: It never appears in the game.");
            }
        }
    }

    /// <summary>
    /// May hold empty, unknown or repeated ids, which Spread sorts out.
    /// </summary>
    private static IEnumerable<string> Starts(Content content) =>
    [
        "bubble",
        .. content.CampMap!.objects.Cast<string?>().Where(id => id != null).Select(id => id!),
        .. content.All<CurrencyConfigComponent>().Select(row => row.Value.bagId ?? ""),
        .. content.All<GeneralVariablesConfig>().Select(row => row.Value.data.mossId ?? ""),
        .. content.All<LevelsConfig>().Select(row => row.Value.rewardId),
        .. content.All<DropItemConfig>().SelectMany(row => row.Value.campObjects?.Keys ?? Enumerable.Empty<string>()),
        .. content.All<QuestConfig>().SelectMany(row => ActionTree.Products(content, row.Value.rewardAction ?? "")),
        .. content.All<DailyLevelGoalConfigComponent>().SelectMany(row => ActionTree.Products(content, row.Value.freeRewardActions?.Keys)),
    ];

    /// <summary>The objects and all that merging, using and picking them brings.</summary>
    private static HashSet<string> Spread(Content content, IEnumerable<string> start)
    {
        var found = new HashSet<string>();
        var open = new Stack<string>(start);
        while (open.TryPop(out var id))
        {
            // Adding an id before following it makes circles end: if two objects lead to each
            // other, each is followed once. Ids without a PrefabComponent are dropped with all
            // that would come after them.
            if (!content.Has<PrefabComponent>(id) || !found.Add(id))
            {
                continue;
            }

            // One object is taken to be enough for the next; how many merging needs is not asked.
            if (content.Find<MergeConfig>(id) is { } merge)
            {
                open.Push(merge.next);
            }

            var taps = content.Find<ObjectActionConfig>(id);
            var harvest = content.Find<HarvestableConfig>(id);
            // Puts the ways of using and picking the object into one list, where a missing
            // component adds no action or an empty id.
            string[] actions =
            [
                .. taps?.tap ?? [], .. taps?.doubleTap ?? [], .. harvest?.action ?? [], .. harvest?.specialAction ?? [],
                content.Find<GeneratorConfig>(id)?.action ?? "",
            ];
            foreach (var product in ActionTree.Products(content, actions))
            {
                open.Push(product);
            }
        }

        return found;
    }
}
