/*
 * Follows the camp grid entity: when it enters, Start marks all tiles once and begins to listen,
 * and when it leaves, Stop ends the listening to closed tiles. In between, Update works out single
 * cells, called for objects that come or go and for tiles that close or open. CampGridHelper finds
 * free ground by this mark.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the mark of free ground on the tiles, at once with every change of the board.</summary>
public sealed class EmptyTileSystem(Contexts contexts) : IInitializeSystem
{
    private readonly Group<GameEntity> boards = contexts.game.GetGroup(GameMatcher.CampGrid);
    private readonly Group<GameEntity> closedTiles = contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.DeadTile, GameMatcher.LockedTile));

    public void Initialize()
    {
        // Only a board that enters after this is noticed, so Initialize must run before the camp
        // grid is made.
        boards.Entered += (entity, _, _) => Start(entity.grid.grid);
        boards.Left += (_, _, _) => Stop();
    }

    private void Start(EntityGrid board)
    {
        for (var x = 0; x < board.Size.X; x++)
        {
            for (var y = 0; y < board.Size.Y; y++)
            {
                Update(board, new Vector2Int(x, y));
            }
        }

        board.AddAnyListener(OnCellChanged);
        closedTiles.Entered += OnDeadTileUpdate;
        closedTiles.Left += OnDeadTileUpdate;
    }

    private void Stop()
    {
        // Start adds these handlers for each board; left in place, they would run twice after the
        // next one.
        closedTiles.Entered -= OnDeadTileUpdate;
        closedTiles.Left -= OnDeadTileUpdate;
    }

    private static void OnCellChanged(int layer, Vector2Int cell)
    {
        if (layer == CampBoard.Objects && CampBoard.TryGet(out var board, nameof(OnCellChanged)))
        {
            Update(board, cell);
        }
    }

    private static void OnDeadTileUpdate(GameEntity tile, int index, IComponent component)
    {
        // A tile also leaves the group when it is destroyed, and then it needs no mark.
        if (tile.isEnabled && !tile.isDestroyed && CampBoard.TryGet(out var board, nameof(OnDeadTileUpdate)))
        {
            Update(board, tile.gridElement.position);
        }
    }

    private static void Update(EntityGrid board, Vector2Int cell)
    {
        if (board.Get(CampBoard.Tiles, cell, out var tile) && tile.hasTile)
        {
            // Both conditions count: a tile that opens beneath an object stays unmarked until the
            // object is gone.
            tile.isEmpty = board.IsOpen(cell) && !board.Get(CampBoard.Objects, cell, out _);
        }
    }
}
