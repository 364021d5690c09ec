using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Physics;

/// <summary>Moves its node at the end of each frame. Nothing stops it: who must not walk through walls asks first.</summary>
public sealed class Body : SceneComponent
{
    private Vector2? target;

    /// <summary>In world units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Goes to a world point at the end of this frame, in place of the velocity's step.</summary>
    public void MoveTo(Vector2 point) => target = point;

    internal void Move(float seconds)
    {
        if (target == null && Velocity == Vector2.Zero)
        {
            return;
        }

        var place = Node.WorldPosition;
        Node.WorldPosition = new Vector3(target ?? (place.Flat() + (Velocity * seconds)), place.Z);
        target = null;
    }

    protected override void OnEnable() => Stage.Physics.Add(this);

    protected override void OnDisable()
    {
        target = null;
        Stage.Physics.Remove(this);
    }

    protected internal override void OnReset() => Velocity = Vector2.Zero;
}
