using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Knows which level comes next, and puts its map together.</summary>
public sealed partial class LevelService(TutorialManager tutorialManager)
{
    private const int TutorialZone = -2;
    private const int PremadeZone = -1;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(LevelService));

    private readonly List<ConfigEntity> zoneLevelMap = [];
    private int premadeLevelsAmount;
    private bool isInitialized;

    private static PlayerEntity Player => Contexts.sharedInstance.player.PlayerData();

    /// <summary>How far the player has come in the zone. Newly opened land starts its zone from the beginning.</summary>
    public int CurrentIndex
    {
        get
        {
            var index = Player.levelIndex;
            var (zone, now) = (CampHelper.GetLastUnlockedZoneIndex(), TimeUtils.GetEpochTimestamp());
            var isClockBack = GeneralVariablesConfig.Instance.energyRefillDuration < (float)(index.lastDate - now);
            if (index.lastZone != zone || isClockBack)
            {
                (index.lastZone, index.currentIndex, index.lastDate) = (zone, 0, now);
            }

            return index.currentIndex;
        }
    }

    /// <summary>First the tutorial, then the missions one after another, then the raids of the player's highest land, round and round.</summary>
    public LevelData GetCurrentLevel()
    {
        Initialize();
        var stored = CurrentIndex;
        if (!tutorialManager.IsTutorialLevelPlayed())
        {
            return GetLevel(TutorialZone, 0);
        }

        // The tutorial counts as a completed level.
        var mission = Math.Max(Player.metrics.data.completedLevelCount - 1, 0);
        return mission < premadeLevelsAmount ? GetLevel(PremadeZone, mission) : GetLevel(CampHelper.GetLastUnlockedZoneIndex(), stored);
    }

    /// <summary>The zone of this land, or of the nearest one below that has its own. Null when there is none.</summary>
    public ConfigEntity? GetZoneConfig(int index)
    {
        ConfigEntity? best = null;
        foreach (var zone in zoneLevelMap)
        {
            if (zone.levelsConfig.zoneIndex <= index && (best is null || zone.levelsConfig.zoneIndex > best.levelsConfig.zoneIndex))
            {
                best = zone;
            }
        }

        return best;
    }

    private void Initialize()
    {
        if (isInitialized)
        {
            return;
        }

        zoneLevelMap.AddRange(ConfigManager.GetConfigEntities(ConfigMatcher.LevelsConfig).OrderBy(zone => zone.levelsConfig.zoneIndex));
        premadeLevelsAmount = GetZoneConfig(PremadeZone)?.levelsConfig is { zoneIndex: PremadeZone } missions ? missions.levelIds.Length : 0;
        isInitialized = true;
    }

    /// <summary>Any level of a zone. The lists go round.</summary>
    public LevelData GetLevel(int zoneIndex, int index)
    {
        Initialize();
        var zone = GetZoneConfig(zoneIndex)?.levelsConfig ?? throw new InvalidDataException($"No zone has levels for land {zoneIndex}.");
        var id = zone.levelIds[index % zone.levelIds.Length];
        var difficulty = ConfigManager.Of(id).levelDifficultyConfig;
        return new LevelData
        {
            levelId = id,
            mapId = difficulty.mapId ?? "",
            enemies = difficulty.Guards.ToDictionary(guard => guard.Id, guard => (int)guard.Amount),
            fragments = difficulty.layoutPieceAmount,
            objective = zone.objectives[index % zone.objectives.Length],
            reward = zone.rewardId,
            increaseIndex = zoneIndex > PremadeZone,
            useTiledUnits = difficulty.useTiledUnits,
            index = index,
        };
    }
}
