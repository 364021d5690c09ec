/*
 * Searches in each frame for the objects that a held one would merge with off the board, and
 * renews the marks only when the group differs from lastGroup. Held objects with a grid element
 * are left to HighlightGridMergeableSystem, which uses the same PossibleMerge marks.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The same for objects that need no cell. Takes all marks away when the player's hand is empty.</summary>
public sealed class HighlightOffGridMergeableSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.PossibleMerge);
    private readonly List<GameEntity> group = [];
    private readonly List<GameEntity> lastGroup = [];

    public void Execute()
    {
        if (gameContext.pickUpEntity is not { } held)
        {
            if (marked.Count > 0)
            {
                Clear();
            }

            return;
        }

        if (held.hasGridElement || !MergeRules.CanMerge(held))
        {
            return;
        }

        MergeSearch.OffBoard(held, group);
        if (IsSameGroup())
        {
            return;
        }

        Clear();
        lastGroup.Clear();
        // Copied, because the next search empties and refills group.
        lastGroup.AddRange(group);
        if (group.Count + 1 < MergeSearch.SmallestGroup)
        {
            return;
        }

        foreach (var entity in group)
        {
            entity.AddPossibleMerge(held);
        }
    }

    private bool IsSameGroup()
    {
        if (group.Count != lastGroup.Count)
        {
            return false;
        }

        // The search adds no object twice, so with equal counts it is enough to look in one
        // direction, and the order does not matter.
        foreach (var entity in group)
        {
            if (!lastGroup.Contains(entity))
            {
                return false;
            }
        }

        return true;
    }

    private void Clear()
    {
        foreach (var entity in marked)
        {
            entity.RemovePossibleMerge();
        }
    }
}
