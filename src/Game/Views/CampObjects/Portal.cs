using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A hole in the air out of which objects fall. Its node is inactive while there is none.</summary>
public sealed class Portal : SceneComponent
{
    /// <summary>What hangs below it does not show above the hole.</summary>
    public required SceneNode Mask { get; init; }

    /// <summary>The picture of the hole.</summary>
    public required SceneNode Hole { get; init; }

    /// <summary>From 0, closed, to 1.</summary>
    public void Open(float amount) => Hole.Scale = new Vector2(Math.Clamp(amount, 0f, 1f));
}
