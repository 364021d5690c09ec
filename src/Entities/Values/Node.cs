using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Something that can wait in a heap; it knows its own place there.</summary>
public interface IHeapItem<T> : IComparable<T>
{
    int HeapIndex { get; set; }
}

/// <summary>A cell of a level as the search for paths sees it. The costs belong to the search that ran last.</summary>
public sealed class Node(bool walkable, Vector3 worldPosition, int gridX, int gridY, int penalty) : IHeapItem<Node>
{
    public bool walkable = walkable;
    public Vector3 worldPosition = worldPosition;
    public int gridX = gridX;
    public int gridY = gridY;

    /// <summary>What entering the cell costs more when a search shuns danger.</summary>
    public int movementPenalty = penalty;
    public int gCost;
    public int hCost;
    public Node? parent;

    public int HeapIndex { get; set; }

    public int fCost => gCost + hCost;

    /// <summary>The cheaper node ranks higher; among equals the one nearer to the end.</summary>
    public int CompareTo(Node? other)
    {
        ArgumentNullException.ThrowIfNull(other);
        var order = fCost.CompareTo(other.fCost);
        return -(order != 0 ? order : hCost.CompareTo(other.hCost));
    }
}
