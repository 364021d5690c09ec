using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Lets the drone look at open ground when it has arrived.</summary>
public sealed class SetPlayerDirectionSystem(Contexts contexts) : ReactiveSystem<GameEntity>(
    contexts.game, GameMatcher.AllOf(GameMatcher.Player, GameMatcher.DestinationReached).NoneOf(GameMatcher.Destroyed))
{
    private static readonly Vector2Int[] sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    /// <summary>Where the entity looks, unless it stands before a wall there: then left, right or back, whatever is open first.</summary>
    public static float GetOpenDirection(GameEntity entity)
    {
        if (!LevelBoard.TryGet(out var grid))
        {
            return 0;
        }

        var angle = entity.hasDirection ? entity.direction.targetAngle : entity.rotation.angle;
        var front = (int)(angle / 90) % 4;
        var cell = grid.CellAt(entity.position.value);
        foreach (var turn in (ReadOnlySpan<int>)[0, 1, 3, 2])
        {
            var side = (front + turn + 4) % 4;
            if (grid.IsEmpty(LevelBoard.Obstacles, cell + sides[side], Vector2Int.One))
            {
                return turn == 0 ? angle : side * 90;
            }
        }

        return 0;
    }

    protected override void Execute(GameEntity entity) => entity.TurnTo(GetOpenDirection(entity));
}
