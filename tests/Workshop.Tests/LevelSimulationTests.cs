using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

/// <summary>One game in each outpost shows whether they can still be won by somebody who neither rushes nor dawdles, and in good time.</summary>
public sealed class LevelSimulationTests : NewGame
{
    private const int FewestWins = 6;
    private const int LongestWin = 120;

    [Fact]
    public void AnOrdinaryPlayerWinsMostOutpostsWithinTwoMinutes()
    {
        Stage.Current.Display.Resize(562, 1218);
        PresentationTemplates.Register();
        ContextUITemplates.Register();
        using var report = new StringWriter();
        var faults = new LevelSimulation(new ShadeforgeGame(), seed: 1, games: 1, report) { Only = "mission_", Player = "middling" }.Run();

        // Id, goal, points, player, wins, seconds.
        var games = report.ToString().Split('\n').Where(static line => line.StartsWith("mission_", StringComparison.Ordinal))
            .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        var wins = games.Where(static game => game[4] == "100%").Select(static game => int.Parse(game[5], CultureInfo.InvariantCulture)).ToList();
        Assert.True(faults == 0 && games.Count == 8 && wins.Count >= FewestWins && wins.Max() <= LongestWin, report.ToString());
    }
}
