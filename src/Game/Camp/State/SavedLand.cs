using Quorvel.Engine;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Camp;

/// <summary>How far the player has opened and healed the land; what was never touched is as the map has it.</summary>
internal sealed class SavedLand
{
    private readonly Dictionary<int, int> requiredOrbs;
    private readonly Dictionary<Vector2Int, int> remainingOrbs = [];
    private readonly Dictionary<Vector2Int, DataService.SaveData_UnlockedTile> livingTiles = [];
    private readonly List<int> openLands;

    public SavedLand(SQLiteDB store, List<int> openLands)
    {
        this.openLands = openLands;
        var config = ConfigManager.GetConfigEntity("dead_tile_config")!.deadTileConfig;
        requiredOrbs = config.index.Zip(config.requiredOrbs).ToDictionary();
        foreach (var tile in store.Get<List<DataService.SaveData_DeadTile>>(DataService.DEAD_TILES, []))
            remainingOrbs.TryAdd(tile.position, tile.heal);
        foreach (var tile in store.Get<List<DataService.SaveData_UnlockedTile>>(DataService.UNLOCKED_TILES, []))
            livingTiles.TryAdd(tile.position, tile);
    }

    /// <summary>Marks the tile dead, locked or overgrowing. Returns whether the player has had this cell alive before.</summary>
    public bool Restore(GameEntity tile, CampGameStateSystem.Tile mapTile, bool isInUse)
    {
        var cell = tile.gridElement.position;
        if (livingTiles.TryGetValue(cell, out var saved))
        {
            if (saved.mossDuration > 0)
                tile.AddMossGeneration(saved.mossTimer, saved.mossDuration);
            return true;
        }

        if (isInUse)
            return true;
        if (requiredOrbs.TryGetValue(mapTile.deadIndex, out var required) && required > 0)
            tile.AddDeadTile(remainingOrbs.GetValueOrDefault(cell, required), required);
        if (mapTile.fogIndex > 0 && !openLands.Contains(mapTile.fogIndex))
            tile.AddLockedTile(mapTile.fogIndex);
        return false;
    }
}
