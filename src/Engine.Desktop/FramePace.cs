using System.Diagnostics;

namespace Quorvel.Engine.Desktop;

/// <summary>Turns real time into equal steps of 1/60 s.</summary>
internal sealed class FramePace
{
    public const float Step = 1f / 60f;

    private const int MostSteps = 4;
    private static readonly long StepTicks = Stopwatch.Frequency / 60;

    // A screen that shows 60 pictures a second is never quite regular. A step may come this much early, or every
    // small delay would turn into one picture without a step and one with two.
    private static readonly long Slack = Stopwatch.Frequency / 500;

    private long due = Stopwatch.GetTimestamp();

    /// <summary>The steps to take now. What a long stall has left over is dropped.</summary>
    public int TakeSteps()
    {
        var late = Stopwatch.GetTimestamp() + Slack - due;
        if (late < 0)
        {
            return 0;
        }

        var steps = 1 + (late / StepTicks);
        if (steps > MostSteps)
        {
            Restart();
            return MostSteps;
        }

        due += steps * StepTicks;
        return (int)steps;
    }

    public void Restart() => due = Stopwatch.GetTimestamp() + StepTicks;

    /// <summary>Until the next step, in nanoseconds.</summary>
    public ulong Wait => (ulong)Math.Max(0L, (due - Stopwatch.GetTimestamp()) * 1_000_000_000L / Stopwatch.Frequency);
}
