using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class LevelMapTests : IDisposable
{
    private const string Tiles = """
        <tileset><tile id="0"><properties><property name="GameId" value="a"/></properties></tile>
        <tile id="1"><properties><property name="GameId" value="b"/></properties></tile>
        <tile id="2"><properties><property name="Colour" value="red"/><property name="GameId" value="c"/></properties></tile>
        <tile id="3"><properties><property name="GameId" value="player"/></properties></tile></tileset>
        """;

    private readonly GameWorld world = new();
    private readonly TemporaryFolder folder = new();

    public void Dispose()
    {
        folder.Dispose();
        world.Dispose();
    }

    [Fact]
    public void TheTopRowOfTheFileIsTheTopRowOfTheBoard()
    {
        var map = Read("""
            <!DOCTYPE map [<!ENTITY outside SYSTEM "file:///etc/hostname">]>
            <map width="3" height="2" tilewidth="64" tileheight="64"><tileset firstgid="1" source="Tilesets/Some.tsx"/>
            <layer><data><tile gid="1"/><tile gid="2"/><tile gid="3"/><tile/><tile gid="0"/><tile gid="2"/></data></layer>
            <layer><data encoding="csv">1,1,1,1,1,1</data></layer></map>
            """);
        Assert.Equal(new Vector2Int(3, 2), map.size);
        Assert.Equal(["a", "b", null], Row(map.grid[0], 1));
        Assert.Equal([null, null, "b"], Row(map.grid[0], 0));
        Assert.All(map.grid[1].Cast<string?>(), Assert.Null);
    }

    /// <summary>The editor names the corner around which a thing is turned.</summary>
    [Theory]
    [InlineData(0, 8, 360)]
    [InlineData(90, 7, 270)]
    public void ATurnedGuardStandsWhereTheEditorShowsHim(int turn, int row, float facing)
    {
        var guard = Read(Objects($"""<object gid="1" x="64" y="128" width="64" height="64" rotation="{turn}"/>""")).enemies[0];
        Assert.Equal(("a", new Vector2Int(1, row), facing), (guard.id, guard.gridPosition, guard.rotation));
    }

    [Fact]
    public void WhoHasNoNameOrComesTwiceIsReportedAndLeftOut()
    {
        const string place = """ x="64" y="128" width="64" height="64"/>""";
        var map = Read(Objects($"""<object gid="3"{place}<object gid="4"{place}<object gid="4"{place}<object gid="2"{place}"""));
        Assert.Equal("b", Assert.Single(map.enemies).id);
        Assert.NotNull(map.player);
        Assert.Equal(2, world.Errors.Count);
    }

    private static string Objects(string objects) =>
        $"""<map width="10" height="10" tilewidth="64" tileheight="64"><tileset firstgid="1" source="Some.tsx"/><objectgroup>{objects}</objectgroup></map>""";

    private static string?[] Row(string?[,] layer, int y) => [.. Enumerable.Range(0, layer.GetLength(0)).Select(x => layer[x, y])];

    private LevelTileMapLoader.MapData Read(string map)
    {
        var levels = Directory.CreateDirectory(Path.Combine(folder.Path, "data", "Levels", "Tilesets")).Parent!;
        File.WriteAllText(Path.Combine(levels.FullName, "some.tmx"), map);
        File.WriteAllText(Path.Combine(levels.FullName, "Tilesets", "Some.tsx"), Tiles);
        return LevelTileMapLoader.Read(new TextAssets(folder.Path), "some")!.Value;
    }
}
