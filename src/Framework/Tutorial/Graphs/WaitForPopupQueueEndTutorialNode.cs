using Quorvel.UI;

namespace Quorvel.Tutorial;

/// <summary>Goes on when no popup is open that had to wait for its turn, and none waits.</summary>
public sealed class WaitForPopupQueueEndTutorialNode : TutorialNode
{
    /// <summary>Takes the screen for this group meanwhile, and shows nothing on it.</summary>
    public bool clearStep;

    private bool listening;

    public override void Enter()
    {
        base.Enter();
        if (clearStep)
        {
            graph.Service.SetCurrentStep(graph, null, this);
        }

        if (UIManager.Instance is not { PopupQueue: { } queue } manager || queue.IsEmpty())
        {
            graph.Service.Logger.Info($"{this} Popup queue is already empty.");
            graph.Success(this, OUT_PORT);
            return;
        }

        graph.Service.Logger.Info($"{this} Add listener to popup queue");
        listening = true;
        manager.OnPopupClosed += OnPopupClosed;
    }

    public override void Exit()
    {
        base.Exit();
        if (!listening)
        {
            return;
        }

        graph.Service.Logger.Info($"{this} Remove listener from popup queue");
        listening = false;
        if (UIManager.Instance is { } manager)
        {
            manager.OnPopupClosed -= OnPopupClosed;
        }
    }

    public override string ToString() => $"[WaitForPopupQueueEndTutorialNode | Guid: {Guid} | Graph: {graph}]";

    /// <summary>May come once more after this node was left, by a listener that was called before.</summary>
    private void OnPopupClosed(string id)
    {
        if (listening && UIManager.Instance?.PopupQueue.IsEmpty() == true)
        {
            graph.Service.Logger.Info($"{this} Popup queue empty.");
            graph.Success(this, OUT_PORT);
        }
    }
}
