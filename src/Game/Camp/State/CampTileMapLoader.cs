/*
 * Turns the XML of the drawn camp into a Map of tiles and object ids. Load keeps the result in a
 * static field, while Read does the work: it takes the size from the root element, has Layer
 * resolve four layers against their tilesets, and joins them cell by cell. The small data classes
 * each pick the one property that their tileset carries. A layer that does not fit the map raises
 * InvalidDataException.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Reads the drawn map of the camp, once for the life of the program.</summary>
public static class CampTileMapLoader
{
    public const string CAMP_FILE = "Data/Camp3-Vertical";
    public const string CAMP_TILESETS_FOLDER = "Data/Tilesets/";

    /// <summary>
    /// Stays null after a failed or empty read, so the next Load tries the file again.
    /// </summary>
    private static CampGameStateSystem.Map? loadedMap;

    /// <summary>The same map at every call; null when the file holds none. The game does not start without.</summary>
    /// <exception cref="Exception">The file is damaged or missing.</exception>
    public static CampGameStateSystem.Map? Load() => loadedMap ??= Read(TextAssets.Shipped);

    public static CampGameStateSystem.Map? Read(TextAssets assets)
    {
        var root = Tiled.LoadXml(assets, CAMP_FILE).Element("map");
        if (root is not { HasAttributes: true })
        {
            return null;
        }

        var map = new CampGameStateSystem.Map(new Vector2Int(Tiled.GetInt(root, "width"), Tiled.GetInt(root, "height")));
        var ground = Layer<GroundTileData>(assets, root, "Ground", "Floor Tiles");
        var dead = Layer<DeadTileData>(assets, root, "Dead", "Dead");
        var fog = Layer<FogTileData>(assets, root, "Fog", "Fog");
        var objects = Layer<ObjectTileData>(assets, root, "Object", "Object");
        for (var i = 0; i < map.size.X * map.size.Y; i++)
        {
            // The file begins with the top row, the board with the bottom one.
            var (x, y) = (i % map.size.X, map.size.Y - 1 - (i / map.size.X));
            // On a map 10 wide and 5 high, i = 0 is the top left cell and lands on (0, 4); i = 49
            // lands on (9, 0).
            map.tiles[x, y] = new CampGameStateSystem.Tile
            {
                prefab = ground[i]?.prefab,
                deadIndex = dead[i]?.index ?? 0,
                fogIndex = fog[i]?.index ?? 0,
            };
            map.objects[x, y] = objects[i]?.id;
        }

        return map;
    }

    /// <summary>What the layer shows on each cell, in the order of the file.</summary>
    private static T?[] Layer<T>(TextAssets assets, XElement map, string layer, string tileset) where T : class, Tiled.ITileData, new()
    {
        if (!Tiled.GetStartingIds(map.Elements("tileset")).TryGetValue(tileset, out var start))
        {
            throw new InvalidDataException($"{CAMP_FILE} does not use the tileset '{tileset}'.");
        }

        var tiles = Tiled.LoadTilesetXml<T>(assets, CAMP_TILESETS_FOLDER + tileset, start);
        var ids = Tiled.GetTileDataIds(map.Elements("layer"), layer);
        var cells = Tiled.GetInt(map, "width") * Tiled.GetInt(map, "height");
        // Read walks all layers with one running number, so a shorter layer would end too early
        // and a longer one would lose tiles unnoticed.
        if (ids.Length != cells)
        {
            throw new InvalidDataException($"{CAMP_FILE}: the layer '{layer}' has {ids.Length} tile elements for {cells} cells.");
        }

        // An id of 0 or less is an empty cell and gives null. Other ids must be in the tileset, so
        // a tile painted from the wrong set fails here instead of passing for an empty cell.
        return Array.ConvertAll(ids, id => id <= 0 ? null : tiles.GetValueOrDefault(id)
            ?? throw new InvalidDataException($"{CAMP_FILE}: the layer '{layer}' shows the tile {id}, which '{tileset}' does not have."));
    }

    public sealed class GroundTileData : Tiled.ITileData
    {
        public string? prefab;

        public void Parse(IReadOnlyList<XElement> properties) => prefab = Tiled.GetFirstProperty(properties, "prefab");
    }

    public sealed class DeadTileData : Tiled.ITileData
    {
        public int index;

        public void Parse(IReadOnlyList<XElement> properties) => index = ParseIndex(properties);
    }

    public sealed class FogTileData : Tiled.ITileData
    {
        public int index;

        public void Parse(IReadOnlyList<XElement> properties) => index = ParseIndex(properties);
    }

    public sealed class ObjectTileData : Tiled.ITileData
    {
        public string? id;

        public void Parse(IReadOnlyList<XElement> properties) => id = Tiled.GetFirstProperty(properties, "id");
    }

    /// <summary>
    /// A missing or unreadable index counts as 0, which means healthy or open ground.
    /// </summary>
    private static int ParseIndex(IReadOnlyList<XElement> properties) =>
        int.TryParse(Tiled.GetFirstProperty(properties, "index"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var index) ? index : 0;
}
