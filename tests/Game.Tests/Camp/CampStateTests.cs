/*
 * Compares a newly entered camp with the tile map loaded a second time: dead ground, fog and
 * objects must agree cell by cell.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;
using Quorvel.Shadeforge.Camp;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Game.Tests.Camp;

public sealed class CampStateTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose()
    {
        Assert.Empty(game.Errors);
        game.Dispose();
    }

    [Fact]
    public void ANewCampIsAsItsMapShowsIt()
    {
        game.Enter();
        var map = CampTileMapLoader.Load()!;
        Assert.Equal(6, game.Context.GetGroup(GameMatcher.LockedLand).Count);
        foreach (var tile in game.Context.GetGroup(GameMatcher.Tile))
        {
            var cell = tile.gridElement.position;
            var drawn = map.tiles[cell.X, cell.Y];
            Assert.Equal((drawn.deadIndex > 0, drawn.fogIndex > 0), (tile.hasDeadTile, tile.hasLockedTile));
            // The map also names objects that lie under fog. With fogIndex 1 the cell must be
            // empty, with 0 it must hold the drawn id; a cell without a drawn object is not
            // checked.
            if (map.objects[cell.X, cell.Y] is { } id)
                Assert.Equal(drawn.fogIndex > 0 ? null : id, game.At(cell.X, cell.Y)?.id.value);
        }
    }
}
