using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Keeps its node on the same side of a view that turns: shadows, marks and bubbles.</summary>
public sealed class Upright(Vector2 offset) : SceneComponent, IEntityListener, IRotationListener
{
    public void RegisterListeners(Entity entity)
    {
        var subject = (GameEntity)entity;
        subject.AddListeners(this);
        OnRotation(subject, subject.hasRotation ? subject.rotation.angle : 0f);
    }

    public void OnRotation(GameEntity entity, float angle)
    {
        Node.Rotation = -angle;
        Node.Position = new Vector3(Vector2.Transform(offset, Matrix3x2.CreateRotation(float.DegreesToRadians(-angle))), 0f);
    }
}
