using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Writes down which hints the player saw, when, and for how long.</summary>
public sealed class LessonLog
{
    /// <summary>Longer than any hint may ask for attention.</summary>
    private const double LongestHint = 21;

    /// <summary>These wait for what only the player can do: the first merge, a level, the choice in an open window, and an OK.</summary>
    private static readonly string[] patient =
    [
        TutorialStepID.Step.MERGE_SEEDS, TutorialStepID.Step.INGAME_STEP_1, TutorialStepID.Step.INGAME_STEP_2, TutorialStepID.Step.EMPTY_STEP,
        TutorialStepID.Step.DRONEUPGRADES_POPUP, TutorialStepID.Step.BASICGAMEPLAY_POPUP_1, TutorialStepID.Step.ARMORED_POPUP_1,
        TutorialStepID.Step.RADIO_POPUP_1, TutorialStepID.Step.MEDIC_POPUP_1,
    ];

    private string? step;
    private double start;

    /// <summary>Told of each hint that has gone.</summary>
    public Action<string>? Noted { get; init; }

    /// <summary>Told of each that stayed too long.</summary>
    public Action<string>? Failed { get; init; }

    /// <summary>Told of each that is seen for the first time.</summary>
    public Action? Began { get; init; }

    public HashSet<string> Seen { get; } = [];

    /// <summary>Call it for each game that starts.</summary>
    public void Listen()
    {
        step = null;
        TutorialStepChanged.AddListener((_, payload) => Change(TutorialStepChanged.StepOf(payload)));
    }

    private void Change(string? next)
    {
        var now = Stage.Current.Clock.RealTime;
        if (step is not null)
        {
            var seconds = now - start;
            Noted?.Invoke(string.Create(CultureInfo.InvariantCulture, $"saw {step} for {seconds:0.0} s"));
            if (seconds > LongestHint && !patient.Contains(step))
            {
                Failed?.Invoke($"The hint {step} stayed for {seconds:0} s");
            }
        }

        (step, start) = (next, now);
        if (next is not null && Seen.Add(next))
        {
            Began?.Invoke();
        }
    }
}
