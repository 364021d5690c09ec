/*
 * Counts anew when the group changes: first the members of each id, then, for each chain, the
 * members whose kind has at least three and may merge. A third of that becomes the badge.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts the merges that are possible among minions and eggs, for each chain and in all.</summary>
public sealed class MinionBookNotificationSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, minions.AddedOrRemoved())
{
    /// <summary>
    /// Static because the arguments of the base constructor cannot use instance fields. The trigger
    /// and the group share it, so both follow the same condition.
    /// </summary>
    private static readonly Matcher<GameEntity> minions = GameMatcher.AnyOf(GameMatcher.Harvester, GameMatcher.Egg)
        .NoneOf(GameMatcher.Destroyed, GameMatcher.Bubbled, GameMatcher.Carried, GameMatcher.DeadObject);

    private readonly Group<GameEntity> group = contexts.game.GetGroup(minions);
    private readonly Dictionary<string, int> countOfKind = [];
    private readonly Dictionary<string, int> mergeableOfChain = [];

    protected override void Execute(List<GameEntity> entities)
    {
        countOfKind.Clear();
        foreach (var minion in group)
        {
            countOfKind[minion.id.value] = countOfKind.GetValueOrDefault(minion.id.value) + 1;
        }

        // Chains that have no members left keep their counter, at 0.
        foreach (var chain in mergeableOfChain.Keys)
        {
            // Overwriting the value of an existing key is allowed during the enumeration; adding a
            // key here would make it throw.
            mergeableOfChain[chain] = 0;
        }

        var total = 0;
        foreach (var minion in group)
        {
            if (ConfigManager.GetConfigEntity(minion) is not { hasObjectChain: true } config)
            {
                continue;
            }

            // Adds members, not kinds: three of one id add 1 each, two of another add nothing.
            var mergeable = countOfKind[minion.id.value] >= 3 && MergeRules.CanMerge(minion) ? 1 : 0;
            mergeableOfChain[config.objectChain.id] = mergeableOfChain.GetValueOrDefault(config.objectChain.id) + mergeable;
            total += mergeable;
        }

        var badges = contexts.game.GetBadges();
        foreach (var (chain, count) in mergeableOfChain)
        {
            // Whole merges only: 5 members give 1.
            badges[chain] = count / 3;
        }

        badges[Constants.UI.BOOK_BADGE_ID] = total / 3;
        contexts.game.AnnounceBadges();
    }
}
