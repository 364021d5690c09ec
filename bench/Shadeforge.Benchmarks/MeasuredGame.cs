using System.Diagnostics;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;
using SDL;

namespace Quorvel.Benchmarks;

/// <summary>
/// The game in the window that a player would get on this machine. Each frame is a step of the game and its picture, as the
/// program shows it but without a rest between them.
/// </summary>
internal sealed class MeasuredGame : IDisposable
{
    private const int FirstFrames = 90;
    private const float Step = 1f / 60f;

    private readonly FrameRenderer renderer = new();
    private readonly AtlasKeeper pictures = new();
    private readonly GameWindow window;
    private readonly string folder = Directory.CreateTempSubdirectory("shadeforge-").FullName;

    public MeasuredGame()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        PlayerFolder.Current = folder;
        window = new GameWindow("Benchmark");
        window.UpdateSize(Stage.Display);
        var game = new ShadeforgeGame();
        game.Register();
        game.Start(new GameHost { Stage = Stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
    }

    public Stage Stage { get; } = Stage.Current = new Stage();

    public string Drawing => window.Graphics.Name;

    /// <summary>A player's window has the pictures at its own size before the first second is over.</summary>
    public void Resize(Vector2 size)
    {
        window.Resize(size);
        window.UpdateSize(Stage.Display);
        do
        {
            pictures.Update(Stage.Display, Stage.Camera);
            Thread.Sleep(10);
        }
        while (!pictures.IsReady);

        for (var i = 0; i < FirstFrames; i++)
        {
            ShowNext();
        }
    }

    /// <param name="series">Where the figures go.</param>
    /// <param name="frames">So many.</param>
    /// <param name="play">What the player does before each; it does not count.</param>
    public void Measure(FrameSeries series, int frames, Action? play = null)
    {
        for (var i = 0; i < frames; i++)
        {
            play?.Invoke();
            var processor = Process.GetCurrentProcess().TotalProcessorTime;
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            ShowNext();
            series.Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            series.Bytes.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
            series.ProcessorMilliseconds.Add((Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds);
        }
    }

    public void Dispose()
    {
        Stage.Quit();
        pictures.Dispose();
        window.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void ShowNext()
    {
        Stage.Step(Step);
        pictures.Update(Stage.Display, Stage.Camera);
        renderer.Draw(window.Begin(Stage.Display), Stage);
        window.Show();
        Stage.EndFrame();
    }
}

/// <summary>What was measured of one window, over all rounds.</summary>
internal sealed record FrameSeries(string Name, Vector2 Size, bool HasPopup = false)
{
    public List<double> Milliseconds { get; } = [];

    public List<double> Bytes { get; } = [];

    public List<double> ProcessorMilliseconds { get; } = [];
}
