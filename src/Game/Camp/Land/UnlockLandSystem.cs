using Quorvel.Ecs;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Offers the player each land for which the power suffices, one at a time. What was offered before opens by itself.
/// </summary>
public sealed class UnlockLandSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly PlayerContext playerContext = contexts.player;
    private readonly Collector<PlayerEntity> power = contexts.player.CreateCollector(PlayerMatcher.Power.Added());
    private readonly Collector<GameEntity> lands = contexts.game.CreateCollector(GameMatcher.LockedLand.Added());

    /// <summary>The land that the last popup was for.</summary>
    private GameEntity? announced;

    /// <summary>Lets the player open the land, if it is still under fog.</summary>
    public static void SetLastUnlockedZoneIndex(int index)
    {
        if (Contexts.sharedInstance.game.GetEntityWithLockedLand(index) is not { } land)
        {
            return;
        }

        land.isUnlockable = true;
        Contexts.sharedInstance.player.PlayerData().unlockedLands.unlockableIndices.Add(index);
    }

    public void Execute()
    {
        if (power.Count == 0 && lands.Count == 0)
        {
            return;
        }

        power.Clear();
        lands.Clear();
        UpdateLands(playerContext.PlayerData());
    }

    public void TearDown()
    {
        power.Stop();
        lands.Stop();
    }

    private void UpdateLands(PlayerEntity player)
    {
        if (ConfigManager.GetConfigEntity("fog_area_config") is not { } config)
        {
            return;
        }

        GameEntity? offered = null;
        foreach (var (index, requiredPower) in config.fogAreaConfig.index.Zip(config.fogAreaConfig.requiredPower))
        {
            if (player.power.point < requiredPower
                || player.unlockedLands.indices.Contains(index)
                || gameContext.GetEntityWithLockedLand(index) is not { } land)
            {
                continue;
            }

            if (player.unlockedLands.unlockableIndices.Contains(index))
            {
                // Not behind the popup that is about to show it.
                land.isUnlockable = true;
                land.isUnlock = land != announced || UIManager.Instance is not { } ui || ui.PopupQueue.IsEmpty();
            }
            else
            {
                SetLastUnlockedZoneIndex(index);
                offered ??= land;
            }
        }

        if (offered != null)
        {
            Offer(announced = offered);
        }
    }

    private static void Offer(GameEntity land)
    {
        NewAreaUnlockedPopup.Queue(land);
        AnalyticsUtils.SendZoneUnlockEvent($"{land.lockedLand.index}");
    }
}
