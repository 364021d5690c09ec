/*
 * Carries one touch from press to release. OnDown notes the start and a candidate, OnDrag picks it
 * up and writes the finger's screen position into its Dragging component, and OnUp or AfterExecute
 * ends the touch through LetGo. Between events the state lives in isDragging and currentEntity.
 */
using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Picks an object up once the finger has moved far enough, tells it where the finger is, and puts it down.</summary>
public sealed class DragInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    private Vector2 startPosition;
    private bool isDragging;
    private GameEntity? currentEntity;

    protected override bool Filter => !inputContext.hasInputDraggableDisabled;

    protected override void OnDown(InputEntity entity)
    {
        startPosition = entity.finger.screenPosition;
        isDragging = false;
        currentEntity = GetObject(entity.WorldPoint(), Touchable.IsDraggable, Touchable.Radius);
    }

    protected override void OnDrag(InputEntity entity)
    {
        // An object already picked up fails this test too, so later drags read the held entity
        // anew from pickUpEntity. If isPickUp was cleared during the drag, isDragging keeps the
        // same touch from picking it up again.
        if (currentEntity is { isEnabled: true, isDestroyed: false, isPickUp: false })
        {
            if (!isDragging && !PickUp(currentEntity, entity.finger.screenPosition))
            {
                return;
            }
        }
        else
        {
            // Another system may have put an object into the player's hand.
            currentEntity = gameContext.pickUpEntity;
            isDragging = currentEntity is not null;
        }

        if (currentEntity is { isEnabled: true, isPickUp: true })
        {
            currentEntity.ReplaceDragging(entity.finger.screenPosition);
        }
    }

    protected override void OnUp(InputEntity entity)
    {
        // A quick finger has gone on since the last frame.
        if (isDragging && currentEntity is { hasDragging: true, hasGridElement: true } held && CampBoard.Grid is { } grid
            && grid.CellAt(entity.finger.worldPosition) is var cell && cell != grid.CellOf(held))
        {
            CampBoard.Glide(held, grid.PositionOf(cell));
        }

        // Comes after the glide, because it clears the isDragging and currentEntity which that
        // condition reads.
        LetGo();
    }

    /// <summary>While input is forbidden the end of the touch would not be heard.</summary>
    protected override void AfterExecute()
    {
        if (currentEntity is not null && (inputContext.isInputDisabled || !Filter))
        {
            LetGo();
        }
    }

    private void LetGo()
    {
        // A press that never passed the threshold ends here without a sound or a counted move.
        if (isDragging && currentEntity is { hasDragging: true })
        {
            PutDown(currentEntity);
        }

        isDragging = false;
        currentEntity = null;
    }

    private bool PickUp(GameEntity entity, Vector2 position)
    {
        // At 160 dpi the threshold is 32 pixels, or 1024 squared, so a way of 31 pixels (961) is
        // no drag yet.
        if (Vector2.DistanceSquared(startPosition, position) < DragThresholdSqr)
        {
            return false;
        }

        isDragging = true;
        entity.isPickUp = true;
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_PICKED_UP, 1f, 1f);
        return true;
    }

    private void PutDown(GameEntity entity)
    {
        if (entity.hasSelectedCampObject)
        {
            entity.RemoveSelectedCampObject();
        }

        entity.RemoveDragging();
        // Only an object still marked as picked up becomes isPutDown and counts as a move.
        if (entity.isPickUp)
        {
            entity.isPickUp = false;
            entity.isPutDown = true;
            if (gameContext.hasCampSession)
            {
                gameContext.campSession.data.movesCount++;
            }
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_PLACED, 1f, 1f);
    }
}
