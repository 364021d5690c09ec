/*
 * Checks the popup at the end of a level, after a win with its loot and after a loss with its
 * advice and the way home. Both tests start with SetOut, which takes the game from the camp into a
 * level, and then bring about the end by dealing damage to the guards or to the player.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class LevelResultTests : IDisposable
{
    private const string Result = LevelCompletedPopup.Id;

    private readonly PopupGame game = new();

    private GameContext Context => game.Camp.Context;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ItNamesTheChestAndAllThatTheGuardsDropped()
    {
        SetOut();
        // Copied first, because damage may change the group while the loop walks it.
        foreach (var guard in Context.GetGroup(GameMatcher.Enemy).ToArray())
        {
            guard.AddDamage(default, Context.playerEntity!, 1);
        }

        game.Camp.Frames(180);
        var rewards = Context.campRewards;
        Assert.NotEmpty(rewards.dropItems);
        Assert.Contains("Chest, and in it:", game.Read(Result));
        foreach (var (id, count) in rewards.dropItems)
        {
            // The line break after the count keeps ×1 from being found in ×10.
            Assert.Contains($"{ConfigManager.GetConfigEntity(id)!.info.name}\n×{count}\n", game.Read(Result));
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ALossSaysWhyWhatHelpsAndLeadsHome(int upgradePoints, bool canImprove)
    {
        SetOut();
        game.Player.metrics.data.playedLevelCount = 1;
        // With 1 point the hint to the drone is missing, with 2 it is there: 2 is what a first
        // upgrade of an ability costs.
        GameServices.Wallet.SetCurrency("upgrade_point", upgradePoints);
        Context.playerEntity!.AddDamage(default, Context.playerEntity!, 1000);
        game.Camp.Frames(120);
        Assert.Contains("The guards shot Moth down.", game.Read(Result));
        Assert.Equal(canImprove, game.Read(Result).Contains("Tap Drone", StringComparison.Ordinal));
        // Two clicks in a row must still lead home just once, with the popup closed and the camp
        // as the state.
        game.Press(Result, "OK", times: 2);
        game.Camp.Frames(90);
        Assert.Equal(GameState.Camp, Context.gameState.currentState);
        Assert.False(game.Ui.IsActive(Result));
    }

    private void SetOut()
    {
        game.Player.metrics.data.completedLevelCount = 1;
        Context.ChangeStateWithTransition(GameState.Level, -1);
        // The state changes through a transition, so time has to pass before a test can reach the
        // guards or the player in the level.
        game.Camp.Frames(180);
    }
}
