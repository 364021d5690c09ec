using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Moves its view at the end of each frame. Nothing stops it: who must not walk through walls asks first.</summary>
public sealed class EnginePhysicsBody : SceneComponent, IPhysicsBody, ILateStepped
{
    private Vector2? target;

    public Vector2 velocity { get; set; }

    public void MovePosition(Vector2 position) => target = position;

    public void LateStep()
    {
        if (target is null && velocity == Vector2.Zero)
        {
            return;
        }

        var place = Node.WorldPosition;
        Node.WorldPosition = new Vector3(target ?? (place.Flat() + (velocity * Stage.Clock.DeltaTime)), place.Z);
        target = null;
    }

    protected override void OnReset() => (target, velocity) = (null, Vector2.Zero);
}
