using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Finds the shortest way on which an object meets two of its kind, where the player can see it.</summary>
internal static class MergeExample
{
    private static readonly List<GameEntity> partners = [];

    /// <param name="what">"grey" for only where one of the others is grey, or an id, a chain or a tag to which all belong.</param>
    public static (GameEntity Mover, Vector2 From, Vector2 To)? Find(string? what)
    {
        var needsGrey = what == "grey";
        var (objectId, chainId, tag) = TutorialWords.Object(needsGrey ? [] : (what ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (Stage.Current.Camera is not { } camera || Contexts.sharedInstance.game.campGridEntity is null || !CampBoard.TryGet(out var grid))
        {
            return null;
        }

        var game = Contexts.sharedInstance.game;
        var shortest = float.MaxValue;
        (GameEntity, Vector2, Vector2)? found = null;
        foreach (var mover in game.GetGroup(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement, GameMatcher.Draggable).NoneOf(GameMatcher.DeadObject)))
        {
            var from = CampCell.CentreOf(mover.gridElement.position);
            if (!TutorialHelper.CheckObjectDefinition(mover.id.value, objectId, chainId, tag) || !camera.Shows(from) || !CanMerge(mover))
            {
                continue;
            }

            foreach (var tile in game.GetGroup(GameMatcher.Empty))
            {
                var to = CampCell.CentreOf(tile.gridElement.position);
                if (Vector2.Distance(from, to) >= shortest || !camera.Shows(to))
                {
                    continue;
                }

                MergeSearch.OnBoard(grid, tile.gridElement.position, mover, partners);
                if (partners.Count + 1 >= MergeSearch.SmallestGroup && GestureTargets.IsInSight(from) && GestureTargets.IsInSight(to) && AreInSight() && (!needsGrey || partners.Exists(static partner => partner.isDeadObject)))
                {
                    (shortest, found) = (Vector2.Distance(from, to), (mover, from, to));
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
