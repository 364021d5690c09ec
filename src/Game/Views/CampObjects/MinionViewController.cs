/*
 * Mirrors the node in X by comparing each new position with the last one that counted as a move.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Turns a minion to the side to which it walks.</summary>
public sealed class MinionViewController : SceneComponent, ICampObjectView, IPositionListener
{
    private const float SmallestMoveSqr = .01f;

    private Vector2 previousPosition;

    public void Show(GameEntity entity)
    {
        previousPosition = entity.hasPosition ? entity.position.value.Flat() : Vector2.Zero;
    }

    public void OnPosition(GameEntity entity, Vector3 value)
    {
        var position = value.Flat();
        // The previous position is kept on a small step, so slow steps add up until they pass .1
        // units, whose square is .01.
        if (entity.hasDragging || Vector2.DistanceSquared(position, previousPosition) <= SmallestMoveSqr)
        {
            return;
        }

        Node.Scale = new Vector2(position.X < previousPosition.X ? -1f : 1f, 1f);
        previousPosition = position;
    }
}
