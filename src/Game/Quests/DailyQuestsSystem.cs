using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Keeps the list of quests in the camp: first the chain that every player gets once, and when that is through, fresh
/// ones each day.
/// </summary>
public sealed class DailyQuestsSystem(Contexts contexts) : IExecuteSystem
{
    private const float DAY_IN_SECONDS = 86400f;
    private const int QuestsOfADay = 3;

    /// <summary>Kept with the opened features, so that nobody gets the first quest twice.</summary>
    private const string FirstQuestMark = "FirstQuest";

    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.DailyQuest);

    public void Execute()
    {
        if (contexts.player.playerDataEntity is not { } player)
        {
            return;
        }

        if (player.hasDailyQuests)
        {
            CountDown(player);
        }
        else if (quests.Count == 0)
        {
            Begin(player);
        }
    }

    /// <summary>Asked in every frame until then: a saved game may have everything open and still no quest.</summary>
    private void Begin(PlayerEntity player)
    {
        var marks = player.unlockedFeatures.features;
        if (!marks.Contains(FirstQuestMark))
        {
            if (FeatureLock.Get(FeatureLock.Feature.Quests).IsUnlocked)
            {
                marks.Add(FirstQuestMark);
                Request(GeneralVariablesConfig.Instance.tutorialFirstQuestId!);
            }
        }
        else if (FeatureLock.Get(FeatureLock.Feature.DailyQuests).IsUnlocked)
        {
            player.AddDailyQuests(0);
        }
    }

    private void CountDown(PlayerEntity player)
    {
        var before = player.dailyQuests.remainingTime;
        var now = before - Stage.Current.Clock.DeltaTime;
        player.dailyQuests.remainingTime = now;
        if (MathF.Floor(before) > MathF.Floor(now))
        {
            player.ReplaceDailyQuests(now);
        }

        if (now <= 0)
        {
            Renew();
            player.dailyQuests.remainingTime = DAY_IN_SECONDS;
        }
    }

    /// <summary>What is done but not yet claimed stays until the player comes for it.</summary>
    private void Renew()
    {
        foreach (var quest in quests)
        {
            if (!quest.hasQuest || !quest.quest.data.isComplete)
            {
                AnalyticsUtils.SendDailyQuestEvent(quest, "time_out");
                quest.Destroy();
            }
        }

        var starts = ConfigManager.GetConfigEntities(ConfigMatcher.QuestConfig)
            .Where(config => config.questConfig.isChainStart && quests.All(quest => quest.id.value != config.id.value)).ToList();
        while (starts.Count > 0 && quests.Count < QuestsOfADay)
        {
            var index = RandomSource.Shared.Int(0, starts.Count);
            Request(starts[index].id.value);
            starts.RemoveAt(index);
        }
    }

    private void Request(string id) => contexts.quest.RequestQuest(id).isDailyQuest = true;
}
