using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Time;

/// <summary>Tweens of a node's placement. The node is the key for cancelling them.</summary>
public static class TweenExtensions
{
    public static Tween Scale(this Tweens tweens, SceneNode node, Vector2 to, float duration)
    {
        var from = node.Scale;
        return tweens.Value(node, 0f, 1f, duration, t => node.Scale = Vector2.Lerp(from, to, t));
    }

    public static Tween Rotate(this Tweens tweens, SceneNode node, float to, float duration) =>
        tweens.Value(node, node.Rotation, to, duration, degrees => node.Rotation = degrees);
}
