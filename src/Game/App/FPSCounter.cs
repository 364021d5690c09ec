using System.Globalization;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Tells twice a second how many frames a second the game runs at.</summary>
public sealed class FPSCounter : SceneComponent, IStepped
{
    private const double Frequency = 0.5;

    private float? average;
    private float accum;
    private int frames;
    private double nextUpdate;

    /// <summary>With one decimal; empty until the first half second is over.</summary>
    public string FramePerSecond => average?.ToString("F1", CultureInfo.InvariantCulture) ?? "";

    public void Step()
    {
        var clock = Stage.Clock;
        if (clock.RealDeltaTime > 0)
        {
            accum += 1f / clock.RealDeltaTime;
            frames++;
        }

        if (clock.Time >= nextUpdate && frames > 0)
        {
            average = accum / frames;
            (accum, frames) = (0f, 0);
            nextUpdate = clock.Time + Frequency;
        }
    }
}

public static class FPSUtil
{
    private static FPSCounter? counter;

    public static void CreateFPSCounter() => counter = Stage.Current.Add("_kelm_fps_counter").Add<FPSCounter>();

    /// <summary>Empty when there is no counter.</summary>
    public static string GetFramesPerSecond() => counter is { IsDestroyed: false } ? counter.FramePerSecond : "";
}
