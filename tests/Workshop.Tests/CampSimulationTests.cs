using Quorvel.Engine.Scene;
using Quorvel.Game.Tests;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class CampSimulationTests : NewGame
{
    /// <summary>The restless player closes the game at each new hint, also in the first level.</summary>
    [Fact]
    public void WhatACampLosesDuringALevelIsAFault()
    {
        Stage.Current.Display.Resize(562, 1218);
        var game = new ForgetfulGame(Folder.Path, 1, static () => Contexts.sharedInstance.game.levelSessionEntity is not null);
        game.Register();
        using var notes = new StringWriter();
        var faults = new CampSimulation(game, 2, notes) { IsRestless = true }.Run(2f, notes);
        Assert.True(game.Losses > 0 && faults == game.Losses, $"{game.Losses} losses\n{notes}");
    }
}
