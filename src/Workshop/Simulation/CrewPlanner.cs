using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Brings three minions of a kind together, who stand about where they like.</summary>
internal static class CrewPlanner
{
    /// <summary>Whom to carry to whom, or null while there are too few.</summary>
    public static (GameEntity Mover, GameEntity Other)? Find(GameContext game, Func<GameEntity, bool> canMove)
    {
        var kind = game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available, GameMatcher.Position))
            .Where(minion => MergeRules.IsFree(minion) && MergeRules.CanMerge(minion) && canMove(minion))
            .GroupBy(static minion => minion.id.value)
            .FirstOrDefault(static kind => kind.Count() >= MergeSearch.SmallestGroup);
        if (kind is null)
        {
            return null;
        }

        var first = kind.First();
        var others = kind.Skip(1).OrderBy(minion => DistanceOf(minion, first)).ToList();

        // Who stands beside the first one already may stay; they wait a moment where they were put.
        var mover = DistanceOf(others[0], first) < Constants.Game.MERGE_NON_GRID_RADIUS ? others[1] : others[0];
        return (mover, first);
    }

    private static float DistanceOf(GameEntity one, GameEntity other) => Vector2.Distance(one.position.value.Flat(), other.position.value.Flat());
}
