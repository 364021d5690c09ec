using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public partial class CampGameStateSystem
{
    /// <summary>The camp as it was drawn: how its land lies and what stands on it in a new game.</summary>
    public sealed class Map(Vector2Int size)
    {
        public readonly Vector2Int size = size;

        /// <summary>One for each cell, also where there is no ground.</summary>
        public readonly Tile[,] tiles = new Tile[size.X, size.Y];

        /// <summary>The config id of the object on each cell, or null.</summary>
        public readonly string?[,] objects = new string?[size.X, size.Y];
    }

    public sealed class Tile
    {
        /// <summary>The id of the ground; null or empty where there is none.</summary>
        public string? prefab;

        /// <summary>How much healing the ground needs; 0 is healthy.</summary>
        public int deadIndex;

        /// <summary>The fogged land that the cell belongs to; 0 is open.</summary>
        public int fogIndex;
    }
}
