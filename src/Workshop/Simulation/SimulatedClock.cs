namespace Quorvel.Shadeforge;

/// <summary>Goes on with the frames that are played, and leaps over the time between two visits.</summary>
internal sealed class SimulatedClock(DateTimeOffset start) : TimeProvider
{
    private DateTimeOffset now = start;

    public override DateTimeOffset GetUtcNow() => now;

    public void Advance(double seconds) => now = now.AddSeconds(seconds);
}
