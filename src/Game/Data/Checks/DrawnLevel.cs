/*
 * Reads a level file into a grid of blocked cells, a list of actors and the set of ids used. Read
 * first gathers the tiles of all tilesets in one table, then goes through the layers and the
 * object groups, looking up each id there. A tile without a GameId, or a layer of the wrong
 * length, raises InvalidDataException with a message fit for a report.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>What the checks need of a drawn level: where one can walk, and who stands where. Rows count from the top.</summary>
internal sealed class DrawnLevel
{
    public const string Folder = "Data/Levels/";
    private const int CellPixels = 100;

    private DrawnLevel(Vector2Int size) => (Size, IsBlocked) = (size, new bool[size.X, size.Y]);

    public Vector2Int Size { get; }

    public bool[,] IsBlocked { get; }

    public List<Actor> Actors { get; } = [];

    /// <summary>The ids of everything drawn.</summary>
    public HashSet<string> GameIds { get; } = [];

    public static DrawnLevel Read(TextAssets assets, string mapId)
    {
        var map = Tiled.LoadXml(assets, Folder + mapId).Element("map") ?? throw new InvalidDataException("The file holds no map.");
        var level = new DrawnLevel(new Vector2Int(Tiled.GetInt(map, "width"), Tiled.GetInt(map, "height")));
        var tiles = new Dictionary<int, GameIdTile>();
        foreach (var (name, start) in Tiled.GetStartingIds(map.Elements("tileset")))
        {
            // The start id shifts the keys to the numbers used in the map, so tiles of several
            // tilesets can share one table.
            foreach (var (id, tile) in Tiled.LoadTilesetXml<GameIdTile>(assets, Folder + "Tilesets/" + name, start))
            {
                tiles.Add(id, tile);
            }
        }

        foreach (var layer in map.Elements("layer"))
        {
            // The first layer is the floor; a tile in a later layer blocks its cell.
            level.ReadLayer(layer, tiles, isObstacles: layer != map.Element("layer"));
        }

        foreach (var actor in map.Elements("objectgroup").Elements("object"))
        {
            level.ReadActor(actor, tiles);
        }

        return level;
    }

    public bool IsFree(Vector2Int cell) =>
        cell.X >= 0 && cell.Y >= 0 && cell.X < Size.X && cell.Y < Size.Y && !IsBlocked[cell.X, cell.Y];

    private void ReadLayer(XElement layer, Dictionary<int, GameIdTile> tiles, bool isObstacles)
    {
        // Passing a single layer under its own name keeps layers with equal names apart.
        var ids = Tiled.GetTileDataIds([layer], (string?)layer.Attribute("name") ?? "");
        if (ids.Length != Size.X * Size.Y)
        {
            throw new InvalidDataException($"A layer has {ids.Length} tiles for {Size.X * Size.Y} cells.");
        }

        for (var i = 0; i < ids.Length; i++)
        {
            if (ids[i] == 0)
            {
                continue;
            }

            GameIds.Add(FindId(tiles, ids[i]));
            // Layers add up: a cell that one obstacle layer has blocked stays blocked. In a level
            // 8 wide, i = 19 is column 3, row 2.
            IsBlocked[i % Size.X, i / Size.X] |= isObstacles;
        }
    }

    /// <summary>An actor's place is its lower left corner, around which it is turned clockwise.</summary>
    private void ReadActor(XElement actor, Dictionary<int, GameIdTile> tiles)
    {
        var id = FindId(tiles, Tiled.GetInt(actor, "gid"));
        var turn = Number(actor, "rotation");
        // The centre is used because a corner lies on the border between cells. With y pointing
        // down, a corner at (300, 200) has its centre at (350, 150) for turn 0, which is cell (3,
        // 1), and at (350, 250) for turn 90, which is cell (3, 2).
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        const float half = CellPixels / 2f;
        var x = Number(actor, "x") + (half * cos) + (half * sin);
        var y = Number(actor, "y") + (half * sin) - (half * cos);
        GameIds.Add(id);
        // Floor, not a plain cast: -0.5 becomes -1 and stays outside the level, where a cast would
        // move it to 0.
        Actors.Add(new Actor(id, new Vector2Int((int)MathF.Floor(x / CellPixels), (int)MathF.Floor(y / CellPixels)), turn));
    }

    private static string FindId(Dictionary<int, GameIdTile> tiles, int id) =>
        tiles.GetValueOrDefault(id)?.id ?? throw new InvalidDataException($"The tile {id} has no GameId as its first property.");

    /// <summary>
    /// A missing attribute counts as 0, so an actor without a rotation faces right.
    /// </summary>
    private static float Number(XElement element, string attribute) =>
        float.TryParse((string?)element.Attribute(attribute), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>The drone or a guard. Turned by 0 it faces right.</summary>
    public readonly record struct Actor(string Id, Vector2Int Cell, float Turn);

    private sealed class GameIdTile : Tiled.ITileData
    {
        public string? id;

        public void Parse(IReadOnlyList<XElement> properties) => id = Tiled.GetFirstProperty(properties, "GameId");
    }
}
