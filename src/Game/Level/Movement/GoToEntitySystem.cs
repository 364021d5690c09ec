using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the drone's path aimed at the guard it was sent after.</summary>
public sealed class GoToEntitySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>A guard who turns away more than this may leave a better way to him.</summary>
    private const float LargestTurn = 40;

    private static readonly int walls = CollisionLayers.Mask("Obstacle");

    private readonly Group<GameEntity> chasing = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GoToEntity).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (chasing.Count == 0 || !LevelBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in chasing)
        {
            if (entity.goToEntity.entity is { isEnabled: true } target)
            {
                Aim(entity, target, grid);
            }
            else
            {
                entity.RemoveGoToEntity();
            }
        }
    }

    private static void Aim(GameEntity entity, GameEntity target, EntityGrid grid)
    {
        var chase = entity.goToEntity;
        var position = target.position.value.Flat();
        var (cell, angle) = (grid.CellAt(target.position.value), target.rotation.angle);
        var hasMoved = cell != chase.lastEntityPosition;
        if (!entity.hasFollowPath)
        {
            // Whoever has stopped in another cell found no way; it is worth another search only when the guard goes on.
            if (!hasMoved && grid.CellAt(entity.position.value) != cell)
            {
                return;
            }

            entity.AddFollowPath(position, null, true);
        }

        // Who has seen the drone turns with it: from then on there is no way round him, only a quick one.
        var path = entity.followPath;
        var isRushing = path.penalty && target.isEnemyAttackState;
        if (hasMoved || isRushing || MathF.Abs(angle - chase.lastEntityRotation) > LargestTurn)
        {
            (path.position, path.pathPoints, path.penalty) = (position, null, path.penalty && !isRushing);
            (chase.lastEntityPosition, chase.lastEntityRotation) = (cell, angle);
        }
        else if (path.pathPoints is { Count: > 0 } points && !(points.Count > 1 && Stage.Current.Physics.Linecast(points[^2], position, walls, out _)))
        {
            // Past a corner the way leads to the middle of his cell; from there he is in reach.
            points[^1] = position;
        }
    }
}
