/*
 * Lets somebody at the terminal look into the running tutorial and steer it. The attribute ties
 * each method to the command that is typed, and the method's parameters are what the command
 * needs. The class keeps no state of its own: the commands read or change the tutorial service,
 * the event dispatcher or the tutorial's canvas, and those that answer do so in the terminal's
 * log.
 */
using Quorvel.Framework.Core;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Console commands for those who write the tutorial.</summary>
public static class TutorialTerminalCommands
{
    [TerminalCommand("tutorial_events")]
    public static void PrintEvents()
    {
        foreach (var (eventId, listeners) in TutorialEventDispatcher.Events)
        {
            Terminal.Logger.Log($"{eventId} | {listeners}");
        }
    }

    /// <summary>
    /// The id goes on just as it was given, with no check here against the events that
    /// tutorial_events prints.
    /// </summary>
    [TerminalCommand("tutorial_send_event")]
    public static void SendEvent(string eventId) => TutorialEventDispatcher.DispatchEvent(eventId);

    [TerminalCommand("is_tutorial_group_completed")]
    public static void IsGroupCompleted(string groupId) => Terminal.Logger.Log($"{groupId}: {AppServices.Tutorial.IsGroupCompleted(groupId)}");

    [TerminalCommand("is_tutorial_step_completed")]
    public static void IsStepCompleted(string stepId) => Terminal.Logger.Log($"{stepId}: {AppServices.Tutorial.IsStepCompleted(stepId)}");

    [TerminalCommand("tutorial_data")]
    public static void PrintTutorialData() => Terminal.Logger.Log(QVJson.Serialize(AppServices.Tutorial.TutorialData));

    /// <summary>
    /// Without a current step this logs an empty line.
    /// </summary>
    [TerminalCommand("current_tutorial")]
    public static void CurrentTutorial() => Terminal.Logger.Log(AppServices.Tutorial.CurrentStepNode?.id ?? "");

    [TerminalCommand("resume_tutorial")]
    public static void ResumeCheckpoint()
    {
        var checkpoint = AppServices.Tutorial.TutorialData.checkpoint;
        // An empty group id is what counts as no checkpoint; the step id is not looked at.
        if (string.IsNullOrEmpty(checkpoint.groupId))
        {
            Terminal.Logger.Log("No checkpoint");
            return;
        }

        // Logged before the call, so the line shows the checkpoint as it was, even if resuming
        // moves it on.
        Terminal.Logger.Log($"Resuming tutorial GroupID: {checkpoint.groupId} StepID: {checkpoint.stepId}");
        AppServices.Tutorial.ResumeLastCheckpoint();
    }

    /// <summary>Everything counts as taught, after a restart too.</summary>
    [TerminalCommand("disable_tutorial")]
    public static void DisableTutorial() => AppServices.Tutorial.IsTutorialDisabled = true;

    [TerminalCommand("enable_tutorial")]
    public static void EnableTutorial() => AppServices.Tutorial.IsTutorialDisabled = false;

    /// <summary>Hides what the tutorial shows; it goes on all the same.</summary>
    [TerminalCommand("disable_tutorial_view")]
    public static void DisableTutorialView() => UIManager.Instance!.TutorialCanvas.Active = false;

    [TerminalCommand("enable_tutorial_view")]
    public static void EnableTutorialView() => UIManager.Instance!.TutorialCanvas.Active = true;
}
