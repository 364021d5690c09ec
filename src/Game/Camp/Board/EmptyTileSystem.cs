using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the mark of free ground on the tiles, at once with every change of the board.</summary>
public sealed class EmptyTileSystem(Contexts contexts) : IInitializeSystem
{
    private readonly Group<GameEntity> boards = contexts.game.GetGroup(GameMatcher.CampGrid);
    private readonly Group<GameEntity> closedTiles = contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.DeadTile, GameMatcher.LockedTile));
    private EntityGrid? grid;

    public void Initialize()
    {
        boards.Entered += (entity, _, _) => Start(entity.grid.grid);
        boards.Left += (_, _, _) => Stop();
    }

    private void Start(EntityGrid board)
    {
        grid = board;
        for (var x = 0; x < board.Size.X; x++)
        {
            for (var y = 0; y < board.Size.Y; y++)
            {
                Update(board, new Vector2Int(x, y));
            }
        }

        board.AddAnyListener((layer, cell) =>
        {
            if (layer == CampBoard.Objects)
            {
                Update(board, cell);
            }
        });
        closedTiles.Entered += OnTileChanged;
        closedTiles.Left += OnTileChanged;
    }

    private void Stop()
    {
        grid = null;
        closedTiles.Entered -= OnTileChanged;
        closedTiles.Left -= OnTileChanged;
    }

    private void OnTileChanged(GameEntity tile, int index, IComponent component)
    {
        if (tile.isEnabled && !tile.isDestroyed)
        {
            Update(grid!, tile.gridElement.position);
        }
    }

    private static void Update(EntityGrid board, Vector2Int cell)
    {
        if (board.Get(CampBoard.Tiles, cell, out var tile) && tile.hasTile)
        {
            tile.isEmpty = board.IsOpen(cell) && !board.Get(CampBoard.Objects, cell, out _);
        }
    }
}
