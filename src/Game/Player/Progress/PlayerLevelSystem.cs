using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Raises the player's level with the experience and pays what the new level brings.</summary>
public sealed class PlayerLevelSystem(Contexts contexts)
    : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.AllOf(PlayerMatcher.Xp, PlayerMatcher.PlayerLevel))
{
    private const string Points = Constants.Currencies.UPGRADE_POINT;

    private static PlayerLevelConfig? levels => ConfigManager.GetConfigEntity("player_level_config")?.playerLevelConfig;

    /// <summary>How many thresholds the experience has reached, one after the other.</summary>
    public static int GetLevel(int xp)
    {
        var thresholds = levels?.requiredXP ?? [];
        var level = 0;
        while (level < thresholds.Length && xp >= thresholds[level])
        {
            level++;
        }

        return level;
    }

    /// <summary>What reaching the level pays; the first level is 1.</summary>
    public static int GetUpgradePoint(int level) => levels!.upgradePoint[level - 1];

    protected override void Execute(PlayerEntity player)
    {
        var level = GetLevel(player.xp.point);
        if (level == player.playerLevel.value)
        {
            return;
        }

        var isHigher = level > player.playerLevel.value;
        player.ReplacePlayerLevel(level);
        // New thresholds in the game data can lower the level of an old save; that is no level-up.
        if (isHigher)
        {
            Celebrate(level, GetUpgradePoint(level));
        }
    }

    private static void Celebrate(int level, int points)
    {
        GameServices.Wallet.AddCurrency(Points, points);
        AnalyticsUtils.SendEconEarnEvent(Points, "level_up", points, null);
        FloatingImageManager.Instance.Fly("upoint", "drone_button", Stage.Current.Display.Size / 2, points, scaleDown: true);
        LevelUpPopup.Queue(level, points);
        TutorialEvents.OnLevelUp.Dispatch(new Dictionary<string, object> { ["level"] = level });
    }
}
