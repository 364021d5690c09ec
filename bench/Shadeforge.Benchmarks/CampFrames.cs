using System.Diagnostics;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Shadeforge;
using Quorvel.UI;
using SDL;

namespace Quorvel.Benchmarks;

/// <summary>
/// A full camp in the window that a player would get on this machine. Each frame is a step of the game and its picture,
/// as the program shows it but without a rest between them.
/// </summary>
internal sealed class CampFrames : IDisposable
{
    private const int Objects = 300;
    private const int FirstFrames = 90;
    private const float Zoom = 1.5f;
    private const float Step = 1f / 60f;

    private readonly FrameRenderer renderer = new();
    private readonly AtlasKeeper pictures = new();
    private readonly Stage stage = Stage.Current = new Stage();
    private readonly GameWindow window;
    private readonly string folder = Directory.CreateTempSubdirectory("shadeforge-").FullName;

    public CampFrames()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        PlayerFolder.Current = folder;
        window = new GameWindow("Benchmark");
        window.UpdateSize(stage.Display);
        var game = new ShadeforgeGame();
        game.Register();
        game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        CrowdedCamp.Fill(stage, Objects);
        var ui = UIManager.Instance!;
        ui.PopupQueue.Clear();
        ui.HideAllPopups();

        // Who has a full camp has learned it all.
        ui.TutorialCanvas.Active = false;
    }

    public string Drawing => window.Drawing;

    public void Measure(FrameSeries series, int frames)
    {
        Prepare(series);
        var processor = Process.GetCurrentProcess().TotalProcessorTime;
        for (var i = 0; i < frames; i++)
        {
            var (bytes, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            ShowNext();
            series.Milliseconds.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            series.Bytes.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        }

        series.ProcessorMilliseconds.Add((Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / frames);
    }

    public void Dispose()
    {
        stage.Quit();
        pictures.Dispose();
        window.Dispose();
        Directory.Delete(folder, recursive: true);
        
    }

    /// <summary>A player's window has the pictures at its own size before the first second is over.</summary>
    private void Prepare(FrameSeries series)
    {
        window.Resize(series.Size);
        window.UpdateSize(stage.Display);
        if (series.HasPopup)
        {
            UIManager.Instance!.ShowPopup(NewDiscoveryPopup.Id, new NewDiscoveryPopupProperties { id = "tree_4" });
        }
        else
        {
            UIManager.Instance!.HideAllPopups();
        }

        Contexts.sharedInstance.game.cameraEntity!.SetZoom(Zoom);
        do
        {
            pictures.Update(stage.Display);
            Thread.Sleep(10);
        }
        while (!pictures.IsReady);

        for (var i = 0; i < FirstFrames; i++)
        {
            ShowNext();
        }
    }

    private void ShowNext()
    {
        stage.Step(Step);
        pictures.Update(stage.Display);
        renderer.Draw(window.Begin(stage.Display), stage);
        window.Show();
        stage.EndFrame();
    }
}

/// <summary>What was measured of one window, over all rounds.</summary>
internal sealed record FrameSeries(string Name, Vector2 Size, bool HasPopup = false)
{
    public List<double> Milliseconds { get; } = [];

    public List<double> Bytes { get; } = [];

    public List<double> ProcessorMilliseconds { get; } = [];
}
