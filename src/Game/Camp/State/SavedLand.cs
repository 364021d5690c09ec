using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>How far the player has opened and healed the land; what was never touched is as the map has it.</summary>
internal sealed class SavedLand
{
    private readonly Dictionary<int, int> requiredOrbs;
    private readonly Dictionary<Vector2Int, int> remainingOrbs = [];
    private readonly Dictionary<Vector2Int, DataService.SaveData_UnlockedTile> livingTiles = [];
    private readonly List<int> openLands;
    private readonly bool isLivingGroundKnown;

    public SavedLand(SQLiteDB store, List<int> openLands)
    {
        this.openLands = openLands;
        var config = ConfigManager.Of("dead_tile_config").deadTileConfig;
        requiredOrbs = config.index.Zip(config.requiredOrbs).ToDictionary();
        foreach (var tile in store.LoadValues<DataService.SaveData_DeadTile>(DataService.DEAD_TILES, out _))
        {
            remainingOrbs.TryAdd(tile.position, tile.heal);
        }

        foreach (var tile in store.LoadValues<DataService.SaveData_UnlockedTile>(DataService.UNLOCKED_TILES, out isLivingGroundKnown))
        {
            livingTiles.TryAdd(tile.position, tile);
        }
    }

    /// <summary>Marks the tile dead, locked or overgrowing. Returns whether the player has had this cell alive before.</summary>
    /// <param name="tile">The new tile.</param>
    /// <param name="mapTile">What the map says about it.</param>
    /// <param name="isInUse">Whether a saved object stands there. That needs living ground, so it tells where the record was lost.</param>
    public bool Restore(GameEntity tile, CampGameStateSystem.Tile mapTile, bool isInUse)
    {
        var cell = tile.gridElement.position;
        if (livingTiles.TryGetValue(cell, out var saved))
        {
            if (saved.mossDuration > 0)
            {
                tile.AddMossGeneration(saved.mossTimer, saved.mossDuration);
            }

            return true;
        }

        if (isInUse && !isLivingGroundKnown)
        {
            return true;
        }

        if (requiredOrbs.TryGetValue(mapTile.deadIndex, out var required) && required > 0)
        {
            // The ground may have asked for more when it was saved.
            tile.AddDeadTile(Math.Min(remainingOrbs.GetValueOrDefault(cell, required), required), required);
        }

        if (mapTile.fogIndex > 0 && !openLands.Contains(mapTile.fogIndex))
        {
            tile.AddLockedTile(mapTile.fogIndex);
        }

        return false;
    }
}
