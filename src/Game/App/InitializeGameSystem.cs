using Quorvel.Ecs;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Runs once, before everything else: brings the player back from the save, or welcomes a new one.</summary>
public sealed class InitializeGameSystem(Contexts contexts) : IInitializeSystem
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter("PlayerData");

    /// <summary>
    /// Credits the time since the game last ran. Call it when the game was stopped for a while.
    /// </summary>
    public static void AddOfflineTime()
    {
        if (Contexts.sharedInstance.player.playerDataEntity is not { } player)
        {
            return;
        }

        var last = GameServices.TimeService.LastFrame ?? GameServices.Data.DB.GetWriteTime(DataService.PLAYER_DATA);
        var seconds = MathF.Max(0f, (float)(TimeUtils.GetCurrentDate() - last).TotalSeconds);
        player.energy.timer += seconds;
        if (player.hasDailyQuests)
        {
            player.dailyQuests.remainingTime -= seconds;
        }

        logger.Info($"Offline time: {seconds}");
    }

    public void Initialize()
    {
        InitializeInGameNotifications();
        GameServices.Data.SetVersion();
        var player = LoadPlayerData();
        LoadQuestData();
        if (player != null)
        {
            TaughtBefore.Record(player);
        }

        AnalyticsUtils.InitializePayload();
        FeatureLock.Initialize();
    }

    private void InitializeInGameNotifications() => contexts.game.SetInGameNotification(new Dictionary<string, int>
    {
        [Constants.UI.BOOK_BADGE_ID] = 0,
        [Constants.UI.SHOP_BADGE_ID] = 0,
        [Constants.UI.SHOP_MINIONS_BADGE_ID] = 0,
        [Constants.UI.SHOP_BUILDINGS_BADGE_ID] = 0,
        [Constants.UI.AUTO_HARVEST_BADGE_ID] = 0,
        [Constants.UI.DRONE_BADGE_ID] = 0,
    });

    /// <summary>Null for a new player, who is made here.</summary>
    private PlayerEntity? LoadPlayerData()
    {
        var store = GameServices.Data.DB;
        if (store.LoadEntity(contexts.player, DataService.PLAYER_DATA) is { } player)
        {
            PlayerDefaults.Complete(player);
            AddOfflineTime();
            store.LoadEntity(contexts.game, DataService.CAMP_REWARDS);
            return player;
        }

        CreatePlayerData();
        return null;
    }

    private void CreatePlayerData()
    {
        var player = contexts.player.CreateEntity();
        PlayerDefaults.Complete(player);
        player.isAutoMinions = GeneralVariablesConfig.Instance.defaultAutoHarvesting;

        var firstGoal = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig)[0].id.value;
        AnalyticsUtils.SendDailyLevelGoalsEvent(firstGoal, "get", false);
        AnalyticsUtils.SendDailyLevelGoalsEvent(firstGoal, "get", true);
        AnalyticsUtils.SendDeviceInfoEvent();
    }

    private void LoadQuestData()
    {
        foreach (var quest in GameServices.Data.DB.LoadGroup(contexts.quest, DataService.QUESTS) ?? [])
        {
            // One that was only asked for is made in the first frame. The game data may have lost the others since.
            if (!quest.hasCreateQuestCmd
                && (quest is not { hasId: true, hasQuest: true } || ConfigManager.GetConfigEntity(quest.id.value) is not { hasQuestConfig: true }))
            {
                quest.Destroy();
            }
        }
    }
}
