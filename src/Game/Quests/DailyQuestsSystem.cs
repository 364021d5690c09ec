using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Keeps the list of quests in the camp: first the chain that every player gets once, and as soon as days count, three
/// fresh ones for each.
/// </summary>
public sealed class DailyQuestsSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    private const float DAY_IN_SECONDS = 86400f;
    private const int QuestsOfADay = 3;

    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.DailyQuest);

    /// <summary>Beside a day a frame is too short for a float: what was rounded off waits here for the next one.</summary>
    private double owed;

    private static LockedGameFeature Quests => FeatureLock.Get(FeatureLock.Feature.Quests);

    private static LockedGameFeature DailyQuests => FeatureLock.Get(FeatureLock.Feature.DailyQuests);

    public void Initialize()
    {
        if (DailyQuests.IsUnlocked)
        {
            BeginDays();
        }
        else
        {
            DailyQuests.AddListener(OnDailyQuestsUnlocked);
        }

        if (!Quests.IsUnlocked)
        {
            Quests.AddListener(OnQuestsUnlocked);
        }
    }

    public void Execute()
    {
        if (contexts.player.playerDataEntity is not { hasDailyQuests: true } player)
        {
            return;
        }

        // A damaged save may know a day that never ends.
        var before = MathF.Min(player.dailyQuests.remainingTime, DAY_IN_SECONDS);
        owed += Stage.Current.Clock.RealDeltaTime;
        var now = (float)(before - owed);
        owed -= (double)before - now;
        player.dailyQuests.remainingTime = now;
        if ((int)before > (int)now)
        {
            player.ReplaceDailyQuests(now);
        }

        if (now <= 0)
        {
            Renew();
            player.dailyQuests.remainingTime = DAY_IN_SECONDS;
        }
    }

    private void OnQuestsUnlocked()
    {
        Quests.RemoveListener(OnQuestsUnlocked);
        Request(GeneralVariablesConfig.Instance.tutorialFirstQuestId!);
    }

    private void OnDailyQuestsUnlocked()
    {
        DailyQuests.RemoveListener(OnDailyQuestsUnlocked);
        BeginDays();
    }

    private void BeginDays()
    {
        if (contexts.player.playerDataEntity is { hasDailyQuests: false } player)
        {
            player.AddDailyQuests(0);
        }
    }

    private void Renew()
    {
        foreach (var quest in quests)
        {
            AnalyticsUtils.SendDailyQuestEvent(quest, "time_out");
            quest.Destroy();
        }

        var starts = ConfigManager.GetConfigEntities(ConfigMatcher.QuestConfig).Where(static config => config.questConfig.isChainStart).ToList();
        for (var i = 0; i < QuestsOfADay && starts.Count > 0; i++)
        {
            var index = RandomSource.Shared.Int(0, starts.Count);
            Request(starts[index].id.value);
            starts.RemoveAt(index);
        }
    }

    private void Request(string id) => contexts.quest.RequestQuest(id).isDailyQuest = true;
}
