/*
 * Loads the shipped game data through DataService and small JSON texts through ConfigManager, then
 * checks the entities and error messages that result. Loading the files runs alongside stage
 * frames until a callback reports the end; LoadJSON does its work before it returns. Tags can be
 * looked up after ObjectTagLookup.Initialize, which follows the loading.
 */
using System.Diagnostics;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

public sealed class GameDataTests : NewGame
{
    [Fact]
    public void AllFilesLoadWhileFramesGoOn()
    {
        var isLoaded = false;
        var watch = Stopwatch.StartNew();
        new DataService().LoadGameData(onComplete: () => isLoaded = true);
        while (!isLoaded)
        {
            // Turns a callback that never comes into a failed test instead of an endless loop.
            Assert.True(watch.Elapsed < TimeSpan.FromMinutes(1), "It never ends.");
            Thread.Sleep(1);
            Stage.Current.Step(1 / 60f);
        }

        ObjectTagLookup.Initialize();

        Assert.Equal("tree_2", ConfigManager.GetConfigEntity("tree_1")!.mergeConfig.next);
        Assert.True(GeneralVariablesConfig.Instance.energyRefillDuration > 0);
        Assert.Equal("Tutorial", GeneralVariablesConfig.Instance.tutorialLockShopType);
        Assert.Contains(ConfigManager.GetConfigEntity("minion_egg")!, ObjectTagLookup.GetEntitiesWithTag("Egg")!);
        // An unknown tag gives null, not an empty list, so callers have to check.
        Assert.Null(ObjectTagLookup.GetEntitiesWithTag("Dragon"));
        Assert.Equal(["gold", "gem", "energy", "upgrade_point"],
            ConfigManager.GetConfigEntities(ConfigMatcher.CurrencyConfig).Select(entity => entity.id.value));
    }

    [Fact]
    public void FilesAddToAnIdAndTheFirstComponentStays()
    {
        // The first ObjectConfig wins: neither the lower-case name with level 9 nor level 2 from
        // the second text replaces level 1. MergeConfig is new to "x" and is added. Naming "y" as
        // next does not create it.
        ConfigManager.LoadJSON("""{"x": {"ObjectConfig": {"level": 1}, "objectConfig": {"level": 9}, "Draggable": {}}, "bare": {}}""");
        ConfigManager.LoadJSON("""{"x": {"MergeConfig": {"next": "y"}, "ObjectConfig": {"level": 2}}}""");
        var entity = ConfigManager.GetConfigEntity("x")!;
        Assert.Equal((1, "y", true, false), (entity.objectConfig.level, entity.mergeConfig.next, entity.isDraggable, entity.isTappable));
        Assert.NotNull(ConfigManager.GetConfigEntity("bare"));
        Assert.Null(ConfigManager.GetConfigEntity("y"));
        Assert.Null(ConfigManager.GetConfigEntity(""));
    }

    /// <summary>
    /// Messages name the id and the component, or the bad value. Text that breaks off has no such
    /// place and is reported as game data in general.
    /// </summary>
    [Theory]
    [InlineData("""{"x": {"ObjectConfig": {"level": "one"}}}""", "x: ObjectConfig")]
    [InlineData("""{"x": {"ObjectTag": {}}}""", "x: ObjectTag")]
    [InlineData("""{"x": {"ActionConfig": {"actionType": "Explode"}}}""", "'Explode' is not a valid action type!")]
    [InlineData("""{"x": {"ObjectConfig": null}}""", "x: ObjectConfig must be an object")]
    [InlineData("""{"x": {""", "Game data")]
    public void AMistakeNamesItsPlace(string text, string place) =>
        Assert.Contains(place, Assert.Throws<GameDataException>(() => ConfigManager.LoadJSON(text)).Message);
}
