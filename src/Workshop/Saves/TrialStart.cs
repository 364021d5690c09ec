using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What a player finds after a start, what is said about it, and what is wrong.</summary>
/// <param name="Has">Null when there is no camp.</param>
/// <param name="IsTold">A message says that something is gone.</param>
/// <param name="Problem">What is said about saving in the end.</param>
/// <param name="Fault">What should not be.</param>
internal sealed record TrialVisit(Belongings? Has, bool IsTold = false, string? Problem = null, string? Fault = null);

/// <summary>Starts the game with whatever lies in a folder, and looks at its first second.</summary>
internal sealed class TrialStart(IGame game)
{
    private const float Frame = 1f / 60f;
    private const int LongestStart = 600;

    /// <param name="folder">Of the saved game.</param>
    /// <param name="time">What the clock shows, so that nobody was away.</param>
    /// <param name="seconds">How long to stay in the camp.</param>
    /// <param name="arrived">Done on arrival there.</param>
    public TrialVisit Play(string folder, DateTimeOffset time, float seconds = 1f, Action? arrived = null)
    {
        var clock = new SimulatedClock(time);
        var stage = Stage.Current = new Stage();
        (PlayerFolder.Current, TimeUtils.Clock) = (folder, clock);
        RandomSource.Shared.Seed(1);
        try
        {
            game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
            return FindObstacle(stage, clock) is { } obstacle ? new TrialVisit(null, Fault: obstacle) : LookRound(stage, clock, seconds, arrived);
        }
        finally
        {
            stage.Quit();
            TimeUtils.Clock = TimeProvider.System;
        }
    }

    private static string? FindObstacle(Stage stage, SimulatedClock clock)
    {
        for (var i = 0; i < LongestStart; i++)
        {
            Step(stage, clock);
            if (Contexts.sharedInstance.game.hasCampSession)
            {
                return null;
            }

            if (stage.Root.Children.Any(static node => node.Name == "StartProblem"))
            {
                return "the player is told that it cannot start";
            }
        }

        return "it never comes to the camp";
    }

    private static TrialVisit LookRound(Stage stage, SimulatedClock clock, float seconds, Action? arrived)
    {
        var context = Contexts.sharedInstance.game;
        var belongings = new Belongings(Contexts.sharedInstance);
        var faults = new FaultCounter();
        QVLogger.GetInstance().GetPluginContainer().AddPlugin(faults);
        var fault = CampAudit.FindFault(context);
        arrived?.Invoke();
        var screen = new ScreenReader(stage);
        var isTold = false;
        for (var i = 0; i < seconds / Frame; i++)
        {
            Step(stage, clock);
            fault ??= CampAudit.FindFault(context);
            if (screen.FrontPopup is { } popup)
            {
                // News may stand before it.
                isTold |= popup.Name == "generic_popup";
                UIManager.Instance!.HidePopup(popup.Name);
            }
        }

        QVLogger.GetInstance().GetPluginContainer().RemovePlugin(faults);
        return new TrialVisit(belongings, isTold, GameServices.Data.Problem, fault ?? faults.First);
    }

    private static void Step(Stage stage, SimulatedClock clock)
    {
        clock.Advance(Frame);
        stage.Step(Frame);
        stage.EndFrame();
    }
}
