/*
 * Runs a short routine on a double tap that widens and flattens ObjectContainer, then sets it back
 * to full size.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Squashes an object for a moment when it is double-tapped.</summary>
public sealed class DoubleTapAnimation : SceneComponent, IEntityListener, IDoubleTappedListener
{
    private Routine? cr;

    public required SceneNode ObjectContainer { get; init; }

    public float AnimationDuration { get; init; } = .2f;

    public float AnimationScale { get; init; } = .2f;

    public void OnDoubleTapped(GameEntity entity)
    {
        // Stopped first, so that two routines never write the scale in turns.
        cr?.Stop();
        cr = Stage.Routines.Start(Squash(), Node);
    }

    private IEnumerator Squash()
    {
        for (var timer = 0f; timer <= AnimationDuration; timer += Stage.Clock.DeltaTime)
        {
            // Half a sine wave, 0 at both ends. With the defaults, .1 s gives .2, a scale of 1.2
            // by .8.
            var way = MathF.Sin(timer / AnimationDuration * MathF.PI) * AnimationScale;
            ObjectContainer.Scale = new Vector2(1f + way, 1f - way);
            yield return null;
        }

        ObjectContainer.Scale = Vector2.One;
    }
}
