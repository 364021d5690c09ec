/*
 * Places entities on a board of 4 by 3 cells with two layers and asks it for free cells, then
 * looks at one rule of entity groups on destruction. Entities from Create start at (-1, -1), which
 * stands for no place, until PlaceToGrid succeeds. Cells are one unit wide and the board is
 * centred on the origin, so cell (1, 1) spans -1 to 0 across and -0.5 to 0.5 upwards.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;
using Quorvel.Shadeforge;

namespace Quorvel.Entities.Tests;

public class BoardTests
{
    private static readonly Vector2Int One = Vector2Int.One;

    private readonly GameContext game = new Contexts().game;
    private readonly GameEntity board;

    public BoardTests()
    {
        var size = new Vector2Int(4, 3);
        board = game.CreateEntity();
        board.AddGrid(new EntityGrid(2, size, new GridWorldPresenter(Vector2.Zero, size, Vector2.One, Vector2.Zero)));
    }

    [Fact]
    public void A_placed_entity_knows_its_cells_once_all_listeners_were_told()
    {
        var entity = Create(new Vector2Int(2, 1));
        var seen = new List<Vector2Int>();
        board.grid.grid.AddAnyListener((_, _) => seen.Add(entity.gridElement.position));
        Assert.True(entity.PlaceToGrid(1, new Vector2Int(1, 1)));
        // Two cells are taken, so the listener is called twice, and both times the entity still
        // has its old position. A listener must not read the new one from it.
        Assert.Equal([new(-1, -1), new(-1, -1)], seen);
        Assert.Equal((board, 1, new Vector2Int(1, 1)), (entity.gridElement.grid, entity.gridElement.layer, entity.gridElement.position));

        // Cell (2, 1) is covered by the first entity's second cell. The next try would reach past
        // the right edge, and a refused move leaves the old position in place.
        Assert.False(Create(One).PlaceToGrid(1, new Vector2Int(2, 1)));
        Assert.False(entity.PlaceToGrid(new Vector2Int(3, 0)));
        Assert.Equal(new Vector2Int(1, 1), entity.gridElement.position);
    }

    [Fact]
    public void The_nearest_free_cell_is_found_around_what_stands_in_the_way()
    {
        // The cells (1, 1) and (2, 1) are taken; the point lies in the first, close to its upper edge.
        Create(new Vector2Int(2, 1)).PlaceToGrid(1, new Vector2Int(1, 1));
        var point = new Vector3(-0.5f, 0.4f, 0);
        // The cell above is 0.6 away from the point, the one to the left a whole unit. With a
        // limit of 1 the search ends at the point's own cell, taken or not.
        Assert.Equal(new Vector2Int(1, 2), board.grid.GetNearestGridPosition(1, point, One, 10));
        Assert.Equal(new Vector2Int(1, 1), board.grid.GetNearestGridPosition(1, point, One, 1));
        Assert.Equal(new Vector2Int(1, 1), board.grid.GetNearestGridPosition(0, point, One, 10));
        // Eight cells surround (1, 1) and one of them is taken.
        Assert.Equal(7, board.grid.GetEmptyNeighbourGridPositions(1, point).Count);

        foreach (var cell in new CellRectangle(default, board.grid.grid.Size))
        {
            // For the two taken cells this is refused, which does no harm here: the layer just has
            // to end up full.
            Create(One).PlaceToGrid(1, cell);
        }

        Assert.Equal(new Vector2Int(1, 1), board.grid.GetNearestGridPosition(1, point, One, 100));
    }

    /// <summary>The sum of all power is taken anew when an entity comes to count or ceases to; a sold object must set that off.</summary>
    [Fact]
    public void A_destroyed_object_counts_for_a_moment_as_power_that_came_alive()
    {
        var entity = game.CreateEntity();
        entity.AddPower(3);
        entity.isDestroyed = true;
        var counted = game.CreateCollector(GameMatcher.Power.NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject));
        // Destroy takes the components off one after another. The destroyed mark goes before the
        // power, so for that moment the entity matches the group and is collected.
        entity.Destroy();
        Assert.Equal([entity], counted);
    }

    private GameEntity Create(Vector2Int size)
    {
        var entity = game.CreateEntity();
        entity.AddGridElement(board, 0, new Vector2Int(-1, -1), size);
        return entity;
    }
}
