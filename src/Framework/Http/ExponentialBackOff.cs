namespace Quorvel.Framework.Http;

/// <summary>The waits, in milliseconds, between tries that keep failing. Each series is a new instance.</summary>
public sealed class ExponentialBackOff(
    int initialInterval = ExponentialBackOff.DefaultInitialInterval,
    int maxInterval = ExponentialBackOff.DefaultMaxInterval,
    float multiplier = ExponentialBackOff.DefaultMultiplier)
{
    public const int DefaultInitialInterval = 500;
    public const int DefaultMaxInterval = 3_600_000;
    public const float DefaultMultiplier = 4f;

    private int currentInterval = initialInterval;

    public int Next()
    {
        var interval = currentInterval;
        currentInterval = (int)Math.Min(MathF.Floor(multiplier * interval), maxInterval);
        return interval;
    }
}
