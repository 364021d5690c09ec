/*
 * Checks how the entities of a context become JSON and are read back. Saving goes through a
 * group's ToList, which gives one entry per entity with its components under their names; loading
 * goes through Load, which parses the text into elements and hands them to DeserializeGroup. An
 * empty type list means no selection, so Power is written without being asked for. Loading is all
 * or nothing, so the tests that expect an exception also check that the context is left empty.
 */
using System.Numerics;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Json;
using Quorvel.Shadeforge;

namespace Quorvel.Entities.Tests;

public class SaveTests
{
    private readonly GameContext game = new Contexts().game;

    [Fact]
    public void Entities_are_written_by_name_in_index_order_and_come_back()
    {
        // This entity has no Id, so the group for GameMatcher.Id leaves it out; it only serves as
        // a reference.
        var grid = game.CreateEntity();
        var entity = game.CreateEntity();
        entity.AddPosition(new Vector3(1.5f, -2, 0));
        entity.AddId("tree_1");
        entity.AddUniqueId("a");
        entity.AddGridElement(grid, 1, new Vector2Int(3, 4), new Vector2Int(1, 1));
        entity.isCampObject = true;
        entity.AddCarrying("b", new Vector2(float.NaN, 2), 5);
        entity.AddHealingOrb(null, grid, new Vector2(9, 9), 3);
        entity.AddPower(4);

        // The list chooses what is written: Power is not in it and is missing from the text.
        // References to entities and the point (9, 9) are left out too, and NaN becomes a string
        // because JSON has no number for it.
        var saved = JsonSerializer.Serialize(game.GetGroup(GameMatcher.Id).ToList([
            typeof(PositionComponent), typeof(IdComponent), typeof(UniqueIdComponent), typeof(GridElementComponent),
            typeof(CampObjectComponent), typeof(CarryingComponent), typeof(HealingOrbComponent)]), DataJson.Options);
        Assert.Equal(
            """
            [{"CampObject":{},"Carrying":{"carriedUid":"b","targetPosition":{"x":"NaN","y":2},"putAttempts":5},
            "GridElement":{"layer":1,"position":{"x":3,"y":4},"size":{"x":1,"y":1}},"HealingOrb":{"targetStart":null,"healPower":3},
            "UniqueId":{"id":"a"},"Id":{"value":"tree_1"},"Position":{"value":{"x":1.5,"y":-2,"z":0}}}]
            """.Replace("\n", ""),
            saved);

        // The old entity must go first, since two entities cannot share the unique id a.
        entity.Destroy();
        var loaded = Assert.Single(Load(saved));
        Assert.Same(loaded, game.GetEntityWithUniqueId("a"));
        Assert.Equal(saved, JsonSerializer.Serialize(game.GetGroup(GameMatcher.Id).ToList([]), DataJson.Options));
    }

    [Fact]
    public void Entities_keep_the_order_of_their_creation()
    {
        foreach (var id in new[] { "b", "a", "c" })
        {
            game.CreateEntity().AddId(id);
        }

        // Replacing a component must not move its entity to the end of the list.
        game.Entities.First().ReplaceId("b2");
        var saved = JsonSerializer.Serialize(game.GetGroup(GameMatcher.Id).ToList([]), DataJson.Options);
        Assert.Equal(["b2", "a", "c"], Load(saved).Select(entity => entity.id.value));
    }

    /// <summary>
    /// Unknown components and fields are passed over, the last of two equal names wins, and a
    /// component may also come as a string that holds JSON. An empty string adds no component.
    /// </summary>
    [Theory]
    [InlineData("""{"NoSuchThing":{"x":1},"Power":{"point":4,"colour":"red"}}""", "Power")]
    [InlineData("""{"Power":{"point":1},"Power":{"point":4}}""", "Power")]
    [InlineData("""{"Power":"{\"point\":4}","Tapped":{}}""", "Power, Tapped")]
    [InlineData("""{"Power":""}""", "")]
    [InlineData("{}", "")]
    public void What_can_be_read_is_read(string json, string components)
    {
        var entity = Assert.Single(Load($"[{json}]"));
        Assert.Equal(components, string.Join(", ", entity.ToDict([]).Keys));
        Assert.True(!entity.hasPower || entity.power.point == 4);
    }

    [Theory]
    [InlineData("""{"Power":{"point":"much"}}""", "Entity 1: Power: ")]
    [InlineData("""{"Power":null}""", "Entity 1: Power: ")]
    [InlineData("""{"Position":{"value":7}}""", "Entity 1: Position: ")]
    [InlineData("null", "Entity 1: ")]
    [InlineData("7", "Entity 1: ")]
    public void One_broken_entity_leaves_nothing_behind_and_is_named(string json, string place)
    {
        // A good entity comes first, so the broken one has index 1, as its message says, and the
        // good one must be gone again afterwards.
        var error = Assert.Throws<JsonException>(() => Load("""[{"Power":{"point":1}},""" + json + "]"));
        Assert.StartsWith(place, error.Message);
        Assert.Empty(game.Entities);
    }

    /// <summary>Else each return to the camp would leave the spares of a whole camp behind.</summary>
    [Fact]
    public void What_is_loaded_is_put_where_something_was_cleared_away()
    {
        var first = Assert.Single(Load("""[{"Power":{"point":4}}]"""));
        var component = first.power;
        first.Destroy();
        var second = Assert.Single(Load("""[{"Power":{}}]"""));
        // The component of the destroyed entity is used again, so its 4 must be reset to 0 when
        // the text names no point.
        Assert.Same(component, second.power);
        Assert.Equal(0, component.point);
    }

    [Fact]
    public void Two_entities_with_one_id_leave_nothing_behind()
    {
        Assert.ThrowsAny<Exception>(() => Load("""[{"UniqueId":{"id":"a"}},{"UniqueId":{"id":"a"}}]"""));
        Assert.Empty(game.Entities);
        // The first entity had no fault of its own, so undoing the load must clear its entry in
        // the lookup as well.
        Assert.Null(game.GetEntityWithUniqueId("a"));
    }

    [Fact]
    public void Missing_members_keep_the_values_of_a_new_component()
    {
        var entity = Assert.Single(Load("""[{"GoToEntity":{"entity":null},"EnemyFSM":{}}]"""));
        // A field missing from the text keeps its starting value of -1 rather than the 0 of its
        // type.
        Assert.Equal(new Vector2Int(-1, -1), entity.goToEntity.lastEntityPosition);
        Assert.Equal(-1, entity.goToEntity.lastEntityRotation);
        Assert.Equal(-1, entity.enemyFSM.currentState);
    }

    [Fact]
    public void Player_data_comes_back_with_its_nested_records()
    {
        var player = new Contexts().player;
        var bought = new DateTime(2026, 3, 4, 5, 6, 7, DateTimeKind.Utc);
        var entity = player.CreateEntity();
        entity.AddDroneStats(new() { ["health"] = new DroneStat { Level = 3 } });
        entity.AddMetrics(new() { playedLevelCount = 2, levelAttempts = new() { ["l"] = 1 }, purchasedIaps = new() { ["p"] = new() { amount = 1, dates = [bought] } } });
        // The fraction fits a double but would be lost in a float.
        entity.AddCurrency(new() { ["gold"] = 1e15 + 0.5 }, []);

        var text = JsonSerializer.Serialize(entity.ToDict([]), DataJson.Options);
        var loaded = player.DeserializeEntity(JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text)!);
        Assert.Equal(text, JsonSerializer.Serialize(loaded.ToDict([]), DataJson.Options));
        Assert.Equal(3, loaded.droneStats.Stats["health"].Level);
        Assert.Equal(bought, loaded.metrics.data.purchasedIaps["p"].dates.Single());
    }

    private List<GameEntity> Load(string json) => game.DeserializeGroup(JsonSerializer.Deserialize<List<JsonElement>>(json)!);
}
