
namespace Quorvel.Shadeforge;

/// <summary>Stands in for the levels: the drone goes, always wins, and comes back with the reward.</summary>
public static class PlayWithoutLevels
{
    /// <summary>False when the player has not the energy, or is already on the way.</summary>
    public static bool Play()
    {
        var (game, player) = (Contexts.sharedInstance.game, Contexts.sharedInstance.player);
        var cost = GeneralVariablesConfig.Instance.levelEnergyCost;
        if (game.hasChangeGameState || game.gameState.currentState != GameState.Camp || !GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, cost))
        {
            return false;
        }

        GameServices.Wallet.SpendCurrency(Constants.Currencies.ENERGY, cost);
        var metrics = player.playerDataEntity!.metrics;
        game.ReplaceCampRewards(metrics.data.completedLevelCount == 0 ? "chest_first" : "chest", []);
        metrics.data.playedLevelCount++;
        metrics.data.completedLevelCount++;
        if (FeatureLock.Get(FeatureLock.Feature.LevelChallenge).IsUnlocked)
        {
            var goals = player.playerDataEntity.dailyLevelGoals;
            player.playerDataEntity.ReplaceDailyLevelGoals(goals.wins + 1, goals.isVIPRewardClaimed, goals.isFreeRewardClaimed);
        }

        game.ChangeStateWithTransition(GameState.Camp, TransitionGameStateSystem.TRANSITION_TIME);
        return true;
    }
}
