using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A shot in flight. It ends in sparks, or flashes past a drone that was quicker.</summary>
public sealed class BulletViewController : BaseViewController
{
    /// <summary>A step of its flight is that long, so it may end a little before or behind the drone.</summary>
    private const float DroneReach = .6f;

    public override void OnRotation(GameEntity entity, float angle)
    {
        var direction = entity.projectile.direction;
        base.OnRotation(entity, float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X)));
    }

    public override void ResetView()
    {
        if (Contexts.sharedInstance.game.isLevelGrid)
        {
            ShowEnd(Node.WorldPosition.Flat(), Node.Rotation);
        }

        base.ResetView();
    }

    private static void ShowEnd(Vector2 place, float angle)
    {
        if (Contexts.sharedInstance.game.playerEntity is not { } drone || Vector2.Distance(drone.position.value.Flat(), place) > DroneReach)
        {
            GameServices.Entity.CreateAnimationFX("SparkFX", place).ReplaceRotation(angle);
        }
        else if (drone.hasView && drone.view.controller.gameObject.GetInChildren<PlayerSkeletalAnimationController>() is { WasJustHit: false })
        {
            GameServices.Entity.CreateAnimationFX("DodgeFX", drone.position.value.Flat());
        }
    }
}
