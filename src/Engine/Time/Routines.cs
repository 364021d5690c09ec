using System.Collections;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Time;

/// <summary>Steps iterators once a frame, in the order in which they were started.</summary>
public sealed class Routines(Clock clock)
{
    private readonly List<Routine> running = [];

    /// <summary>
    /// Runs the first step at once. With an owner, the routine stops for good when the owner or one of its
    /// ancestors is deactivated; on an inactive owner nothing runs and an ended routine comes back.
    /// </summary>
    public Routine Start(IEnumerator steps, SceneNode? owner = null)
    {
        var routine = new Routine(steps, clock);
        if (owner is { ActiveInHierarchy: false })
        {
            routine.Stop();
            return routine;
        }

        owner?.Own(routine);
        routine.Step();
        if (routine.IsRunning)
        {
            running.Add(routine);
        }

        return routine;
    }

    internal void Step()
    {
        // Routines started in this frame have had their first step and wait for the next one.
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (!running[i].WaitsForEndOfFrame && running[i].SteppedIn != clock.Frame)
            {
                running[i].Step();
            }
        }

        RemoveEnded();
    }

    internal void EndFrame()
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].WaitsForEndOfFrame)
            {
                running[i].Step();
            }
        }

        RemoveEnded();
    }

    internal void StopAll()
    {
        foreach (var routine in running.ToArray())
        {
            routine.Stop();
        }

        running.Clear();
    }

    private void RemoveEnded()
    {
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
}
