using System.Globalization;
using System.Xml.Linq;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Reads drawn level maps: the ground, what stands on it, and who.</summary>
public static class LevelTileMapLoader
{
    public const string LEVELS_FOLDER = "Data/Levels/";
    public const string LEVEL_TILESETS_FOLDER = "Data/Levels/Tilesets/";

    private const string Player = "player";

    /// <summary>None when the file holds no map.</summary>
    /// <exception cref="Exception">The file is damaged or missing.</exception>
    public static MapData? Load(string id) => Read(TextAssets.Shipped, id);

    public static MapData? Read(TextAssets assets, string id)
    {
        var root = Tiled.LoadXml(assets, LEVELS_FOLDER + id).Element("map");
        if (root is not { HasAttributes: true })
        {
            return null;
        }

        var map = new MapData { size = new Vector2Int(Tiled.GetInt(root, "width"), Tiled.GetInt(root, "height")), enemies = [] };
        var tiles = LoadTiles(assets, root);
        map.grid = [.. root.Elements("layer").Select(layer => ReadLayer(layer, map.size, tiles))];
        var tileSize = new Vector2Int(Tiled.GetInt(root, "tilewidth"), Tiled.GetInt(root, "tileheight"));
        foreach (var element in root.Elements("objectgroup").Elements("object"))
        {
            ReadObject(element, id, tileSize, tiles, ref map);
        }

        return map;
    }

    /// <summary>The cell under the middle of an object.</summary>
    /// <param name="x">Its lower left corner in pixels from the left, around which it is turned.</param>
    /// <param name="y">The same from the top.</param>
    /// <param name="width">Its size in pixels.</param>
    /// <param name="height">Its size in pixels.</param>
    /// <param name="tileWidth">The size of a cell in pixels.</param>
    /// <param name="tileHeight">The size of a cell in pixels.</param>
    /// <param name="rotation">Where it looks, against the clock.</param>
    /// <param name="mapSize">In cells.</param>
    public static Vector2Int GetGridPosition(
        double x, double y, double width, double height, double tileWidth, double tileHeight, float rotation, Vector2Int mapSize)
    {
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(360 - rotation));
        var centreX = (width / 2 * cos) + (height / 2 * sin) + x;
        var centreY = (width / 2 * sin) - (height / 2 * cos) + y;

        // Rounded first: a middle right on the line belongs to the cell that the editor shows.
        return new Vector2Int((int)MathF.Floor((float)(centreX / tileWidth)), mapSize.Y - (int)MathF.Floor((float)(centreY / tileHeight)) - 1);
    }

    private static Dictionary<int, LevelTileData> LoadTiles(TextAssets assets, XElement map)
    {
        var starts = Tiled.GetStartingIds(map.Elements("tileset"));
        var tiles = new Dictionary<int, LevelTileData>();
        foreach (var name in map.Elements("tileset").Select(Tiled.GetTilesetName).OfType<string>())
        {
            if (!starts.TryGetValue(name, out var start))
            {
                throw new InvalidDataException($"The tileset '{name}' has no first gid.");
            }

            foreach (var (id, tile) in Tiled.LoadTilesetXml<LevelTileData>(assets, LEVEL_TILESETS_FOLDER + name, start))
            {
                tiles.TryAdd(id, tile);
            }
        }

        return tiles;
    }

    /// <summary>The file begins with the top row, the board with the bottom one. Other encodings than tile elements give an empty layer.</summary>
    private static string?[,] ReadLayer(XElement layer, Vector2Int size, Dictionary<int, LevelTileData> tiles)
    {
        var cells = new string?[size.X, size.Y];
        var i = 0;
        foreach (var tile in layer.Elements("data").Elements("tile").Take(size.X * size.Y))
        {
            cells[i % size.X, size.Y - 1 - (i / size.X)] = GetId(tile, tiles);
            i++;
        }

        return cells;
    }

    private static string? GetId(XElement element, Dictionary<int, LevelTileData> tiles)
    {
        if (!Tiled.TryGetInt(element, "gid", out var gid) || gid <= 0)
        {
            return null;
        }

        return tiles.TryGetValue(gid, out var tile) ? tile.id : throw new InvalidDataException($"No tileset has the tile {gid}.");
    }

    private static void ReadObject(XElement element, string mapId, Vector2Int tileSize, Dictionary<int, LevelTileData> tiles, ref MapData map)
    {
        var kind = GetId(element, tiles);
        if (string.IsNullOrEmpty(kind))
        {
            // Nobody could say what it looks like or does.
            ErrorReporting.RecordException("Error map id", "Object id is wrong! Map id: " + mapId);
            return;
        }

        // The editor turns with the clock, the game against it.
        var angle = 360 - (element.Attribute("rotation") is null ? 0 : (float)GetNumber(element, "rotation"));
        var cell = GetGridPosition(
            GetNumber(element, "x"), GetNumber(element, "y"), GetNumber(element, "width"), GetNumber(element, "height"),
            tileSize.X, tileSize.Y, angle, map.size);
        if (kind != Player)
        {
            map.enemies.Add(new EnemyData { id = kind, gridPosition = cell, rotation = angle });
        }
        else if (map.player is null)
        {
            map.player = new PlayerData { gridPosition = cell, rotation = angle };
        }
        else
        {
            ErrorReporting.RecordException("Player data", $"Player datas are  more than one! Map id: {mapId} position : {cell}");
        }
    }

    private static double GetNumber(XElement element, string attribute) =>
        double.TryParse((string?)element.Attribute(attribute), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new InvalidDataException($"The {attribute} of an {element.Name} is not a number.");

    /// <summary>A map as it was drawn.</summary>
    public struct MapData
    {
        public Vector2Int size;

        /// <summary>The names of the tiles in each layer, by column and row from below: ground first, then obstacles.</summary>
        public string?[][,] grid;
        public List<EnemyData> enemies;
        public PlayerData? player;
    }

    public struct EnemyData
    {
        public string id;
        public Vector2Int gridPosition;
        public float rotation;
    }

    public struct PlayerData
    {
        public Vector2Int gridPosition;
        public float rotation;
    }

    public sealed class LevelTileData : Tiled.ITileData
    {
        public string? id;

        public void Parse(IReadOnlyList<XElement> properties) => id = Tiled.GetFirstProperty(properties, "GameId");
    }
}
