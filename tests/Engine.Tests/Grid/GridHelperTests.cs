/*
 * Fixes the order in which GridHelper lists neighbours and compares its searches with a slow but
 * simple one. PlainFlood is that measure: it walks the board breadth first, and both SearchMatch
 * and GetEmptyCell must agree with it cell by cell on random boards. The order is part of the
 * result, since the lists are compared as they are and the first empty cell found wins.
 */
using Quorvel.Engine.Grid;

namespace Quorvel.Engine.Tests.Grid;

public class GridHelperTests
{
    [Fact]
    public void Neighbours_come_in_a_fixed_order()
    {
        var array = new string?[3, 3];
        var centre = Vector2Int.One;
        // Positions go y + 1, x + 1, y - 1, x - 1 and know no board; cells go by rising x, then
        // rising y.
        Assert.Equal([new(1, 2), new(2, 1), new(1, 0), new(0, 1)], GridHelper.GetAdjacentPositions(centre));
        Assert.Equal([new(0, 1), new(1, 0), new(1, 2), new(2, 1)], GridHelper.GetAdjacentCells(array, centre, false));
        Assert.Equal(
            [new(0, 0), new(0, 1), new(0, 2), new(1, 0), new(1, 2), new(2, 0), new(2, 1), new(2, 2)],
            GridHelper.GetAdjacentCells(array, centre, true));
        // At the corner, five of the eight neighbours lie off the board and are left out.
        Assert.Equal([new(0, 1), new(1, 0), new(1, 1)], GridHelper.GetAdjacentCells(array, Vector2Int.Zero, true));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Searches_agree_with_plain_ones_on_random_boards(bool diagonal)
    {
        // A fixed seed, so that a failure comes back on the next run.
        var random = new System.Random(7);
        var result = new List<Vector2Int>();
        for (var round = 0; round < 300; round++)
        {
            var board = new string?[random.Next(1, 9), random.Next(1, 9)];
            foreach (var cell in new CellRectangle(Vector2Int.Zero, new Vector2Int(board.GetLength(0), board.GetLength(1))))
            {
                // Of twelve numbers one gives an empty cell, six give a and five give b, enough
                // for areas of some size.
                board[cell.X, cell.Y] = random.Next(12) switch { 0 => null, < 7 => "a", _ => "b" };
            }

            var start = new Vector2Int(random.Next(board.GetLength(0)), random.Next(board.GetLength(1)));
            // Two empty cells match as well, so a search that starts on one collects the empty
            // area.
            GridHelper.SearchMatch(board, start, (a, b) => a == b, diagonal, result);
            Assert.Equal(PlainFlood(board, start, diagonal, (a, b) => a == b), result);
            // The empty cell may be the start itself. The cast lets FirstOrDefault give null when
            // there is none, where a plain Vector2Int would give 0, 0.
            Assert.Equal(
                PlainFlood(board, start, diagonal, (_, _) => true).Where(cell => board[cell.X, cell.Y] == null).Cast<Vector2Int?>().FirstOrDefault(),
                GridHelper.GetEmptyCell(board, start, diagonal));
        }
    }

    private static List<Vector2Int> PlainFlood(string?[,] board, Vector2Int start, bool diagonal, Func<string?, string?, bool> condition)
    {
        var found = new List<Vector2Int> { start };
        // The list is queue and memory at once: it grows while it is read, and what is in it is
        // not added again.
        for (var i = 0; i < found.Count; i++)
        {
            var cell = found[i];
            for (var x = cell.X - 1; x <= cell.X + 1; x++)
            {
                for (var y = cell.Y - 1; y <= cell.Y + 1; y++)
                {
                    // A sum of 1 is a neighbour across a side, 2 one across a corner, 0 the cell
                    // itself, which is already in the list.
                    var beside = Math.Abs(x - cell.X) + Math.Abs(y - cell.Y) == 1;
                    if ((beside || diagonal) && x >= 0 && y >= 0 && x < board.GetLength(0) && y < board.GetLength(1)
                        && !found.Contains(new Vector2Int(x, y)) && condition(board[cell.X, cell.Y], board[x, y]))
                    {
                        found.Add(new Vector2Int(x, y));
                    }
                }
            }
        }

        return found;
    }
}
