/*
 * Gives the current stage's real and game clocks as single-precision values, so that callers
 * depend only on the interface.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Framework.Http;

public interface IQVTime
{
    float GetRealtimeSinceStartup();

    /// <summary>Game time.</summary>
    float GetTimeSinceLevelLoad();
}

public sealed class QVTime : IQVTime
{
    public float GetRealtimeSinceStartup() => (float)Stage.Current.Clock.RealTime;

    public float GetTimeSinceLevelLoad() => (float)Stage.Current.Clock.Time;
}
