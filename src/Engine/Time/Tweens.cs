using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Time;

/// <summary>Steps all tweens, sequences and delayed calls in the order in which they were made, so a later one wins over the same value.</summary>
public sealed class Tweens(Clock clock)
{
    private readonly List<Tween> running = [];

    /// <summary>Calls the setter with every value on the way. The target is only the key for <see cref="CancelAll"/>.</summary>
    public Tween Value(object? target, float from, float to, float duration, Action<float> setter) =>
        Add(new Tween(target, from, to, duration, setter));

    /// <summary>Runs the action once after some game time; use <see cref="Tween.InRealTime"/> for real time.</summary>
    public Tween Call(float seconds, Action action, object? target = null) =>
        Add(new Tween(target, 0f, 1f, seconds, null)).OnComplete(action);

    /// <summary>Makes each tween when the one before has completed. Cancelling one ends the sequence.</summary>
    public void Sequence(Action? onComplete, params ReadOnlySpan<Func<Tween>> steps) => Next(steps.ToArray(), 0, onComplete);

    public void CancelAll(object target, bool complete = false)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (ReferenceEquals(running[i].Target, target))
            {
                running[i].Cancel(complete);
            }
        }
    }

    /// <summary>Cancels, without completion, whatever moves a node or component at or below the given node.</summary>
    public void CancelBelow(SceneNode root)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var node = running[i].Target as SceneNode ?? (running[i].Target as SceneComponent)?.Node;
            while (node is not null && node != root)
            {
                node = node.Parent;
            }

            if (node is not null)
            {
                running[i].Cancel();
            }
        }
    }

    internal void Step()
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            try
            {
                running[i].Step(clock);
            }
            catch (Exception exception)
            {
                running[i].Cancel();
                EngineLog.Error("A tween failed", exception);
            }
        }

        var kept = 0;
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i].IsRunning)
            {
                running[kept++] = running[i];
            }
        }

        running.RemoveRange(kept, running.Count - kept);
    }

    internal void Clear() => running.Clear();

    private static void Next(Func<Tween>[] steps, int index, Action? onComplete)
    {
        if (index == steps.Length)
        {
            onComplete?.Invoke();
            return;
        }

        steps[index]().OnComplete(() => Next(steps, index + 1, onComplete));
    }

    private Tween Add(Tween tween)
    {
        running.Add(tween);
        return tween;
    }
}
