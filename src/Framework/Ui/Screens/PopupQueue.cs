using System.Collections;
using Quorvel.Engine.Time;
using Quorvel.Tutorial;

namespace Quorvel.UI;

/// <summary>A popup that waits for its turn.</summary>
public sealed record PopupQueueEntry(string id, PopupProperties? properties = null)
{
    /// <summary>
    /// Seconds for which the player shall see what happened before the popup covers it. One with a delay is news: it also
    /// waits until the player has let go.
    /// </summary>
    public float Delay { get; init; }
}

/// <summary>Opens popups one at a time, and none while a step of the tutorial is on screen or the interface is hidden.</summary>
public sealed class PopupQueue
{
    /// <summary>For so many seconds no finger was down.</summary>
    private const float Quiet = .6f;

    private readonly PopupLayer popupLayer;
    private readonly Queue<PopupQueueEntry> queue = new();
    private PopupQueueEntry? currentEntry;
    private Routine? pause;
    private bool hasTutorialStep;

    public PopupQueue(PopupLayer popupLayer)
    {
        this.popupLayer = popupLayer;
        popupLayer.OnPopupClosed += OnPopupClosed;
        TutorialStepChanged.AddListener(OnTutorialStepChanged);
    }

    public void Add(PopupQueueEntry entry)
    {
        queue.Enqueue(entry);
        PauseForNews();
        DequeueNext();
    }

    public void DequeueNext()
    {
        if (currentEntry is not null || hasTutorialStep || !popupLayer.IsLive || pause is { IsRunning: true } || !queue.TryPeek(out var entry))
        {
            return;
        }

        // It would take the place of what is being read there. And while that goes, its end would let the next one take its own.
        if (popupLayer.IsOpen(entry.id) || popupLayer.IsActive(entry.id))
        {
            return;
        }

        if (entry.Delay > 0f && popupLayer.Stage.Pointers.Fingers.Count > 0)
        {
            PauseForNews();
            return;
        }

        currentEntry = queue.Dequeue();
        popupLayer.ShowById(entry.id, entry.properties);
    }

    public bool IsEmpty() => queue.Count == 0 && currentEntry is null;

    /// <summary>A queued popup that is open stays open.</summary>
    public void Clear()
    {
        queue.Clear();
        currentEntry = null;
        pause?.Stop();
    }

    /// <summary>The bus outlives the interface.</summary>
    internal void Release()
    {
        pause?.Stop();
        popupLayer.OnPopupClosed -= OnPopupClosed;
        TutorialStepChanged.RemoveListener(OnTutorialStepChanged);
    }

    private void PauseForNews()
    {
        if (pause is not { IsRunning: true } && queue.TryPeek(out var next) && next.Delay > 0f)
        {
            pause = popupLayer.Stage.Routines.Start(PauseFor(next.Delay));
        }
    }

    private IEnumerator PauseFor(float seconds)
    {
        // Nothing opens under a finger that drags, or between two moves of a player in full swing.
        var (time, quiet) = (0f, 0f);
        while (time < seconds || quiet < MathF.Min(seconds, Quiet))
        {
            yield return null;
            time += popupLayer.Stage.Clock.RealDeltaTime;
            quiet = popupLayer.Stage.Pointers.Fingers.Count > 0 ? 0f : quiet + popupLayer.Stage.Clock.RealDeltaTime;
        }

        pause = null;
        DequeueNext();
    }

    /// <summary>Any popup that closes makes room for the next, unless that one is open itself.</summary>
    private void OnPopupClosed(string id)
    {
        currentEntry = null;
        DequeueNext();
    }

    /// <summary>What the last step asked for may have happened just now, and is to be seen too.</summary>
    private void OnTutorialStepChanged(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        hasTutorialStep = !string.IsNullOrEmpty(TutorialStepChanged.StepOf(payload));
        if (!hasTutorialStep)
        {
            PauseForNews();
        }

        DequeueNext();
    }
}
