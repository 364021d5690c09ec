namespace Quorvel.Engine.Time;

/// <summary>What a routine may yield besides null (the next frame), another iterator and a running <see cref="Routine"/>.</summary>
public abstract class Wait
{
    /// <summary>Resumes after everything was drawn.</summary>
    public static readonly Wait EndOfFrame = new EndOfFrameWait();

    /// <summary>Scaled game time. Zero resumes on the next frame, also while the time stands still.</summary>
    public static Wait Seconds(float seconds) => new TimeWait(seconds, real: false);

    public static Wait RealSeconds(float seconds) => new TimeWait(seconds, real: true);

    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    internal virtual void Begin(Clock clock)
    {
    }

    protected internal abstract bool IsOver(Clock clock);

    private sealed class EndOfFrameWait : Wait
    {
        protected internal override bool IsOver(Clock clock) => true;
    }

    private sealed class TimeWait(float seconds, bool real) : Wait
    {
        private double end;

        // Half a frame step of tolerance would shorten waits; a tiny one only absorbs the rounding of added frame times.
        private const double Rounding = 1e-6;

        internal override void Begin(Clock clock) => end = Now(clock) + seconds;

        protected internal override bool IsOver(Clock clock) => Now(clock) + Rounding >= end;

        private double Now(Clock clock) => real ? clock.RealTime : clock.Time;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        protected internal override bool IsOver(Clock clock) => condition();
    }
}
