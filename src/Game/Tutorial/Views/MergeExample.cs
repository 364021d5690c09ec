using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Finds the shortest way on which an object meets two of its kind, if possible where the player can see it.</summary>
internal static class MergeExample
{
    private static readonly List<GameEntity> partners = [];

    /// <param name="what">"grey" for only where one of the others is grey, or an id, a chain or a tag to which all belong.</param>
    public static (GameEntity Mover, Vector2 From, Vector2 To, bool IsSeen)? Find(string? what)
    {
        var needsGrey = what == "grey";
        var (objectId, chainId, tag) = TutorialWords.Object(needsGrey ? [] : (what ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (Contexts.sharedInstance.game.campGridEntity is null || !CampBoard.TryGet(out var grid))
        {
            return null;
        }

        var game = Contexts.sharedInstance.game;
        var shortest = float.MaxValue;
        (GameEntity, Vector2, Vector2, bool)? found = null;
        foreach (var mover in game.GetGroup(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement, GameMatcher.Draggable).NoneOf(GameMatcher.DeadObject)))
        {
            var from = CampCell.CentreOf(mover.gridElement.position);
            if (!TutorialHelper.CheckObjectDefinition(mover.id.value, objectId, chainId, tag) || !CanMerge(mover))
            {
                continue;
            }

            foreach (var tile in game.GetGroup(GameMatcher.Empty))
            {
                var to = CampCell.CentreOf(tile.gridElement.position);
                var way = Vector2.Distance(from, to);
                if (way >= shortest)
                {
                    continue;
                }

                MergeSearch.OnBoard(grid, tile.gridElement.position, mover, partners);
                if (partners.Count + 1 < MergeSearch.SmallestGroup || (needsGrey && !partners.Exists(static partner => partner.isDeadObject)))
                {
                    continue;
                }

                var isSeen = GestureTargets.IsInSight(from) && GestureTargets.IsInSight(to) && AreInSight();
                way += isSeen ? 0f : GestureTargets.OutOfSight;
                if (way < shortest)
                {
                    (shortest, found) = (way, (mover, from, to, isSeen));
                }
            }
        }

        return found;
    }

    /// <summary>Or the hand would go to a place at the edge where there seems to be nothing.</summary>
    private static bool AreInSight()
    {
        foreach (var partner in partners)
        {
            if (!GestureTargets.IsInSight(partner.position.value.Flat()))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Most kinds are too few, which is quickly seen.</summary>
    private static bool CanMerge(GameEntity mover) =>
        Contexts.sharedInstance.game.GetEntitiesWithId(mover.id.value).Count >= MergeSearch.SmallestGroup
        && mover.IsOnBoard() && MergeRules.IsFree(mover) && MergeRules.CanMerge(mover);
}
