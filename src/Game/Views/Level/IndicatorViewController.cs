/*
 * Marks one guard, the one held in the entity's indicator component. Registering subscribes to
 * that guard's seek-target events and copies his present state into the picture, and later events
 * swap the pointer's sprite between normal and alert. Each new position sets one shared alpha on
 * pointer and exclamation, and SetFade tweens that same alpha.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Points from the edge of the view to a guard beyond it. The nearer he is, the clearer it shows.</summary>
public sealed class IndicatorViewController(SpriteRenderer background, SpriteRenderer exclamation)
    : BaseViewController, ISeekTargetListener, ISeekTargetRemovedListener
{
    private static readonly Sprite normalStateSprite = Pictures.Get("Level@indicator");
    private static readonly Sprite alertStateSprite = Pictures.Get("Level@indicator_alert");

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        var guard = ((GameEntity)entity).indicator.enemy;
        guard.AddSeekTargetListener(this);
        guard.AddSeekTargetRemovedListener(this);
        // The events report later changes, so a guard who is already seeking has to be asked once
        // here.
        SetState(guard.hasSeekTarget);
    }

    public override void UnregisterListeners(Entity entity)
    {
        base.UnregisterListeners(entity);
        var guard = ((GameEntity)entity).indicator.enemy;
        // The guard can go before his indicator does, so he is touched just while his entity is
        // enabled.
        if (guard.isEnabled)
        {
            guard.RemoveSeekTargetListener(this);
            guard.RemoveSeekTargetRemovedListener(this);
        }
    }

    public void OnSeekTarget(GameEntity entity, Vector3 targetPosition) => SetState(true);

    public void OnSeekTargetRemoved(GameEntity entity) => SetState(false);

    public override void OnRotation(GameEntity entity, float angle)
    {
        base.OnRotation(entity, angle);
        // Takes the entity's angle back on the child node: at 90 the mark gets -90, and stays
        // upright.
        exclamation.Node.Rotation = -angle;
    }

    public override void OnPosition(GameEntity entity, Vector3 value)
    {
        base.OnPosition(entity, value);
        if (Contexts.sharedInstance.game.playerEntity is { hasRadar: true } drone)
        {
            // Measured from the indicator's own place. With a radar of 10, a guard 4 away gives 1
            // - .4 = .6, and from 10 on the clamp holds 0.
            UpdateFade(Math.Clamp(1f - (Vector3.Distance(entity.indicator.enemy.position.value, value) / drone.radar.value), 0f, 1f));
        }
    }

    /// <summary>Fades to half, or back.</summary>
    public void SetFade(bool isOut) => Stage.Tweens.Value(Node, isOut ? 1f : .5f, isOut ? .5f : 1f, 1f, UpdateFade);

    private void SetState(bool isAlert) => background.Sprite = isAlert ? alertStateSprite : normalStateSprite;

    private void UpdateFade(float alpha) => background.Alpha = exclamation.Alpha = alpha;
}
