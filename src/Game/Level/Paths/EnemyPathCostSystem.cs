using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Makes the cells that guards look at dear to walk on, so that the drone's way to a guard leads around them.</summary>
public sealed class EnemyPathCostSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
{
    /// <summary>A cell in the light is worth a way round of twenty in the dark.</summary>
    private const int Penalty = 200;

    /// <summary>Degrees he may turn before his cells are chosen anew. So far they reach beyond what he sees, on both sides.</summary>
    private const float LargestTurn = 5;
    private const int MaxCells = 50;

    private static readonly Vector2Int[] steps = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private readonly GameContext gameContext = contexts.game;
    private readonly CellQueue queue = new();
    private Group<GameEntity> enemyGroup = null!;
    private Collector<GameEntity> enemyDeadCollector = null!;

    public void Initialize()
    {
        enemyGroup = gameContext.GetGroup(GameMatcher.Enemy);
        enemyDeadCollector = gameContext.CreateCollector(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Destroyed).Added());
    }

    public void Execute()
    {
        if (gameContext.levelGridEntity?.grid.grid is { } level && gameContext.hasPathGrid)
        {
            var nodes = gameContext.pathGrid.grid;
            foreach (var guard in enemyGroup)
            {
                Update(guard, level, nodes);
            }

            foreach (var guard in enemyDeadCollector)
            {
                if (guard.hasEnemy)
                {
                    Change(nodes, guard.enemy.lastFilledNodes, -Penalty);
                }
            }
        }

        enemyDeadCollector.Clear();
    }

    public void TearDown() => enemyDeadCollector.Stop();

    private void Update(GameEntity guard, EntityGrid level, Node[,] nodes)
    {
        var (enemy, cell, angle) = (guard.enemy, level.CellAt(guard.position.value), guard.rotation.angle);
        if (cell == enemy.position && MathF.Abs(angle - enemy.rotation) <= LargestTurn)
        {
            return;
        }

        var cells = enemy.lastFilledNodes ??= new List<Vector2Int>(MaxCells);
        Change(nodes, cells, -Penalty);
        DrawFilledArc(level, cell, GuardSight.Range(guard), angle, GuardSight.HalfAngle(guard) + LargestTurn, cells);
        Change(nodes, cells, Penalty);
        (enemy.position, enemy.rotation) = (cell, angle);
    }

    private static void Change(Node[,] nodes, List<Vector2Int>? cells, int penalty)
    {
        foreach (var cell in cells ?? [])
        {
            var node = nodes[cell.X, cell.Y];
            node.movementPenalty = Math.Max(node.movementPenalty + penalty, 0);
        }
    }

    /// <summary>Spreads from the guard to the free cells within his cone, so that walls cut it off.</summary>
    private void DrawFilledArc(EntityGrid level, Vector2Int center, float radius, float currentAngle, float halfAngle, List<Vector2Int> cells)
    {
        cells.Clear();
        queue.Start(level.Size);
        queue.TryAdd(center);
        for (var taken = 0; taken < MaxCells && queue.TryTake(out var cell); taken++)
        {
            if (level.IsEmpty(LevelBoard.Obstacles, cell, Vector2Int.One))
            {
                cells.Add(cell);
            }

            foreach (var step in steps)
            {
                var next = cell + step;
                var way = new Vector2(next.X - center.X, next.Y - center.Y);
                if (way.LengthSquared() < radius * radius
                    && MathF.Abs(MathF.IEEERemainder(way.Bearing() - currentAngle, 360)) < halfAngle
                    && level.IsEmpty(LevelBoard.Obstacles, next, Vector2Int.One))
                {
                    queue.TryAdd(next);
                }
            }
        }
    }
}
