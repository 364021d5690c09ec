/*
 * Checks how long a bought VIP boost lasts and when an expired one is taken away. Expiry takes two
 * things: a date in the past and a server time that counts as known, which UpdateConnection brings
 * about and a return from pause undoes for a while.
 */
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Player;

public sealed class VIPBoostTests
{
    /// <summary>
    /// Days left are added to the 7 bought, so 3 give 10. A boost that ran out 3 days ago takes
    /// nothing off the new one.
    /// </summary>
    [Theory]
    [InlineData(null, 7)]
    [InlineData(3, 10)]
    [InlineData(-3, 7)]
    public void ABoostLastsAsLongAsItWasPaidFor(int? daysLeft, int result)
    {
        const int Day = 86400;
        using var game = new CampGame();
        var player = game.Contexts.player.playerDataEntity!;
        GeneralVariablesConfig.Instance.vipBoostDay = 7;
        var now = GameServices.TimeService.GetServerTime();
        var system = new VIPBoostSystem(game.Contexts);
        if (daysLeft is { } days)
        {
            player.AddVIPBoost(now + (days * Day));
        }

        system.Initialize();
        system.Execute();
        VIPBoostSystem.PurchaseVipBoost();
        // The purchase reads the clock later than now was taken, hence the 5 seconds of tolerance.
        Assert.InRange(player.vIPBoost.expireDate - now, result * Day, (result * Day) + 5);

        player.ReplaceVIPBoost(now - 1);
        system.Execute();
        // The date has passed, but the boost stays until the connection is reported.
        Assert.True(player.hasVIPBoost);
        GameServices.TimeService.IsConnected = true;
        VIPBoostSystem.UpdateConnection();
        system.Execute();
        Assert.False(player.hasVIPBoost);
    }

    /// <summary>The device's clock may be ahead when the player comes back. Here no server disagrees, so the answer says the same.</summary>
    [Fact]
    public void AfterABreakABoostEndsOnlyWhenTheTimeIsKnown()
    {
        using var game = new CampGame();
        var player = game.Contexts.player.playerDataEntity!;
        GameServices.TimeService.IsConnected = true;
        VIPBoostSystem.UpdateConnection();
        player.AddVIPBoost(GameServices.TimeService.GetServerTime() - 1);
        new GameController().OnPause(isPaused: false);
        // Built after the return from pause, so the doubt about the time cannot be held in the
        // system itself.
        var system = new VIPBoostSystem(game.Contexts);
        system.Execute();
        Assert.True(player.hasVIPBoost);
        // These frames let the answer about the time arrive.
        game.Frames(2);
        system.Execute();
        Assert.False(player.hasVIPBoost);
    }
}
