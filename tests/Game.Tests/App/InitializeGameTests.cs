/*
 * Checks what a player's data holds after a start from nothing, from an older save and from a
 * damaged one. Save writes JSON text into the running game's database and restarts the game on the
 * same folder; the assertions then read the new game through the player property and the services.
 */
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class InitializeGameTests : IDisposable
{
    /// <summary>
    /// Save replaces it, so a player entity kept from before a restart belongs to a closed game.
    /// Dispose closes the one that is current.
    /// </summary>
    private CampGame game = new();

    private PlayerEntity player => game.Contexts.player.playerDataEntity!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerHasWhatTheGameDataGives()
    {
        Assert.Equal((4, 0), (player.xp.point, player.playerLevel.value));
        Assert.Equal(GeneralVariablesConfig.Instance.defaultAutoHarvesting, player.isAutoMinions);
        Assert.Equal(["energy", "gold"], player.currency.limits.Keys.Order());
        Assert.Equal(100, GameServices.Wallet.GetCurrency("gold"));
        Assert.Equal(6, player.droneStats.Stats.Count);
        Assert.All(player.droneStats.Stats.Values, stat => Assert.Equal(1, stat.Level));
    }

    /// <summary>
    /// A save from before a currency, a goal, an ability and a feature were added goes on with them, and one from before an
    /// ability lost levels is at the last.
    /// </summary>
    [Fact]
    public void AnOlderSaveGainsWhatIsNew()
    {
        Save("""
            {"Currency":{"dict":{"gold":7},"limits":{"gold":2000}},"DailyLevelGoals":{"wins":3,"isVIPRewardClaimed":{"tier_1":true}},
            "DroneStats":{"Stats":{"health":{"Level":3},"dodge":{"Level":99}}},"Energy":{"timer":5},"DailyQuests":{"remainingTime":500},"Forgotten":{"x":1}}
            """);

        Assert.Equal((7, 20), (GameServices.Wallet.GetCurrency("gold"), GameServices.Wallet.GetCurrency("gem")));
        Assert.Equal(2000, GameServices.Wallet.GetCurrencyLimit("gold"));
        // The saved 99 lies above the highest level and must come down to it, health keeps its 3,
        // and speed, absent from the save, starts at 1.
        var lastDodge = DroneStatHelper.GetDroneUpgradeConfig("dodge")!.droneUpgradeConfig.maxLevel;
        Assert.Equal((3, 1, lastDodge), (Level("health"), Level("speed"), Level("dodge")));
        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig).Select(tier => tier.id.value).ToList();
        Assert.Equal(tiers, player.dailyLevelGoals.isFreeRewardClaimed.Keys.Order());
        Assert.True(player.dailyLevelGoals.isVIPRewardClaimed["tier_1"]);
        Assert.False(player.dailyLevelGoals.isVIPRewardClaimed[tiers[^1]]);
        Assert.False(player.isAutoMinions);
        // Time passes between the save and the check, so the timers may have moved: energy up from
        // 5, the quests down from 500 by a minute at most.
        Assert.InRange(player.energy.timer, 5, 60);
        Assert.InRange(player.dailyQuests.remainingTime, 440, 500);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void DamageCostsNoMoreThanWhatIsDamaged()
    {
        // The entries are broken in different ways: text for an object, a word for a number, null,
        // and a number far out of range. The gold beside them must survive.
        Save("""{"Currency":{"dict":{"gold":7},"limits":{}},"Xp":"lost","PlayerLevel":{"value":"two"},"Energy":null,"DailyQuests":{"remainingTime":1e30}}""");
        Assert.Equal((7, 4, 0), (GameServices.Wallet.GetCurrency("gold"), player.xp.point, player.playerLevel.value));
        Assert.NotEmpty(game.Errors);
        game.Frame();
        Assert.InRange(player.dailyQuests.remainingTime, 86390, 86400);
        Assert.True(GameServices.Data.DB.HasKey("player_data_damaged"));
    }

    private int Level(string ability) => player.droneStats.Stats[ability].Level;

    /// <summary>Starts the game anew with this player in its save.</summary>
    private void Save(string playerData)
    {
        GameServices.Data.DB.Set(DataService.PLAYER_DATA, playerData);
        // Restart reopens the database from its file, so the text has to be written out first.
        GameServices.Data.DB.Flush();
        // The old game must not be disposed as well: Restart has closed it already, and its folder
        // is now in use by the new one.
        game = game.Restart();
    }
}
