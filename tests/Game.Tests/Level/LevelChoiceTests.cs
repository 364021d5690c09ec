using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class LevelChoiceTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, 0, 0, "tutorial_level goal_clear False")]
    [InlineData(1, 0, 0, "mission_1 goal_clear False")]
    [InlineData(8, 0, 0, "mission_8 goal_closing False")]
    [InlineData(9, 0, 2, "raid_3 goal_clear True")]
    [InlineData(30, 0, 6, "raid_2 goal_keys True")]
    [InlineData(30, 4, 7, "raid_6 goal_keys True")]
    [InlineData(30, 99, 1, "raid_11 goal_unseen True")]
    public void TheNextLevelFollowsFromWinsAndLand(int wins, int land, int index, string level)
    {
        if (wins == 0)
        {
            CampGame.Teach(TutorialStepID.Group.INGAME);
        }

        SetPlayer(wins, land, index, land);
        var next = GameServices.Level.GetCurrentLevel();
        Assert.Equal(level, $"{next.levelId} {next.objective} {next.increaseIndex}");
    }

    [Fact]
    public void NewLandStartsItsLevelsFromTheBeginning()
    {
        var player = SetPlayer(30, 3, 2, 0);
        Assert.Equal("raid_5", GameServices.Level.GetCurrentLevel().levelId);
        Assert.Equal((3, 0), (player.levelIndex.lastZone, player.levelIndex.currentIndex));
    }

    [Fact]
    public void GuardsPlacedByChanceKeepTheirDistance()
    {
        SetPlayer(30, 6, 0, 6);
        for (var round = 0; round < 50; round++)
        {
            var level = GameServices.Level.GetLevel(6, round);
            var map = GameServices.Level.GetLevelMap(level);
            var drawn = map.enemies.Count - level.enemies.Values.Sum();
            Assert.Equal(level.mapId.Length > 0, drawn > 0);
            Assert.Equal(map.enemies.Count, map.enemies.Select(guard => guard.position).Distinct().Count());
            Assert.All(map.enemies.Skip(drawn), guard =>
            {
                var (x, y) = (guard.position.X - map.playerData.position.X, guard.position.Y - map.playerData.position.Y);
                Assert.True((x * x) + (y * y) >= 36);
                Assert.True(string.IsNullOrEmpty(map.grid[LevelBoard.Obstacles][guard.position.X, guard.position.Y]));
            });
        }
    }

    /// <summary>Two of the three are drawn, the last is put together anew each time.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(5, 1)]
    [InlineData(5, 2)]
    public void TheViewBeforeAnOutpostShowsNoOtherPlace(int land, int index)
    {
        var level = GameServices.Level.GetLevel(land, index);
        var view = GameServices.Level.GetView(level);
        var place = GameServices.Level.GetLevelMap(level).grid;
        Assert.Equal(index < 2 ? place : null, view);
    }

    private PlayerEntity SetPlayer(int wins, int land, int index, int lastLand)
    {
        var player = game.Contexts.player.playerDataEntity!;
        player.metrics.data.completedLevelCount = wins;
        player.unlockedLands.indices.Add(land);
        (player.levelIndex.currentIndex, player.levelIndex.lastZone) = (index, lastLand);
        return player;
    }
}
