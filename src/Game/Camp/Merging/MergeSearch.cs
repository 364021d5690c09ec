using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Finds the objects that merge with one of their kind: those that hang together with it, cell by cell on the board and by
/// nearness off it. Detection and highlights search alike, so that a drop does what was shown.
/// </summary>
internal static class MergeSearch
{
    /// <summary>Together with the object itself.</summary>
    public const int SmallestGroup = 3;

    private const float Reach = Constants.Game.MERGE_NON_GRID_RADIUS;
    private const int MaxNeighbours = 20;

    private static readonly int freeObjects = CollisionLayers.Mask("NonGridElement");
    private static readonly List<Vector2Int> cells = [];
    private static readonly List<Collider> colliders = [];

    /// <summary>Fills the group with the others that the object would meet on this cell of the board.</summary>
    public static void OnBoard(EntityGrid grid, Vector2Int start, GameEntity subject, List<GameEntity> group)
    {
        group.Clear();
        var layer = grid.grid[CampBoard.Objects];
        GridHelper.SearchMatch(layer, start, (_, neighbour) => Matches(neighbour, subject), false, cells);
        foreach (var cell in cells)
        {
            // An object that covers several cells counts once.
            if (layer[cell.X, cell.Y] is { } occupant && Matches(occupant, subject) && occupant.gridElement.position == cell)
            {
                group.Add(occupant);
            }
        }
    }

    /// <summary>Fills the group with the others that lie within reach of the object, or of each other.</summary>
    public static void OffBoard(GameEntity subject, List<GameEntity> group)
    {
        group.Clear();
        AddNeighbours(subject, subject, group);
        for (var next = 0; next < group.Count; next++)
        {
            AddNeighbours(group[next], subject, group);
        }
    }

    private static void AddNeighbours(GameEntity entity, GameEntity subject, List<GameEntity> group)
    {
        var position = entity.position.value;
        Stage.Current.Physics.CircleOverlap(position.Flat(), Reach, freeObjects, colliders);
        for (var i = 0; i < Math.Min(colliders.Count, MaxNeighbours); i++)
        {
            if (EntityPhysicsExtensions.ValidateHit<Entity>(colliders[i].Node) is GameEntity { hasGridElement: false } other
                && Matches(other, subject) && !group.Contains(other))
            {
                group.Add(other);
            }
        }
    }

    private static bool Matches(GameEntity? entity, GameEntity subject) =>
        entity != null && entity != subject && entity.hasId && entity.id.value == subject.id.value && MergeRules.IsFree(entity);
}
