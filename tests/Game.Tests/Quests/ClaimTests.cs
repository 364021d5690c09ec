/*
 * Closes the game a given number of frames after a quest and a level goal were claimed, starts it
 * again from its save and counts what lies in the camp. After the restart the test claims again
 * whatever is still open, so a reward that was lost shows as too few objects and one paid twice as
 * too many. The field game is replaced on the way, and Dispose checks the one that is left.
 */
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

/// <summary>What a player has earned is paid exactly once, whatever happens while it flies.</summary>
public sealed class ClaimTests : IDisposable
{
    private CampGame game = new();

    public void Dispose()
    {
        // Errors are read after closing, so those raised by closing count too.
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>The quest pays two piles of coins, the tier three seeds.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(25, false)]
    [InlineData(90, false)]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(25, true)]
    public void AGameThatEndsWhileRewardsFlyLosesNone(int frames, bool isBoardFull)
    {
        game.Enter();
        if (isBoardFull)
        {
            // Copied first, because placing a rock can change the group that is being walked.
            foreach (var tile in game.Context.GetGroup(GameMatcher.Empty).ToList())
            {
                game.Add("rock", tile.gridElement.position.X, tile.gridElement.position.Y);
            }
        }

        var quest = game.Contexts.quest.RequestQuest("orb_2");
        game.Frames(2);
        quest.quest.data.isComplete = quest.isDailyQuest = true;
        game.Contexts.player.playerDataEntity!.dailyLevelGoals.wins = 1;
        // Counted before the claims, so that only the rewards make the difference at the end.
        var (piles, seeds) = (Count("coin_pile"), Count("tree_1"));

        quest.isCollectQuest = true;
        game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
        game.Frames(frames);

        // So does every closing game; while one runs, saves wait for the end of an action.
        ActionSystems.FinishAll();
        GameServices.Data.SaveCampData(flush: true);
        GameServices.Data.DB.Flush();
        game = game.Restart();
        game.Enter();

        // Either the payment was saved and the quest is gone, or the quest is still there,
        // complete, and is claimed now. Both ways must lead to the same sum.
        if (game.Contexts.quest.GetGroup(QuestMatcher.DailyQuest).FirstOrDefault(static left => left.id.value == "orb_2") is { } left)
        {
            Assert.True(left.quest.data.isComplete);
            left.isCollectQuest = true;
        }

        if (DailyLevelGoalHelper.CanClaim("tier_1", isVIP: false))
        {
            game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
        }

        game.Frames(5);
        Assert.Equal((piles + 2, seeds + 3), (Count("coin_pile"), Count("tree_1")));
        Assert.False(DailyLevelGoalHelper.CanClaim("tier_1", isVIP: false));
    }

    /// <summary>
    /// Objects already marked as dead may still be listed, and must not pass for rewards.
    /// </summary>
    private int Count(string id) => game.Objects.Count(entity => entity.id.value == id && !entity.isDeadObject);
}
