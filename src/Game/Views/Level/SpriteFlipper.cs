using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows the front of the drone while it heads for the middle of the view, else its back. The drone's view registers it.</summary>
public sealed class SpriteFlipper(SpriteRenderer spriteRenderer, Sprite front, Sprite back) : SceneComponent, IPositionListener, IRotationListener
{
    private GameEntity? drone;
    private GameEntity? cameraEntity;

    public void RegisterListeners(GameEntity entity)
    {
        drone = entity;
        entity.AddPositionListener(this);
        entity.AddRotationListener(this);
        cameraEntity = Contexts.sharedInstance.game.cameraEntity!;
        cameraEntity.AddPositionListener(this);
    }

    public void UnregisterListeners(GameEntity entity)
    {
        entity.RemovePositionListener(this);
        entity.RemoveRotationListener(this);
        cameraEntity!.RemovePositionListener(this);
        drone = cameraEntity = null;
    }

    /// <summary>Only the camera's moves count: the drone's own change its heading first.</summary>
    public void OnPosition(GameEntity entity, Vector3 value)
    {
        if (entity.hasCamera)
        {
            SetDirection(drone!.rotation.angle);
        }
    }

    public void OnRotation(GameEntity entity, float angle) => SetDirection(angle);

    private void SetDirection(float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        var toCamera = (cameraEntity!.position.value - drone!.position.value).Flat();
        spriteRenderer.Sprite = Vector2.Dot(new Vector2(cos, sin), toCamera) > 0f ? front : back;
    }
}
