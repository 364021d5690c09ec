/*
 * Checks that the time stored in the energy timer is turned into points within one frame, and what
 * is left on the timer.
 */
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Player;

public sealed class EnergyTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>A point takes 480 seconds, and there is room for 6.</summary>
    [Theory]
    [InlineData(1, 3 * 480 + 30, 4, 30)]
    [InlineData(1, 100, 1, 100)]
    [InlineData(4, 5000, 6, 0)]
    [InlineData(9, 100, 9, 0)]
    public void EnergyComesBackWithTheTimeAway(double energy, float timer, double expected, float rest)
    {
        GameServices.Wallet.SetCurrency("energy", energy);
        game.Contexts.player.playerDataEntity!.energy.timer = timer;
        game.Frame();
        // 1470 seconds are three points and 30 left over. 5000 would be ten points, but filling
        // stops at 6 and clears the timer; 9 is above the limit and stays.
        Assert.Equal(expected, GameServices.Wallet.GetCurrency("energy"));
        Assert.Equal(rest, game.Contexts.player.playerDataEntity!.energy.timer, .1f);
    }
}
