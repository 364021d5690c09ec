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
            Assert.Contains($"{ConfigManager.GetConfigEntity(id)!.info.name}\n×{count}\n", game.Read(Result));
        }
    }

    [Fact]
    public void WhoTriesAgainPaysAndStartsAfreshWithoutTheOldFinds()
    {
        SetOut();
        var (level, energy) = (Context.levelSession.data.levelId, GameServices.Wallet.GetCurrency("energy"));
        Context.ReplaceCampRewards(null, new() { ["tree_1"] = 2 });
        Lose();
        Assert.Contains("The guards shot Moth down.", game.Read(Result));

        game.Press(Result, "TRY AGAIN <size=70><sprite name=\"energy\">1", times: 2);
        game.Camp.Frames(180);
        Assert.Equal((level, true), (Context.levelSession.data.levelId, Context.levelSessionEntity!.isLevelActive));
        Assert.Equal(energy - 1, GameServices.Wallet.GetCurrency("energy"));
        Assert.False(Context.hasCampRewards);
        Assert.False(game.Ui.IsActive(Result));
    }

    [Fact]
    public void WithoutEnergyItOnlyLeadsHome()
    {
        SetOut();
        GameServices.Wallet.SetCurrency("energy", 0);
        Lose();
        Assert.DoesNotContain("TRY AGAIN", game.Read(Result));
        game.Press(Result, "OK");
        game.Camp.Frames(90);
        Assert.Equal(GameState.Camp, Context.gameState.currentState);
    }

    private void SetOut()
    {
        game.Player.metrics.data.completedLevelCount = 1;
        Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(180);
    }

    private void Lose()
    {
        Context.playerEntity!.AddDamage(default, Context.playerEntity!, 1000);
        game.Camp.Frames(120);
    }
}
