/*
 * Grows TapObject in, bobs it and shrinks it out as the tap hint comes and goes. OnTapAnimation
 * starts a routine only when none is running, while the drag events stop a running one to react at
 * once. During a drag, block keeps OnTapAnimation from bringing the hand back.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>A bobbing hand that hints now and then that the object can be tapped; never while it is held. A newcomer has a hand that says more.</summary>
public sealed class TapViewController : SceneComponent, IEntityListener, ITapAnimationListener, IDraggingListener, IDraggingRemovedListener
{
    private const float GrowTime = .3f;

    private Routine? activeRoutine;
    private bool block;
    private readonly float height;

    public required SceneNode TapObject
    {
        get;
        init
        {
            field = value;
            // The resting height, read once; the bob is reckoned from it, so offsets never add up.
            height = value.Position.Y;
        }
    }

    /// <summary>Comes in every frame, as the time of the hint runs.</summary>
    public void OnTapAnimation(GameEntity entity, float cooldown, float duration)
    {
        if (block)
        {
            return;
        }

        var isIdle = activeRoutine is not { IsRunning: true };
        if (IsWanted(duration))
        {
            // A hand that is still growing or shrinking finishes first; a later call decides
            // again.
            if (isIdle && !TapObject.ActiveInHierarchy)
            {
                Start(isShown: true);
            }

            // The inner sine stays within 1, and a fifteenth of it makes a bob of about .067 up or
            // down. A duration of 1 is at the top, 3 at the bottom.
            TapObject.Position = TapObject.Position with { Y = height + MathF.Sin(MathF.Sin(duration * MathF.PI * .5f) / 15f) };
        }
        else if (isIdle && TapObject.Active)
        {
            Start(isShown: false);
        }
    }

    public void OnDragging(GameEntity entity, Vector2 screenPosition)
    {
        // Once block is set, further events of the same drag end here, so the shrinking starts
        // only once.
        if (block || !entity.hasTapAnimation)
        {
            return;
        }

        activeRoutine?.Stop();
        if (TapObject.Active)
        {
            Start(isShown: false);
        }

        block = true;
    }

    public void OnDraggingRemoved(GameEntity entity)
    {
        block = false;
        if (entity.hasTapAnimation && IsWanted(entity.tapAnimation.duration))
        {
            activeRoutine?.Stop();
            Start(isShown: true);
        }
    }

    /// <summary>
    /// A reset in the middle of a drag must not leave the hint blocked.
    /// </summary>
    protected override void OnReset() => block = false;

    private static bool IsWanted(float duration) => duration > 0f && !GameServices.Tutorial.IsShowingMoves;

    private void Start(bool isShown) => activeRoutine = Stage.Routines.Start(SetActive(isShown), Node);

    private IEnumerator SetActive(bool isShown)
    {
        TapObject.Scale = isShown ? Vector2.Zero : Vector2.One;
        // Active for hiding as well, so that the shrinking can be seen; the last line of the
        // routine settles the final state.
        TapObject.Active = true;
        yield return null;
        for (var timer = 0f; timer < GrowTime; timer += Stage.Clock.DeltaTime)
        {
            TapObject.Scale = new Vector2(isShown ? timer / GrowTime : 1f - (timer / GrowTime));
            yield return null;
        }

        TapObject.Scale = Vector2.One;
        TapObject.Active = isShown;
    }
}
