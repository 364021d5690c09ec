/*
 * Writes small .tmx maps and .tsx tilesets into a temporary folder, reads them through
 * CampTileMapLoader.Read and compares the cells or the error text. Tileset and Layer build the
 * XML, and Write puts it where TextAssets looks for it. The last test goes through Load instead
 * and holds the shipped map to what the start of a game needs.
 */
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class CampTileMapLoaderTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void ADrawnMapIsReadFromTheTopRowDown()
    {
        // Tile ids count from 0 within a tileset, and a cell holds firstgid plus id: 2 in Ground
        // is moss, and 11 in Dead is the tile with index "many", which is no number and comes out
        // as 0.
        Tileset("Floor Tiles", ("prefab", "grass"), ("prefab", "moss"), ("colour", "red"));
        Tileset("Dead", ("index", "4"), ("index", "many"));
        Tileset("Fog", ("index", "2"));
        Tileset("Object", ("id", "tree_1"));
        Write("data/Camp3-Vertical.tmx", $"""
            <!DOCTYPE map>
            <map width="2" height="2">
              <tileset firstgid="1" source="Tilesets/Floor Tiles.tsx"/>
              <tileset firstgid="10" source="Tilesets/Dead.tsx"/>
              <tileset firstgid="20" source="Fog.tsx"/>
              <tileset firstgid="30" source="../Tilesets/Object.tsx"/>
              {Layer("Ground", 1, 2, 3, 0)}
              {Layer("Dead", 10, 11, 0, 0)}
              {Layer("Fog", 0, 0, 20, 0)}
              {Layer("Object", 0, 30, 0, 30)}
            </map>
            """);

        var map = CampTileMapLoader.Read(new TextAssets(folder.Path))!;

        Assert.Equal(new Vector2Int(2, 2), map.size);
        string Cell(int x, int y) => $"{map.tiles[x, y].prefab},{map.tiles[x, y].deadIndex},{map.tiles[x, y].fogIndex},{map.objects[x, y]}";
        // Layers list the top row first while y grows upwards, so the first number lands at (0, 1)
        // and the third at (0, 0). The red tile there leaves the prefab blank: its first property
        // is no prefab, and the later one, "late", does not count.
        Assert.Equal(["grass,4,0,", "moss,0,0,tree_1", ",0,2,", ",0,0,tree_1"], [Cell(0, 1), Cell(1, 1), Cell(0, 0), Cell(1, 0)]);
    }

    [Theory]
    [InlineData("<other/>", null)]
    [InlineData("<map/>", null)]
    [InlineData("<map width='2' height='x'/>", "height")]
    [InlineData("<map width='2' height='2'/>", "Floor Tiles")]
    public void ABadMapIsRefusedInWords(string text, string? complaint)
    {
        Write("data/Camp3-Vertical.tmx", text);
        var assets = new TextAssets(folder.Path);
        if (complaint == null)
        {
            // Another root element, or a map without any size, gives null and no exception.
            Assert.Null(CampTileMapLoader.Read(assets));
        }
        else
        {
            Assert.Contains(complaint, Assert.Throws<InvalidDataException>(() => CampTileMapLoader.Read(assets)).Message);
        }
    }

    [Fact]
    public void TheShippedMapIsPlayableFromTheStart()
    {
        var map = CampTileMapLoader.Load()!;
        Assert.Same(map, CampTileMapLoader.Load());

        // The first loot lands here.
        foreach (var (x, y) in new[] { (18, 5), (19, 5), (18, 6), (19, 6) })
        {
            var tile = map.tiles[x, y];
            Assert.True(tile is { prefab: not null, deadIndex: 0, fogIndex: 0 } && map.objects[x, y] == null, $"({x}, {y})");
        }

        // Both arrays are walked with y running fastest, so Zip pairs a tile with the object of
        // its own cell as long as the two have equal sizes.
        var free = map.tiles.Cast<CampGameStateSystem.Tile>().Zip(map.objects.Cast<string?>())
            .Count(cell => cell is { First: { prefab: not null, deadIndex: 0, fogIndex: 0 }, Second: null });
        Assert.True(free >= 15, $"only {free} free cells");
    }

    private static string Layer(string name, params int[] ids) =>
        $"<layer name='{name}'><data>{string.Concat(ids.Select(id => id == 0 ? "<tile/>" : $"<tile gid='{id}'/>"))}</data></layer>";

    private void Tileset(string name, params (string Name, string Value)[] tiles) =>
        Write($"data/Tilesets/{name}.tsx", $"<tileset>{string.Concat(tiles.Select((tile, id) =>
            $"<tile id='{id}'><properties><property name='{tile.Name}' value='{tile.Value}'/><property name='prefab' value='late'/></properties></tile>"))}</tileset>");

    private void Write(string file, string text)
    {
        var path = folder.File(file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
