/*
 * Follows one press from OnDown to OnUp. OnDown notes place, time and object, OnDrag can only
 * withdraw the chance of a tap, and OnUp checks what is left and then forgets the press. The
 * object may have changed meanwhile, so it must still be enabled and tappable at the end.
 */
using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Marks an object as tapped after a short press that stayed where it was.</summary>
public sealed class TapInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    private Vector2 startPosition;
    private bool canBeClicked;
    private GameEntity? currentEntity;
    private double downTime;

    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDown(InputEntity entity)
    {
        startPosition = entity.finger.screenPosition;
        currentEntity = GetObject(entity.WorldPoint(), Touchable.IsTappable, Touchable.Radius);
        canBeClicked = currentEntity is not null;
        downTime = Stage.Current.Clock.Time;
    }

    /// <summary>
    /// With &amp;= a press that once strayed stays out, even if the finger comes back.
    /// </summary>
    protected override void OnDrag(InputEntity entity) => canBeClicked &= IsNear(entity);

    protected override void OnUp(InputEntity entity)
    {
        // Adding up frame times leaves a remainder that must not cost a frame.
        var isInTime = Stage.Current.Clock.Time - downTime <= Constants.Input.TAP_MAX_TIME + 1e-4;
        if (canBeClicked && isInTime && IsNear(entity) && currentEntity is { isEnabled: true, isTappable: true })
        {
            currentEntity.isTapped = true;
        }

        canBeClicked = false;
        currentEntity = null;
    }

    /// <summary>
    /// The distance is squared, so the threshold has to be squared too.
    /// </summary>
    private bool IsNear(InputEntity entity) => Vector2.DistanceSquared(startPosition, entity.finger.screenPosition) < DragThresholdSqr;
}
