/*
 * Plays the idle clip from Show on; each removal of damage starts the damage clip and stamps the
 * frame, until Hide takes the listener off.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The drone hovers, and shakes when it is hit.</summary>
public sealed class PlayerSkeletalAnimationController(ClipPlayer skeletalAnimation) : SceneComponent, IPlayerAnimationController, IDamageRemovedListener
{
    private GameEntity? gameEntity;
    /// <summary>
    /// Clock frame of the latest hit, so WasJustHit turns false by itself when the frame number
    /// moves on.
    /// </summary>
    private long lastHit = -1;

    public string IdleAnimationName { get; init; } = "Drone_iddle";

    public string DamageAnimationName { get; init; } = "Drone_damage";

    /// <summary>Something reached the drone in this frame.</summary>
    public bool WasJustHit => lastHit == Stage.Clock.Frame;

    public void Show(GameEntity entity)
    {
        gameEntity = entity;
        entity.AddListeners(this);
        skeletalAnimation.Play(IdleAnimationName);
    }

    public void Hide() => gameEntity?.RemoveListeners(this);

    public void OnDamageRemoved(GameEntity entity)
    {
        lastHit = Stage.Clock.Frame;
        skeletalAnimation.Play(DamageAnimationName);
        // Queued behind the damage clip, so the drone goes back to idling without a timer here.
        skeletalAnimation.Queue(IdleAnimationName);
    }
}
