using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The shortest way on which an object meets two of its kind, if possible where the player can see it.</summary>
internal sealed record MergeExample(GameEntity Mover, Vector2 From, Vector2 To, bool IsSeen)
{
    /// <summary>So much nearer seems what merges at once. Three that lie apart need two moves.</summary>
    private const float TwoMoves = 100f;

    private static readonly List<GameEntity> partners = [];

    /// <param name="what">"grey" for only where one of the others is grey, or an id, a chain or a tag to which all belong.</param>
    public static MergeExample? Find(string? what)
    {
        var needsGrey = what == "grey";
        var (objectId, chainId, tag) = TutorialWords.Object(needsGrey ? [] : (what ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (Contexts.sharedInstance.game.campGridEntity is null || !CampBoard.TryGet(out var grid))
        {
            return null;
        }

        var (shortest, found) = (float.MaxValue, default(MergeExample));
        foreach (var mover in Contexts.sharedInstance.game.GetGroup(
            GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement, GameMatcher.Draggable).NoneOf(GameMatcher.DeadObject)))
        {
            if (TutorialHelper.CheckObjectDefinition(mover.id.value, objectId, chainId, tag) && CanMerge(mover))
            {
                Search(grid, mover, needsGrey, ref shortest, ref found);
            }
        }

        return found;
    }

    private static void Search(EntityGrid grid, GameEntity mover, bool needsGrey, ref float shortest, ref MergeExample? found)
    {
        var from = CampCell.CentreOf(mover.gridElement.position);
        MergeSearch.OnBoard(grid, mover.gridElement.position, mover, partners);
        var smallest = !needsGrey && partners.Count == 0 && CountLiving(mover.id.value) >= MergeSearch.SmallestGroup ? 1 : MergeSearch.SmallestGroup - 1;
        foreach (var tile in Contexts.sharedInstance.game.GetGroup(GameMatcher.Empty))
        {
            var to = CampCell.CentreOf(tile.gridElement.position);
            var way = Vector2.Distance(from, to);
            if (way >= shortest)
            {
                continue;
            }

            MergeSearch.OnBoard(grid, tile.gridElement.position, mover, partners);
            if (partners.Count < smallest || (needsGrey && !partners.Exists(static partner => partner.isDeadObject)))
            {
                continue;
            }

            var isSeen = GestureTargets.IsInSight(from) && GestureTargets.IsInSight(to) && AreInSight();
            way += (isSeen ? 0f : GestureTargets.OutOfSight) + (partners.Count == 1 ? TwoMoves : 0f);
            if (way < shortest)
            {
                (shortest, found) = (way, new MergeExample(mover, from, to, isSeen));
            }
        }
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

    private static int CountLiving(string id)
    {
        var count = 0;
        foreach (var entity in Contexts.sharedInstance.game.GetEntitiesWithId(id))
        {
            count += !entity.isDeadObject && entity.IsOnBoard() && MergeRules.IsFree(entity) ? 1 : 0;
        }

        return count;
    }

    /// <summary>Most kinds are too few, which is quickly seen.</summary>
    private static bool CanMerge(GameEntity mover) =>
        Contexts.sharedInstance.game.GetEntitiesWithId(mover.id.value).Count >= MergeSearch.SmallestGroup
        && mover.IsOnBoard() && MergeRules.IsFree(mover) && MergeRules.CanMerge(mover);
}
