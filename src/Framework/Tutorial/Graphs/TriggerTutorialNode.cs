/*
 * Nodes that stay entered until something happens. Enter registers Callback with
 * TutorialEventDispatcher, and Exit takes it back. An event that passes Check goes to
 * graph.Success, which exits this node and the others waiting in the graph before it enters those
 * behind the Out port; one that fails leaves the node waiting.
 */
using System.Collections;
using System.Text.Json.Serialization;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;

namespace Quorvel.Tutorial;

/// <summary>Waits for something to happen.</summary>
public abstract class TriggerTutorialNode : TutorialNode
{
    private bool isListening;

    /// <summary>The id of the event that it listens to.</summary>
    [JsonIgnore]
    public abstract string Event { get; }

    public virtual bool Check(IReadOnlyDictionary<string, object>? payload) => true;

    public override void Enter()
    {
        base.Enter();
        graph.Service.Logger.Info($"Adding listener. {this}");
        TutorialEventDispatcher.AddEventListener(Event, Callback);
        isListening = true;
    }

    public override void Exit()
    {
        base.Exit();
        graph.Service.Logger.Info($"Removing listener. {this}");
        TutorialEventDispatcher.RemoveEventListener(Event, Callback);
        isListening = false;
    }

    public void Callback(string? eventId, IReadOnlyDictionary<string, object>? payload)
    {
        // Success exits the node, so a call that still arrives afterwards must not move the graph
        // on a second time.
        if (!isListening)
        {
            return;
        }

        graph.Service.Logger.Info($"Listener triggered. {this}");
        if (Check(payload))
        {
            graph.Success(this, OUT_PORT);
        }
    }

    public override string ToString() => $"[TriggerTutorialNode | {TutorialGraphReader.NameOf(GetType())} | Guid: {Guid} | Graph: {graph}]";
}

/// <summary>Lets some real time pass, counted anew each time.</summary>
public sealed class OnDelayedCallTriggerTutorialNode : TriggerTutorialNode
{
    public float seconds;

    private Routine? wait;

    public override string Event => "OnDelayedCall";

    public override void Enter()
    {
        base.Enter();
        // With zero or fewer seconds no timer starts, and only a dispatched OnDelayedCall event
        // moves the node on.
        if (seconds > 0f)
        {
            wait = SceneAttachment.AttachRoutine(WaitAndCall());
        }
    }

    public override void Exit()
    {
        wait?.Stop();
        wait = null;
        base.Exit();
    }

    private IEnumerator WaitAndCall()
    {
        yield return Wait.RealSeconds(seconds);
        // Calls this node directly, since a dispatched event would reach other waiting delay nodes
        // too, whatever their own seconds.
        Callback(null, null);
    }
}

/// <summary>A button of the step was pressed. Without an id any will do.</summary>
public sealed class OnStepButtonClickedTriggerTutorialNode : TriggerTutorialNode
{
    public string? buttonId;

    public override string Event => StepButton.Event;

    /// <summary>
    /// With buttonId "next" only a payload whose id is "next" passes; a missing payload or id does
    /// not.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) =>
        string.IsNullOrEmpty(buttonId) || payload?.GetValueOrDefault("id") as string == buttonId;
}
