/*
 * Follows the camera entity as its position listener: InitializeCameraSystem puts it on the
 * camera's node and registers it, and OnPosition writes the given value to that node.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the camera's object where the camera's entity is.</summary>
public sealed class CameraController : SceneComponent, IPositionListener, IViewController, IEntityListener
{
    public Vector3 position => Node.WorldPosition;

    public SceneNode gameObject => Node;

    public void OnPosition(GameEntity entity, Vector3 value) => Node.WorldPosition = value;

    public void Show(Entity entity)
    {
    }

    public void ResetView()
    {
    }
}
