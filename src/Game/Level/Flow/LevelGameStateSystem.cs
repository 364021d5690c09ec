/*
 * Carries the level state from entering to exit. OnEntering builds first and only then takes the
 * energy and counts the attempt. OnEntered shows the panel and sets isStartLevel, from which
 * StartLevelSystem plays the opening. OnExiting gives back camera and line, and OnExited removes
 * the entities.
 */
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Builds the level when the player sets out, and clears it away when the player leaves.</summary>
public sealed partial class LevelGameStateSystem(Contexts contexts) : GameStateSystem(contexts)
{
    private readonly PlayerContext playerContext = contexts.player;
    /// <summary>
    /// One builder serves all levels, because Leave relies on what the last Build remembered.
    /// </summary>
    private readonly LevelBuilder builder = new(contexts);
    private readonly LevelService levelService = GameServices.Level;
    private readonly WalletService walletService = GameServices.Wallet;

    public override GameState State => GameState.Level;

    /// <summary>A level that cannot be built costs nothing, and leads back to the camp.</summary>
    protected override void OnEntering()
    {
        // Declared outside the try so that the report can name the level; it is still null when
        // GetCurrentLevel itself fails.
        LevelService.LevelData? level = null;
        try
        {
            // Zone and date are written before the build and stay written when it fails.
            var index = playerContext.PlayerData().levelIndex;
            (index.lastZone, index.lastDate) = (CampHelper.GetLastUnlockedZoneIndex(), Framework.Core.TimeUtils.GetEpochTimestamp());
            level = levelService.GetCurrentLevel();
            builder.Build(level, levelService.GetLevelMap(level), currentLevelSkin, currentEnemySkin, currentPlayerSkin);
        }
        catch (Exception fault)
        {
            ErrorReporting.RecordException("Level", $"The level '{level?.levelId}' cannot be built: {fault}");
            AnalyticsUtils.SendLoadFailedEvent(level?.levelId ?? "", level?.index ?? 0);
            // Both calls can cope with a half-built level: Leave checks for the line renderer,
            // Clear for grid and session.
            builder.Leave();
            builder.Clear();
            gameContext.ReplaceChangeGameState(GameState.Camp);
            return;
        }

        Pay();
        Count(level.levelId);
    }

    protected override void OnEntered()
    {
        AnalyticsUtils.SendStartEvent(Constants.Analytics.NEWG);
        UIManager.Instance?.ShowPanel(LevelPanel.Id);
        gameContext.levelSessionEntity!.isStartLevel = true;
        AppServices.Audio.PlayMusic(Constants.Audio.Clip.LEVEL_BACKGROUND_CALM, Constants.Audio.Clip.LEVEL_BACKGROUND_CALM_VOLUME, 1);
    }

    protected override void OnExiting()
    {
        UIManager.Instance?.HidePanel(LevelPanel.Id);
        builder.Leave();
    }

    protected override void OnExited()
    {
        FloatingImageManager.Instance.Clear();
        // Without a grid there is nothing to clear, as after a failed build, where OnEntering has
        // done it already.
        if (LevelBoard.TryGet(out _, nameof(OnExited)))
        {
            builder.Clear();
        }
    }

    private void Pay()
    {
        var amount = GeneralVariablesConfig.Instance.levelEnergyCost;
        walletService.SpendCurrency(Constants.Currencies.ENERGY, amount);
        AnalyticsUtils.SendEconSpendEvent(Constants.Currencies.ENERGY, "level_enter", amount, null);
        AnalyticsUtils.SendUseEvent(Constants.Currencies.ENERGY);
    }

    private void Count(string levelId)
    {
        var metrics = playerContext.PlayerData().metrics;
        metrics.data.playedLevelCount++;
        // An unknown level counts as 0 attempts, so the first entry stores 1.
        metrics.data.levelAttempts[levelId] = metrics.data.levelAttempts.GetValueOrDefault(levelId) + 1;
    }
}
