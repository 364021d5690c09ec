/*
 * Moves ObjectContainer towards the merge target and back in a loop of one second. OnPossibleMerge
 * stores both entities and restarts the time; Step reads their positions anew on each run, so the
 * lean follows a target that moves. OnPossibleMergeRemoved puts the container back at rest.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Lets an object lean, again and again, towards the one with which it would merge.</summary>
public sealed class PossibleMergeViewController : SceneComponent, IEntityListener, IPossibleMergeListener, IPossibleMergeRemovedListener, IStepped
{
    private const float Reach = .6f;
    private const float HalfTime = .5f;
    private const float Growth = .15f;

    private GameEntity? gameEntity;
    private GameEntity? targetEntity;
    private float currentDuration;

    public PossibleMergeViewController() => Enabled = false;

    public required SceneNode ObjectContainer { get; init; }

    public void OnPossibleMerge(GameEntity entity, GameEntity target)
    {
        currentDuration = 0f;
        (gameEntity, targetEntity) = (entity, target);
        Enabled = true;
    }

    public void OnPossibleMergeRemoved(GameEntity entity)
    {
        Enabled = false;
        Place(Vector2.Zero, 1f);
    }

    public void Step()
    {
        // Without both positions there is no direction, so the time stands still too.
        if (gameEntity is not { hasPosition: true } || targetEntity is not { hasPosition: true })
        {
            return;
        }

        currentDuration += Stage.Clock.DeltaTime;
        // A loop ends with one step at rest, and the next begins at zero.
        if (currentDuration >= 2f * HalfTime)
        {
            currentDuration = 0f;
            Place(Vector2.Zero, 1f);
            return;
        }

        var way = (targetEntity.position.value - gameEntity.position.value).Flat();
        // The lean is .6 long however far the target is. Normalizing a zero vector would give NaN,
        // so on the same spot the object only grows.
        var target = way == Vector2.Zero ? way : Vector2.Normalize(way) * Reach;
        var isGoing = currentDuration <= HalfTime;
        // Runs from 0 to 1 in each half. At .25 s and at .75 s it is .5, and the scale is 1.075
        // both times; at the turn both branches meet at 1.15.
        var fraction = (isGoing ? currentDuration : currentDuration - HalfTime) / HalfTime;
        if (isGoing)
        {
            Place(target * Easing.Interpolate(fraction, Easing.Functions.SineEaseIn), 1f + (fraction * Growth));
        }
        else
        {
            Place(target * (1f - Easing.Interpolate(fraction, Easing.Functions.SineEaseOut)), 1f + ((1f - fraction) * Growth));
        }
    }

    private void Place(Vector2 position, float scale)
    {
        ObjectContainer.Position = new Vector3(position, 0f);
        ObjectContainer.Scale = new Vector2(scale);
    }
}
