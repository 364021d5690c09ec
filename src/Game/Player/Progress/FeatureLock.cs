namespace Quorvel.Shadeforge;

/// <summary>The parts of the game that the tutorial opens one by one.</summary>
public static class FeatureLock
{
    private static readonly Dictionary<Feature, LockedGameFeature> features = [];

    /// <summary>Their names are kept in saved games.</summary>
    public enum Feature
    {
        Shop = 0,
        MinionBook = 1,
        DroneUpgrade = 2,
        LevelChallenge = 3,
        Quests = 4,
        DailyQuests = 5,
        PlayerLevel = 6,
    }

    /// <summary>Needs the game data, the player and the tutorial's progress.</summary>
    public static void Initialize()
    {
        foreach (var feature in features.Values)
        {
            feature.Release();
        }

        features.Clear();

        var data = GeneralVariablesConfig.Instance;
        Add(Feature.Shop, data.tutorialLockShopType, data.tutorialLockShopData);
        Add(Feature.MinionBook, data.tutorialLockMinionBookType, data.tutorialLockMinionBookData);
        Add(Feature.DroneUpgrade, data.tutorialLockDroneUpgradeType, data.tutorialLockDroneUpgradeData);
        Add(Feature.LevelChallenge, data.tutorialLockLevelChallengeType, data.tutorialLockLevelChallengeData);
        Add(Feature.Quests, data.tutorialLockQuestsType, data.tutorialLockQuestsData);
        Add(Feature.DailyQuests, data.tutorialLockDailyQuestsType, data.tutorialLockDailyQuestsData);
        Add(Feature.PlayerLevel, data.tutorialLockPlayerLevelType, data.tutorialLockPlayerLevelData);
    }

    public static LockedGameFeature Get(Feature feature) => features[feature];

    /// <summary>Without a known kind of lock the feature is open from the start.</summary>
    private static void Add(Feature feature, string? type, string? data) => features.Add(feature, type == "Tutorial"
        ? new TutorialLockedFeature(feature.ToString(), data ?? "", AppServices.Tutorial.IsGroupCompleted, AppServices.Tutorial.IsStepCompleted)
        : new LockedGameFeature(feature.ToString()) { IsUnlocked = true });
}
