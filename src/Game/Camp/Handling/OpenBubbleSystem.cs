/*
 * Empties a tapped bubble as far as the board allows. Execute walks the stored uids from the end;
 * Release asks the bubble for room, lays the object and lets it glide there, and what was released
 * is taken out of the bubble. If nothing came out, TellNeed shows how much room the last object
 * needs.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Lets out of a tapped bubble what finds room on the board, the last that came in first.</summary>
public sealed class OpenBubbleSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Bubble, GameMatcher.Tapped))
{
    private readonly GameContext gameContext = contexts.game;

    protected override bool Filter(GameEntity entity) => entity is { hasBubble: true, isDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var bubble in entities)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.BUBBLE_TAP, 1, 1);
            var objectUids = bubble.bubble.objectUids;
            var count = objectUids.Count;
            for (var i = objectUids.Count - 1; i >= 0; i--)
            {
                // A uid without an entity is dropped as well, so it can't block the bubble.
                // Counting down keeps the indexes still to visit valid when an entry is removed.
                if (gameContext.GetEntityWithUniqueId(objectUids[i]) is not { } entity || Release(grid, entity, bubble))
                {
                    bubble.RemoveFromBubble(objectUids[i]);
                }
            }

            // Equal counts mean that nothing left; with one of three released the tap did
            // something and no text is shown.
            if (count > 0 && objectUids.Count == count && gameContext.GetEntityWithUniqueId(objectUids[^1]) is { } waiting)
            {
                TellNeed(bubble, CampBoard.SizeOf(waiting));
            }
        }
    }

    private static void TellNeed(GameEntity bubble, Vector2Int size) =>
        FloatingTextManager.ShowAt(
            bubble.position.value.Flat(), size == Vector2Int.One ? "Needs a free tile" : $"Needs {size.X}x{size.Y} free tiles", duration: 2.5f);

    private static bool Release(EntityGrid grid, GameEntity entity, GameEntity bubble)
    {
        if (bubble.FindRoomFor(entity) is not { } cell || !CampBoard.TryLay(entity, cell))
        {
            return false;
        }

        // The object starts at the bubble, so that the glide is seen to come out of it.
        entity.ReplacePosition(bubble.position.value);
        CampBoard.Glide(entity, grid.PositionOf(cell));
        entity.RemoveBubbled();
        CampBoard.ShowView(entity);
        return true;
    }
}
