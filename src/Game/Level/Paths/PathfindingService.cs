using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Finds ways through a level, around its obstacles and, when asked, around what the guards see.</summary>
public sealed class PathfindingService
{
    private const int Straight = 10;
    private const int Diagonal = 14;

    private readonly PathShape shape = new();
    private readonly HashSet<Node> closed = [];
    private readonly List<Node> chain = [];
    private Heap<Node> open = new(0);

    private static GameContext Game => Contexts.sharedInstance.game;

    /// <summary>
    /// The points from the exact start to the middle of the end's cell. Without points when there is no way; null off the
    /// board and outside a level.
    /// </summary>
    /// <param name="startPosition">Where the walker is.</param>
    /// <param name="endPosition">Somewhere in the cell to go to.</param>
    /// <param name="smooth">Rounds the corners.</param>
    /// <param name="penalty">Shuns the cells that guards look at.</param>
    public List<Vector2>? FindPath(Vector3 startPosition, Vector3 endPosition, bool smooth, bool penalty)
    {
        if (!LevelBoard.TryGet(out var board) || !Game.hasPathGrid)
        {
            return null;
        }

        var grid = Game.pathGrid.grid;
        var (start, end) = (board.CellAt(startPosition), board.CellAt(endPosition));
        if (!GridHelper.IsInBounds(board.Size, start) || !GridHelper.IsInBounds(board.Size, end))
        {
            return null;
        }

        var (startNode, endNode) = (grid[start.X, start.Y], grid[end.X, end.Y]);
        if (!startNode.walkable || !endNode.walkable || !Search(grid, startNode, endNode, penalty))
        {
            return [];
        }

        Retrace(startNode, endNode);
        return shape.Draw(startPosition.Flat(), chain, smooth, penalty ? new LitCells(grid) : null);
    }

    public bool IsWalkable(Vector2Int cell) => Game.pathGrid.grid[cell.X, cell.Y].walkable;

    private static int Distance(Node from, Node to)
    {
        var (x, y) = (Math.Abs(from.gridX - to.gridX), Math.Abs(from.gridY - to.gridY));
        return (Diagonal * Math.Min(x, y)) + (Straight * Math.Abs(x - y));
    }

    private bool Search(Node[,] grid, Node startNode, Node endNode, bool penalty)
    {
        Prepare(grid.Length);
        startNode.parent = startNode;
        startNode.gCost = 0;
        open.Add(startNode);
        while (open.Count > 0)
        {
            var current = open.RemoveFirst();
            closed.Add(current);
            if (current == endNode)
            {
                return true;
            }

            // The order of the neighbours decides between ways that are equally long.
            var (lastX, lastY) = (Math.Min(current.gridX + 1, grid.GetLength(0) - 1), Math.Min(current.gridY + 1, grid.GetLength(1) - 1));
            for (var x = Math.Max(current.gridX - 1, 0); x <= lastX; x++)
            {
                for (var y = Math.Max(current.gridY - 1, 0); y <= lastY; y++)
                {
                    // Nobody squeezes past the corner of an obstacle.
                    var neighbour = grid[x, y];
                    if (neighbour.walkable && grid[current.gridX, y].walkable && grid[x, current.gridY].walkable && !closed.Contains(neighbour))
                    {
                        Reach(neighbour, current, endNode, penalty);
                    }
                }
            }
        }

        return false;
    }

    private void Reach(Node node, Node from, Node endNode, bool penalty)
    {
        var cost = from.gCost + Distance(from, node) + (penalty ? node.movementPenalty : 0);
        var isOpen = open.Contains(node);
        if (isOpen && cost >= node.gCost)
        {
            return;
        }

        (node.gCost, node.hCost, node.parent) = (cost, Distance(node, endNode), from);
        if (isOpen)
        {
            open.UpdateItem(node);
        }
        else
        {
            open.Add(node);
        }
    }

    private void Prepare(int cells)
    {
        closed.Clear();
        if (open.Capacity == cells)
        {
            open.Clear();
        }
        else
        {
            open = new Heap<Node>(cells);
        }
    }

    private void Retrace(Node startNode, Node endNode)
    {
        chain.Clear();
        for (var node = endNode; node != startNode; node = node.parent!)
        {
            chain.Add(node);
        }

        chain.Add(startNode);
        chain.Reverse();
    }
}
