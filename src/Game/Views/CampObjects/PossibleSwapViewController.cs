/*
 * Slides ObjectContainer to a fixed offset in .4 s and leaves it there until the swap is no longer
 * possible, when it goes straight back to zero. A new OnPossibleSwap starts the slide over.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Lets an object step aside that would make room for the one in the player's hand.</summary>
public sealed class PossibleSwapViewController : SceneComponent, IEntityListener, IPossibleSwapListener, IPossibleSwapRemovedListener, IStepped
{
    private const float Duration = .4f;

    private static readonly Vector3 aside = new(-.45f, -.15f, 0f);

    private float currentDuration;

    public PossibleSwapViewController() => Enabled = false;

    public required SceneNode ObjectContainer { get; init; }

    public void OnPossibleSwap(GameEntity entity)
    {
        currentDuration = 0f;
        Enabled = true;
    }

    public void OnPossibleSwapRemoved(GameEntity entity)
    {
        Enabled = false;
        ObjectContainer.Position = Vector3.Zero;
    }

    public void Step()
    {
        currentDuration += Stage.Clock.DeltaTime;
        // Beyond Duration nothing is written, so the container keeps the place of its last step
        // until OnPossibleSwapRemoved.
        if (currentDuration <= Duration)
        {
            ObjectContainer.Position = aside * Easing.Interpolate(currentDuration / Duration, Easing.Functions.SineEaseIn);
        }
    }
}
