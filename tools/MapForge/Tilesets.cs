/*
 * Gives out the map-wide numbers of tiles and generates the tileset of the people. WriteActors
 * rebuilds Actors.tsx from the game data; IdOf looks names up in a table that Read fills from the
 * three tileset files. Program calls WriteActors first, because the table is read once and then
 * kept.
 */
using System.Text;
using System.Text.Json;
using System.Xml.Linq;

namespace Quorvel.MapForge;

/// <summary>The tiles that all levels share, by the names that the game gives them.</summary>
internal static class Tilesets
{
    private const string Folder = "assets/data/Levels/Tilesets/";

    /// <summary>Each with the number of its first tile.</summary>
    public static readonly (string Name, int Start)[] All = [("Ground", 1), ("Obstacles", 101), ("Actors", 201)];

    /// <summary>
    /// Null until the first IdOf. WriteActors does not clear it, so it has to run before that.
    /// </summary>
    private static Dictionary<string, int>? ids;

    /// <exception cref="FormatException">There is no such tile.</exception>
    public static int IdOf(string tile) => (ids ??= Read()).TryGetValue(tile, out var id) ? id : throw new FormatException($"Nothing is called '{tile}'.");

    /// <summary>The drone, and every guard of the game data.</summary>
    public static void WriteActors()
    {
        using var data = JsonDocument.Parse(File.ReadAllText("assets/data/GameData/Enemies.json"));
        var tiles = new StringBuilder(Tile(0, "player", "drone", 140));
        var count = 1;
        foreach (var guard in data.RootElement.EnumerateObject())
        {
            // The number is passed on before it grows: the first guard gets 1, which is 202 in a
            // map, since the player holds 0. In the end count is the number of tiles, as tilecount
            // needs.
            tiles.Append(Tile(count++, guard.Name, guard.Value.GetProperty("EnemyConfig").GetProperty("prefab").GetString()!, 120));
        }

        File.WriteAllText(Folder + "Actors.tsx", $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <tileset version="1.10" name="Actors" tilewidth="140" tileheight="140" tilecount="{count}" columns="0">
             <grid orientation="orthogonal" width="1" height="1"/>
            {tiles}</tileset>

            """);
    }

    private static string Tile(int id, string name, string picture, int size) => $"""
         <tile id="{id}">
          <properties><property name="GameId" value="{name}"/></properties>
          <image source="../../../art/level/{picture}.svg" width="{size}" height="{size}"/>
         </tile>

        """;

    /// <summary>
    /// The number comes from the place of the property in the file, not from the tile's id: the
    /// third in Obstacles is 103. So each tile needs exactly one property, with ids in order and
    /// without gaps. A name that occurs twice, even in two sets, makes ToDictionary throw.
    /// </summary>
    private static Dictionary<string, int> Read() => All
        .SelectMany(static set => XDocument.Load($"{Folder}{set.Name}.tsx").Descendants("property")
            .Select((property, index) => (Name: property.Attribute("value")!.Value, Id: set.Start + index)))
        .ToDictionary(static tile => tile.Name, static tile => tile.Id);
}
