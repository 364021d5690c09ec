namespace Quorvel.Engine.Time;

/// <summary>Game time, which the time scale stretches or stops, and real time, which it does not touch. Driven by <see cref="Scene.Stage"/>.</summary>
public sealed class Clock
{
    private float timeScale = 1f;

    /// <summary>Scaled seconds since the start.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start by the clock on the wall: no stall, no pause and no sleep of the machine holds it up.</summary>
    public double RealTime { get; private set; }

    /// <summary>Scaled seconds of this frame.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    public long Frame { get; private set; }

    public float TimeScale
    {
        get => timeScale;
        set => timeScale = float.IsFinite(value) && value >= 0f ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "The time scale is a number from 0 up");
    }

    /// <summary>For a host whose frames do not cover all the time that passes.</summary>
    public void CatchUp(double realTime) => RealTime = Math.Max(RealTime, realTime);

    internal void Advance(float seconds)
    {
        Frame++;
        RealDeltaTime = seconds;
        DeltaTime = seconds * timeScale;
        RealTime += seconds;
        Time += DeltaTime;
    }
}
