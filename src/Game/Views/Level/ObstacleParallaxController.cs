using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shifts layers of decoration against a camera's place, as if they lay at different heights. In play they stay as they are:
/// only <see cref="DebugPosition"/> moves them. The owning view registers it.
/// </summary>
public sealed class ObstacleParallaxController : SceneComponent, IPositionListener, IRotationListener
{
    private GameEntity? cameraEntity;

    public required ParallaxLayer[] Layers { get; init; }

    /// <summary>Applied to every layer.</summary>
    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>The owner moves and turns.</summary>
    public bool IsDynamic { get; init; }

    /// <summary>Shows the layers as a camera at this place would see them.</summary>
    public Vector3 DebugPosition
    {
        get;
        set
        {
            field = value;
            UpdateParallax(value);
        }
    }

    public void RegisterListeners(GameEntity owner)
    {
        cameraEntity = Contexts.sharedInstance.game.cameraEntity;
        cameraEntity?.AddPositionListener(this);
        if (IsDynamic)
        {
            owner.AddPositionListener(this);
            owner.AddRotationListener(this);
        }
    }

    public void UnregisterListeners(GameEntity owner)
    {
        cameraEntity?.RemovePositionListener(this);
        if (IsDynamic)
        {
            owner.RemoveRotationListener(this);
            owner.RemovePositionListener(this);
        }
    }

    public void OnPosition(GameEntity entity, Vector3 value)
    {
    }

    public void OnRotation(GameEntity entity, float angle)
    {
    }

    private void UpdateParallax(Vector3 camera)
    {
        var way = (Node.WorldPosition - camera).Flat();
        if (IsDynamic)
        {
            way = Vector2.Transform(way, Matrix3x2.CreateRotation(-MathF.Atan2(Node.WorldMatrix.M12, Node.WorldMatrix.M11)));
        }

        foreach (var layer in Layers)
        {
            foreach (var thing in layer.Objects)
            {
                thing.Position = new Vector3(Scale * way * layer.MoveScale, 0f);
            }
        }
    }

    /// <param name="Objects">What moves together.</param>
    /// <param name="MoveScale">The share of the camera's way.</param>
    public sealed record ParallaxLayer(SceneNode[] Objects, Vector2 MoveScale);
}
