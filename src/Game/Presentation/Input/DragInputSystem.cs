using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Picks an object up once the finger has moved far enough, tells it where the finger is, and puts it down.</summary>
/// <remarks>
/// Late camps are full of goods that merge no further, and hardly a finger finds bare ground. What there is so much of stays
/// where it is under a finger that swipes at once, and the view moves instead.
/// </remarks>
public sealed class DragInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    /// <summary>Who takes hold of a thing is slower than who swipes.</summary>
    private const double LongestSwipe = .15;

    /// <summary>So many of a kind fill the board.</summary>
    private const int Many = 12;

    private Vector2 startPosition;
    private double startTime;
    private bool isDragging;
    private GameEntity? currentEntity;

    /// <summary>From a large object's own place to where it was taken hold of; small ones come to the finger.</summary>
    private Vector2 grip;

    protected override bool Filter => !inputContext.hasInputDraggableDisabled;

    protected override void OnDown(InputEntity entity)
    {
        (startPosition, startTime) = (entity.finger.screenPosition, Stage.Current.Clock.Time);
        isDragging = false;
        currentEntity = GetObject(entity.WorldPoint(), Touchable.IsDraggable, Touchable.Radius);
    }

    protected override void OnDrag(InputEntity entity)
    {
        if (currentEntity is { isEnabled: true, isPickUp: false })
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
            grip = Vector2.Zero;
        }

        if (currentEntity is { isEnabled: true, isPickUp: true })
        {
            currentEntity.ReplaceDragging(entity.finger.screenPosition - grip);
        }
    }

    protected override void OnUp(InputEntity entity) => LetGo();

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
        if (isDragging && currentEntity is { hasDragging: true })
        {
            PutDown(currentEntity);
        }

        isDragging = false;
        currentEntity = null;
    }

    private bool PickUp(GameEntity entity, Vector2 position)
    {
        if (Vector2.DistanceSquared(startPosition, position) < DragThresholdSqr)
        {
            return false;
        }

        if (Stage.Current.Clock.Time - startTime < LongestSwipe && IsInTheWay(entity))
        {
            currentEntity = null;
            Deselect(entity);
            return false;
        }

        isDragging = true;
        grip = entity.hasGridElement && entity.gridElement.size != Vector2Int.One
            ? startPosition - gameContext.camera.comp.WorldToScreen(entity.position.value.Flat())
            : Vector2.Zero;
        entity.isPickUp = true;
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_PICKED_UP, 1f, 1f);
        return true;
    }

    private bool IsInTheWay(GameEntity entity) =>
        entity.hasGridElement && !MergeRules.CanMerge(entity) && gameContext.GetEntitiesWithId(entity.id.value).Count >= Many;

    private static void Deselect(GameEntity entity)
    {
        if (entity.hasSelectedCampObject)
        {
            entity.RemoveSelectedCampObject();
        }
    }

    private void PutDown(GameEntity entity)
    {
        Deselect(entity);
        entity.RemoveDragging();
        if (entity.isPickUp)
        {
            entity.isPickUp = false;
            entity.isPutDown = true;
            if (gameContext.hasCampSession)
            {
                gameContext.campSession.data.movesCount++;
            }
        }

        // What belongs on the board sounds when it's known whether it may stay there.
        if (!entity.hasGridElement)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_PLACED, 1f, 1f);
        }
    }
}
