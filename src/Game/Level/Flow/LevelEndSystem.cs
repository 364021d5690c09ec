using System.Runtime.InteropServices;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Ends the level once, when a goal is decided or the drone is gone: counts, pays and tells the player.</summary>
public sealed class LevelEndSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<QuestEntity> objectiveCompleteGroup = contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.LevelObjectiveQuest, QuestMatcher.Quest));
    private readonly Group<GameEntity> drops =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Drop).NoneOf(GameMatcher.Destroyed, GameMatcher.Collected));

    private bool isSaved = true;

    public void Execute()
    {
        if (!isSaved)
        {
            // What was won is the player's, even if the power fails now. The finds on the floor have just been counted.
            isSaved = true;
            GameServices.Data.SavePlayerData(flush: true);
        }

        if (gameContext.levelSessionEntity is not { isLevelActive: true, hasLevelCompleted: false } session)
        {
            return;
        }

        var decided = FindDecided();
        if (decided is null && gameContext.hasPlayer)
        {
            return;
        }

        End(session, decided);
    }

    /// <summary>When several are complete, the last one counts: those that lose come after those that win.</summary>
    private QuestEntity? FindDecided()
    {
        QuestEntity? decided = null;
        foreach (var quest in objectiveCompleteGroup)
        {
            decided = quest.quest.data.isComplete ? quest : decided;
        }

        return decided;
    }

    private void End(GameEntity session, QuestEntity? decided)
    {
        var level = session.levelSession.data;
        var isWin = decided is { levelObjectiveQuest.isWinQuest: true };
        CollectDrops(level.missedPowerups);
        if (!gameContext.hasPlayer)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.DRONE_DEATH);
        }

        LevelCompletedPopup.Open(new LevelCompletedPopupProperties
        {
            levelCount = level.levelCount,
            isWin = isWin,
            description = decided is null ? "" : ConfigManager.GetConfigEntity(level.objectiveId)?.info.description ?? "",
            decidedBy = decided?.id.value,
        });
        if (isWin)
        {
            Reward(level);
        }

        session.AddLevelCompleted(isWin);
        AnalyticsUtils.SendEndGameEvent(isWin ? "success" : "lose");
        session.isLevelActive = false;
        foreach (var quest in objectiveCompleteGroup)
        {
            quest.Destroy();
        }

        isSaved = false;
    }

    private void CollectDrops(Dictionary<string, int> missed)
    {
        foreach (var drop in drops)
        {
            drop.isCollect = true;

            // Keys are no finds, and have no name.
            if (drop.hasId)
            {
                CollectionsMarshal.GetValueRefOrAddDefault(missed, drop.id.value, out _)++;
            }
        }
    }

    private void Reward(LevelSessionComponent.Data level)
    {
        if (gameContext.hasCampRewards)
        {
            gameContext.campRewards.reward = level.rewardId;
        }
        else
        {
            gameContext.SetCampRewards(level.rewardId, []);
        }

        // A new day is noticed once a second, and until then this win would go with the old one.
        ResetDailyLevelGoalSystem.CatchUp();
        var player = contexts.player.PlayerData();
        var tier = DailyLevelGoalHelper.GetCurrentTier();
        if (FeatureLock.Get(FeatureLock.Feature.LevelChallenge).IsUnlocked)
        {
            player.dailyLevelGoals.wins++;
        }

        player.metrics.data.completedLevelCount++;
        if (level.increaseIndex)
        {
            player.levelIndex.currentIndex++;
        }

        if (tier is not null && DailyLevelGoalHelper.IsGoalReached(tier))
        {
            Report(tier, "achieve");
            Report(DailyLevelGoalHelper.GetCurrentTier(), "get");
        }
    }

    private static void Report(string? tier, string step)
    {
        if (tier is null)
        {
            return;
        }

        AnalyticsUtils.SendDailyLevelGoalsEvent(tier, step, false);
        if (GameServices.Shop.hasVIPPass)
        {
            AnalyticsUtils.SendDailyLevelGoalsEvent(tier, step, true);
        }
    }
}
