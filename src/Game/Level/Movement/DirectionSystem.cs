using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Turns entities the shorter way to where they want to look.</summary>
public sealed class DirectionSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Degrees that nobody sees.</summary>
    private const float Tolerance = .16f;

    private readonly Group<GameEntity> turning = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Direction, GameMatcher.Rotation));

    public void Execute()
    {
        foreach (var entity in turning)
        {
            var direction = entity.direction;
            var turn = Wrap(direction.targetAngle - entity.rotation.angle + 180) - 180;
            var step = direction.rotationSpeed * Stage.Current.Clock.DeltaTime;
            var part = Math.Clamp(turn, -step, step);
            entity.ReplaceRotation(Wrap(entity.rotation.angle + part));
            if (MathF.Abs(turn - part) < Tolerance)
            {
                entity.RemoveDirection();
            }
        }
    }

    /// <summary>The same direction from 0 up to, but without, 360.</summary>
    private static float Wrap(float angle)
    {
        angle %= 360;
        angle = angle < 0 ? angle + 360 : angle;
        return angle < 360 ? angle : 0;
    }
}
