/*
 * Runs an iterator, and those it yields in turn, as a stack of which only the top one is advanced.
 * Each Step first checks whether the wait or routine yielded last is over, and only then moves on
 * until something new is yielded. Stopping, failing and reaching the end all turn IsRunning to
 * false, after which CleanUp disposes whatever is left on the stack.
 */
using System.Collections;

namespace Quorvel.Engine.Time;

/// <summary>A running iterator, stepped once a frame. Stopping it, or an error in it, runs its clean-up blocks.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> nested = new();
    private readonly Clock clock;
    private object? waitingFor;
    private bool isStepping;

    internal Routine(IEnumerator steps, Clock clock)
    {
        this.clock = clock;
        nested.Push(steps);
        IsRunning = true;
    }

    public bool IsRunning { get; private set; }

    /// <summary>The last frame that advanced it.</summary>
    internal long SteppedIn { get; private set; }

    internal bool WaitsForEndOfFrame => ReferenceEquals(waitingFor, Wait.EndOfFrame);

    /// <summary>Never stepped again. May be called from within the routine itself.</summary>
    public void Stop()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        // A stop from inside a step leaves the clean-up to Step, because an iterator cannot be
        // properly disposed while its own code is still running.
        if (!isStepping)
        {
            CleanUp();
        }
    }

    internal void Step()
    {
        if (!IsRunning || isStepping)
        {
            return;
        }

        SteppedIn = clock.Frame;
        isStepping = true;
        try
        {
            if (!IsStillWaiting())
            {
                Advance();
            }
        }
        catch (Exception exception)
        {
            IsRunning = false;
            EngineLog.Error("A routine failed", exception);
        }

        isStepping = false;
        if (!IsRunning)
        {
            CleanUp();
        }
    }

    private bool IsStillWaiting() => waitingFor switch
    {
        Wait wait => !wait.IsOver(clock),
        Routine other => other.IsRunning,
        _ => false,
    };

    private void Advance()
    {
        waitingFor = null;
        while (IsRunning)
        {
            // When an inner iterator ends, the outer one resumes within the same step, so nesting
            // costs no extra frame.
            if (!nested.Peek().MoveNext())
            {
                (nested.Pop() as IDisposable)?.Dispose();
                if (nested.Count == 0)
                {
                    IsRunning = false;
                    return;
                }

                continue;
            }

            switch (nested.Peek().Current)
            {
                case IEnumerator inner:
                    nested.Push(inner);
                    continue;
                case Wait wait:
                    // Begin fixes the end of a timed wait now: two seconds yielded at game time 10
                    // are over at 12.
                    wait.Begin(clock);
                    waitingFor = wait;
                    return;
                case Routine other:
                    waitingFor = other;
                    return;
                case null:
                    return;
                case var unknown:
                    throw new InvalidOperationException($"A routine cannot wait for a {unknown.GetType().Name}");
            }
        }
    }

    private void CleanUp()
    {
        // Inner iterators go first, and an error in one is logged so that the outer ones are still
        // disposed.
        while (nested.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                EngineLog.Error("A routine failed while it cleaned up", exception);
            }
        }
    }
}
