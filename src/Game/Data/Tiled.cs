using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>What the camp map and the level maps share in reading the XML files of the Tiled map editor.</summary>
public static class Tiled
{
    /// <summary>What a tile of a tileset means to the game.</summary>
    public interface ITileData
    {
        void Parse(IReadOnlyList<XElement> properties);
    }

    /// <summary>Reads a text resource as XML. Document type definitions are skipped, so that none can reach outside.</summary>
    public static XDocument LoadXml(TextAssets assets, string path)
    {
        var text = assets.Load(path) ?? throw new InvalidDataException($"There is no text '{path}'.");
        using var reader = XmlReader.Create(
            new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null });
        return XDocument.Load(reader);
    }

    /// <summary>The id of the first tile of each external tileset, by the tileset's name.</summary>
    public static Dictionary<string, int> GetStartingIds(IEnumerable<XElement> tilesets)
    {
        var ids = new Dictionary<string, int>();
        foreach (var tileset in tilesets)
        {
            if (GetTilesetName(tileset) is { } name && TryGetInt(tileset, "firstgid", out var id))
            {
                ids.Add(name, id);
            }
        }

        return ids;
    }

    /// <summary>The file name of an external tileset without folder and extension; null for an embedded one.</summary>
    public static string? GetTilesetName(XElement tileset)
    {
        var source = (string?)tileset.Attribute("source");
        if (string.IsNullOrEmpty(source))
        {
            return null;
        }

        var file = source[(source.LastIndexOf('/') + 1)..];
        var dot = file.LastIndexOf('.');
        return dot < 0 ? file : file[..dot];
    }

    /// <summary>Every tile that the tileset describes, by its id in a map where the tileset starts at the given id.</summary>
    public static Dictionary<int, T> LoadTilesetXml<T>(TextAssets assets, string path, int startingIndex) where T : ITileData, new()
    {
        var tiles = new Dictionary<int, T>();
        foreach (var element in LoadXml(assets, path).Elements("tileset").Elements("tile"))
        {
            if (TryGetInt(element, "id", out var id))
            {
                var tile = new T();
                tile.Parse([.. element.Elements("properties").Elements("property")]);
                tiles.Add(id + startingIndex, tile);
            }
        }

        return tiles;
    }

    /// <summary>The tile ids of the layers with a name, row by row from the top; 0 where there is no tile.</summary>
    public static int[] GetTileDataIds(IEnumerable<XElement> layers, string name) =>
    [
        .. from tile in layers.Where(layer => (string?)layer.Attribute("name") == name).Elements("data").Elements("tile")
           select TryGetInt(tile, "gid", out var id) ? id : 0
    ];

    /// <summary>The value of a tile's first property when it has the given name. Further properties do not count.</summary>
    public static string? GetFirstProperty(IReadOnlyList<XElement> properties, string name) =>
        properties.Count > 0 && (string?)properties[0].Attribute("name") == name ? (string?)properties[0].Attribute("value") : null;

    public static int GetInt(XElement element, string attribute) =>
        TryGetInt(element, attribute, out var value)
            ? value
            : throw new InvalidDataException($"The {attribute} of a {element.Name} is not a whole number.");

    public static bool TryGetInt(XElement element, string attribute, out int value) =>
        int.TryParse((string?)element.Attribute(attribute), NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
