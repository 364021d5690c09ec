using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public sealed partial class LevelService
{
    /// <summary>The level that comes next.</summary>
    public sealed class LevelData
    {
        public required string levelId;

        /// <summary>Empty when the map is put together by chance.</summary>
        public required string mapId;

        /// <summary>How many guards of each kind are placed by chance.</summary>
        public required Dictionary<string, int> enemies;

        /// <summary>How many pieces make up the map, across and up.</summary>
        public required Vector2Int fragments;
        public required string objective;
        public required string reward;

        /// <summary>A win leads to the next level of the zone.</summary>
        public required bool increaseIndex;
        public required bool useTiledUnits;
        public required int index;
    }

    /// <summary>A map with everybody in place.</summary>
    public sealed class MapData
    {
        public required Vector2Int size;

        /// <summary>Ground first, then obstacles. Drawn maps share it: read only.</summary>
        public required string?[][,] grid;
        public required List<MapEnemyData> enemies;
        public required MapPlayerData playerData;
    }

    public sealed class MapEnemyData
    {
        public required string id;
        public Vector2Int position;
        public float rotation;
    }

    public sealed class MapPlayerData
    {
        public Vector2Int position;
        public float rotation;
    }
}
