using System.Diagnostics;
using System.Globalization;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Tells twice a second how many pictures a second the player sees.</summary>
public sealed class FPSCounter : SceneComponent, IStepped
{
    private const double Frequency = 0.5;

    private long start = Stopwatch.GetTimestamp();
    private long pictures;
    private double? average;

    /// <summary>With one decimal; empty until the first half second is over, and where nobody looks.</summary>
    public string FramePerSecond => average?.ToString("F1", CultureInfo.InvariantCulture) ?? "";

    public void Step()
    {
        var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        var shown = Stage.Display.Pictures - pictures;
        if (seconds < Frequency || shown == 0)
        {
            return;
        }

        average = shown / seconds;
        start = Stopwatch.GetTimestamp();
        pictures += shown;
    }
}

public static class FPSUtil
{
    private static FPSCounter? counter;

    public static void CreateFPSCounter() => counter = Stage.Current.Add("_kelm_fps_counter").Add<FPSCounter>();

    /// <summary>Empty when there is no counter.</summary>
    public static string GetFramesPerSecond() => counter is { IsDestroyed: false } ? counter.FramePerSecond : "";
}
