/*
 * Covers placing, removing, listening and clamping on a QVGrid of two layers with 10 by 6 cells. A
 * footprint is a position and a size, and it is placed as a whole or not at all. Listeners hear of
 * one cell at a time while the change is under way, so what they read from the grid can be half
 * done; the test on announcements records just that.
 */
using System.Numerics;
using Quorvel.Engine.Grid;

namespace Quorvel.Engine.Tests.Grid;

public class QVGridTests
{
    private readonly QVGrid<string> grid = new(
        2, new Vector2Int(10, 6), new GridWorldPresenter(Vector2.Zero, new Vector2Int(10, 6), Vector2.One, Vector2.Zero));

    [Theory]
    [InlineData(0, 3, 2, 2, 2, false)] // its third cell is taken
    [InlineData(0, 9, 0, 2, 2, false)]
    [InlineData(0, -1, 0, 1, 1, false)]
    [InlineData(2, 0, 0, 1, 1, false)]
    [InlineData(1, 3, 2, 2, 2, true)]
    [InlineData(0, 8, 4, 2, 2, true)]
    public void Places_only_on_free_cells_of_the_board(int layer, int x, int y, int width, int height, bool fits)
    {
        var (position, size) = (new Vector2Int(x, y), new Vector2Int(width, height));
        Assert.True(grid.TrySet(0, new Vector2Int(3, 3), Vector2Int.One, "stone"));

        Assert.Equal(fits, grid.IsEmpty(layer, position, size));
        Assert.Equal(fits, grid.TrySet(layer, position, size, "house"));

        // Counts over all layers, so that a refused footprint is caught if it leaves even one cell
        // behind.
        Assert.Equal(fits ? width * height : 0, grid.grid.Sum(cells => cells.Cast<string?>().Count(occupant => occupant == "house")));
        Assert.Equal(fits, grid.Get(layer, position, out var occupant));
        Assert.Equal(fits ? "house" : null, occupant);
    }

    [Fact]
    public void Announces_each_cell_as_it_changes()
    {
        var heard = new List<string>();
        var (left, right) = (new Vector2Int(4, 1), new Vector2Int(5, 1));
        // Reads the cells at the moment of the call and shows how far the change has come.
        string Row() => $"{grid.grid[1][4, 1]}|{grid.grid[1][5, 1]}";
        var gone = grid.AddListener(1, left, (_, _) => heard.Add("never"));
        grid.AddListener(1, left, (_, _) => heard.Add("first " + Row()));
        grid.RemoveListener(1, left, gone);
        grid.AddListener(1, left, (_, _) => heard.Add("second " + Row()));
        var any = grid.AddAnyListener((layer, cell) => heard.Add($"any {layer} {cell} {Row()}"));

        grid.TrySet(1, left, new Vector2Int(2, 1), "log");
        // The listeners of the left cell are heard before the right cell is filled. For one cell,
        // its own listeners come first in the order they were added, then the one for any cell.
        Assert.Equal(["first log|", "second log|", "any 1 (4, 1) log|", "any 1 (5, 1) log|log"], heard);

        heard.Clear();
        grid.Remove(1, right, Vector2Int.One);
        Assert.Null(grid.Remove(1, left, new Vector2Int(2, 1))); // tells what the last cell held
        // The right cell was empty already when both were removed, and is announced all the same.
        Assert.Equal(["any 1 (5, 1) log|", "first |", "second |", "any 1 (4, 1) |", "any 1 (5, 1) |"], heard);

        heard.Clear();
        grid.RemoveAnyListener(any);
        // Reaches past the last column and must do so without an exception.
        grid.Remove(1, new Vector2Int(9, 5), new Vector2Int(2, 1));
        grid.TrySet(1, right, Vector2Int.One, "log");
        Assert.Empty(heard);
    }

    /// <summary>
    /// The footprint is 2 by 2, so x can be 0 to 8 and y 0 to 4.
    /// </summary>
    [Theory]
    [InlineData(-3, 5, 0, 4)]
    [InlineData(9, -1, 8, 0)]
    [InlineData(4, 2, 4, 2)]
    public void Clamps_footprints_to_the_board(int x, int y, int clampedX, int clampedY) =>
        Assert.Equal(new Vector2Int(clampedX, clampedY), grid.ClampGridPosition(new Vector2Int(x, y), new Vector2Int(2, 2)));
}
