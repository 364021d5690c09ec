using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

/// <summary>Players of all tempers, who close the game at every new hint, and what they have been taught in the end.</summary>
public sealed class LessonTests
{
    /// <summary>Operator and First-aider come later, as quick as levels are won.</summary>
    private const int All = 16;

    [Theory]
    [InlineData(Temper.Hurries, 44f, All)]
    [InlineData(Temper.Follows, 6f, 8)]
    [InlineData(Temper.Opposes, 7f, 8)]
    [InlineData(Temper.Sleeps, 6f, 6)]
    public void NoHintHoldsAnybodyUp(Temper temper, float minutes, int groups)
    {
        using var folder = new TemporaryFolder();
        PlayerFolder.Current = folder.Path;
        Stage.Current = new Stage();
        Stage.Current.Display.Resize(562, 1218);
        var notes = new StringWriter();
        var game = new ShadeforgeGame();
        game.Register();
        var simulation = new CampSimulation(game, 2, notes) { Temper = temper, IsRestless = true, IsTracing = true };

        Assert.True(simulation.Run(minutes, notes) == 0, notes.ToString());
        Assert.True(simulation.Taught.Count >= groups, notes.ToString());
        if (groups == All)
        {
            Assert.All(Enum.GetValues<FeatureLock.Feature>(), static feature => Assert.True(FeatureLock.Get(feature).IsUnlocked));
        }
    }
}
