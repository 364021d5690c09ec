/*
 * Reads small pieces of JSON with the options of the game data and checks the objects that come
 * out. Most cases concern values whose form changes on the way: lists packed into texts, data
 * whose class depends on a type name, and variables given as two parallel lists. The rest covers
 * ranges that are drawn anew when read, a default, and the marks of guards.
 */
using System.Text.Json;
using Quorvel.Engine.Json;
using Quorvel.Shadeforge;

namespace Quorvel.Entities.Tests;

/// <summary>Fields that the game data gives in another form than the game reads.</summary>
public class ConfigReadingTests
{
    [Fact]
    public void Lists_in_texts_are_split()
    {
        // Spaces around the names are dropped. In the tag list each text becomes a list of its
        // own, so "Minion,Egg" stays together and apart from "Coins".
        Assert.Equal(["Egg", "Chest"], Read<ObjectTag>("""{"tag":" Egg, Chest "}""").tags);
        Assert.Equal([["Minion", "Egg"], ["Coins"]], Read<ShopCategory>("""{"tags":["Minion,Egg","Coins"]}""").tagList);
    }

    [Fact]
    public void An_action_carries_the_values_of_its_kind()
    {
        var action = Read<ActionConfig>("""{"actionType":"FloatingText","actionData":{"text":"Hi","color":{"r":1,"g":0.5,"b":0,"a":1}}}""");
        // The type name picks the component's index and class, and the data is then read as that
        // class. The raw data is null afterwards, so callers have to use the deserialized form,
        // which is null for an action without data.
        Assert.Equal((ActionComponentsLookup.FloatingText, typeof(FloatingText)), (action.actionClassInfo.index, action.actionClassInfo.type));
        var text = Assert.IsType<FloatingText>(action.deserializedActionData);
        Assert.Equal(("Hi", 0.5f), (text.text, text.color.G));
        Assert.Null(action.actionData);

        Assert.Null(Read<ActionConfig>("""{"actionType":"DestroySelf"}""").deserializedActionData);
        var error = Assert.Throws<KeyNotFoundException>(() => Read<ActionConfig>("""{"actionType":"Sing"}"""));
        Assert.Equal("'Sing' is not a valid action type!", error.Message);
    }

    [Fact]
    public void A_quest_carries_what_it_counts_and_shows()
    {
        var quest = Read<QuestConfig>("""{"type":"MergeTracker","data":{"tags":["Egg"]},"imageData":{"object":"egg_1"},"goal":3}""");
        Assert.Equal(["Egg"], Assert.IsType<MergeTrackerComponent>(quest.deserializedQuestData).tags!);
        // The image data names an object, so the sprite stays null.
        Assert.Equal((3, null, "egg_1"), (quest.goal, quest.imageSprite, quest.imageObject));
    }

    [Fact]
    public void General_variables_are_read_by_their_keys()
    {
        // Keys and values are paired by position, and the fifth value, which has no key, is passed
        // over. A key must have the spelling the reader expects: "tutorialFirstQuestId" equals the
        // field's name and still leaves it null.
        var data = Read<GeneralVariablesConfig>(
            """{"keys":["vipBoostDay","tutorial_moss_enable_groupId","tutorialFirstQuestId","mossGenerationTimeMin"],"values":[7,"moss","lost",2.5,"too many"]}""").data;
        Assert.Equal(
            (7, "moss", null, 2.5f), (data.vipBoostDay, data.tutorialMossEnableGroupId, data.tutorialFirstQuestId, data.mossGenerationTimeMin));
    }

    [Theory]
    [InlineData("3", 3f, 3f, new[] { 3 })]
    [InlineData("2, 5", 2f, 5f, new[] { 2, 3, 4 })]
    [InlineData("2.7,2.9", 2.7f, 2.9f, new[] { 2 })]
    public void A_range_is_drawn_from_at_each_reading(string text, float min, float max, int[] whole)
    {
        var range = new MinMaxValue(text);
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange((float)range, min, max));
        // Each cast draws again. Whole numbers leave out the upper bound, so "2, 5" gives 2 to 4,
        // but bounds that fall on the same whole number give that number. Two hundred draws make
        // it all but certain that each possible value turns up.
        Assert.Equal(whole, Enumerable.Range(0, 200).Select(_ => (int)range).Distinct().Order());
    }

    [Fact]
    public void A_product_without_a_limit_can_be_bought_without_end() => Assert.Equal(-1, Read<IAPConfig>("{}").purchasableLimit);

    /// <summary>
    /// The fields are found by reflection, so a new bool on EnemyConfig fails here until it has
    /// exactly one mark.
    /// </summary>
    [Fact]
    public void Whatever_a_guard_can_do_has_its_mark() => Assert.All(
        typeof(EnemyConfig).GetFields().Where(field => field.FieldType == typeof(bool)),
        field =>
        {
            var guard = new EnemyConfig();
            field.SetValue(guard, true);
            Assert.Single(guard.Marks);
        });

    private static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, DataJson.Options)!;
}
