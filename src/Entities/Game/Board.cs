using System.Numerics;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The board that this entity stands for.</summary>
[Game(119)]
public sealed class GridComponent : IComponent
{
    public EntityGrid grid;
}

/// <summary>The cells that the entity covers on a board.</summary>
[Game(120)]
public sealed class GridElementComponent : IComponent
{
    /// <summary>The entity that holds the grid; null on an object just read from a save.</summary>
    [JsonIgnore]
    public GameEntity? grid;
    public int layer;
    public Vector2Int position;
    public Vector2Int size;
}

/// <summary>Marks the board of the camp.</summary>
[Game(68), Unique]
public sealed class CampGrid : IComponent;

/// <summary>Marks the board of the level.</summary>
[Game(144), Unique]
public sealed class LevelGrid : IComponent;

/// <summary>One node per cell of the level, for finding ways.</summary>
[Game(158), Unique]
public sealed class PathGrid : IComponent
{
    public Node[,] grid;
}

/// <summary>A piece of camp ground.</summary>
[Game(188)]
public sealed class TileComponent : IComponent
{
    /// <summary>Left, above, right, below: whether ground goes on there. Null until the camp is loaded.</summary>
    public bool[]? adjacents;
}

/// <summary>An obstacle of a level that joins with its neighbours.</summary>
[Game(146)]
public sealed class LevelTileComponent : IComponent
{
    /// <summary>Left, then clockwise: whether the same obstacle, or the edge, goes on there.</summary>
    public bool[] adjacents;
}

/// <summary>Free ground: neither covered, dead nor under fog.</summary>
[Game(98, AnyAdded = 8, AnyRemoved = 9)]
public sealed class EmptyComponent : IComponent;

/// <summary>The cell under a dragged object, and whether the highlights took notice of it.</summary>
[Game(165)]
public sealed class PossibleGridPositionComponent : IComponent
{
    public Vector2Int newPosition;
    public bool isProcessed;
}

/// <summary>Put this object down on the cell; at a new place or back where it came from.</summary>
[Game(161)]
public sealed class PlaceComponent : IComponent
{
    public Vector2Int position;
    public bool isNewPlacement;
}

/// <summary>Snap this object onto the cell below it.</summary>
[Game(162)]
public sealed class PlaceGridObjectComponent : IComponent;

/// <summary>A short glide to a new place.</summary>
[Game(154)]
public sealed class MoveToPositionComponent : IComponent
{
    public Vector3 startWorldPosition;
    public Vector3 targetWorldPosition;
    public float duration;
    public bool checkMerge;
}
