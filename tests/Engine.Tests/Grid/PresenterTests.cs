/*
 * Checks how two presenters turn cells into places in the world and back. The tilted one lays
 * cells out as parallelograms, the flat one as a centred board with optional gaps. Most of the
 * tests go there and back again or probe points close to a border, because that is where rounding
 * picks the wrong cell.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Tests.Grid;

public class PresenterTests
{
    /// <summary>
    /// One cell along x moves by about (1.746, 0.511), one along y by (-0.723, 1.234). The centre
    /// of cell 0, 0 is half of both together, so one of its corners lies at zero.
    /// </summary>
    private static readonly IsometricGridWorldPresenter camp = new(1.28f, 45, 22.5f);

    [Theory]
    [InlineData(0, 0, 0.51134f, 0.87291f)]
    [InlineData(1, 0, 2.25717f, 1.38426f)]
    [InlineData(0, 1, -0.21180f, 2.10740f)]
    public void Tilted_board_lays_out_its_cells(int x, int y, float worldX, float worldY) =>
        Assert.True(Vector2.Distance(new Vector2(worldX, worldY), camp.GetWorldPosition(new Vector2Int(x, y))) < 1e-4f);

    [Fact]
    public void Tilted_board_finds_the_cell_under_a_point()
    {
        // Just inside and just outside the corners of the parallelogram that a cell covers.
        Vector2[] corners = [new(-0.511f, -0.873f), new(1.234f, -0.362f), new(0.511f, 0.873f), new(-1.234f, 0.362f)];
        // Begins below zero on both axes, where cutting off decimals and rounding down differ.
        foreach (var cell in new CellRectangle(new Vector2Int(-5, -5), new Vector2Int(65, 65)))
        {
            var centre = camp.GetWorldPosition(cell);
            Assert.Equal(cell, camp.GetGridPosition(centre));
            foreach (var corner in corners)
            {
                Assert.Equal(cell, camp.GetGridPosition(centre + (corner * 0.98f)));
                Assert.NotEqual(cell, camp.GetGridPosition(centre + (corner * 1.02f)));
            }
        }

        // Measured in cells this point is about -0.24 along x and 0.10 along y. Rounded down that
        // is -1, 0; cut off it would be 0, 0.
        Assert.Equal(new Vector2Int(-1, 0), camp.GetGridPosition(new Vector2(-0.5f, 0)));
    }

    [Fact]
    public void Tilted_board_finds_the_cell_under_a_point_of_the_screen()
    {
        // ScreenToCart is given no camera, so the stage has to be the current one before the call.
        var stage = Stage.Current = new Stage();
        var camera = stage.Add("Camera").Add<Camera>();
        camera.Position = new Vector2(7, -3);
        Assert.Equal(new Vector2Int(4, 2), camp.ScreenToCart(camera.WorldToScreen(camp.CartToIsoCenter(4, 2))));
        stage.Quit();
    }

    [Fact]
    public void Flat_board_is_centred_on_its_origin()
    {
        var level = new GridWorldPresenter(Vector2.Zero, new Vector2Int(10, 6), Vector2.One, Vector2.Zero);
        // Ten cells reach from -5 to 5 and six from -3 to 3; the centre of the first lies half a
        // cell further in.
        Assert.Equal(new Vector2(-4.5f, -2.5f), level.GetWorldPosition(Vector2Int.Zero));
        Assert.Equal(new Vector2Int(9, 5), level.GetGridPosition(new Vector2(4.99f, 2.99f)));
        // The right edge already belongs to the next column. The result is not held to the board,
        // so 10 comes out although 9 is the last.
        Assert.Equal(new Vector2Int(10, 3), level.GetGridPosition(new Vector2(5, 0)));

        var spaced = new GridWorldPresenter(new Vector2(3, 2), new Vector2Int(3, 3), Vector2.One, new Vector2(0.5f, 0));
        // Three cells and two gaps: 3 + 2 * 0.5 = 4. From centre to centre it is 1.5.
        Assert.Equal(4, spaced.GetBoardWidth());
        Assert.Equal([-1.5f, 1.5f], [spaced.GetLocalPosition(Vector2Int.Zero).X, spaced.GetLocalPosition(new Vector2Int(2, 0)).X]);
        // The x of the first argument is added, its y taken away: 3 - 1.5 = 1.5 and -2 - 1 = -3.
        Assert.Equal(new Vector2(1.5f, -3), spaced.GetWorldPosition(Vector2Int.Zero));
        Assert.Equal(new Vector2Int(2, 1), spaced.GetGridPosition(spaced.GetWorldPosition(new Vector2Int(2, 1))));
    }
}
