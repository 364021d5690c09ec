using System.Numerics;
using BenchmarkDotNet.Attributes;
using Quorvel.Engine.Desktop;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;
using SDL;

namespace Quorvel.Benchmarks;

/// <summary>
/// One frame of the camp full of objects in a 562 x 1218 window. 60 frames a second leave 16.7 ms for each.
/// It needs no display: OpenGL then runs on the processor too.
/// </summary>
[MemoryDiagnoser(displayGenColumns: false)]
[InProcess]
[WarmupCount(3)]
[IterationCount(8)]
public class CampDrawingBenchmark
{
    private readonly Stage stage = new();
    private readonly FrameRenderer renderer = new();
    private readonly AtlasKeeper pictures = new();
    private GameWindow window = null!;

    [Params(true, false)]
    public bool UsesOpenGl { get; set; }

    [Params(1f, 2.1f)]
    public float Zoom { get; set; }

    [GlobalSetup]
    public void OpenWindow()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        window = new GameWindow("Benchmark", new Vector2(562f, 1218f), UsesOpenGl);
        window.UpdateSize(stage.Display);
        new CampDemo().Build(stage).Size *= Zoom;
        stage.Step(1f / 60f);
        while (!pictures.IsReady)
        {
            pictures.Update(stage.Display);
            Thread.Sleep(10);
        }
    }

    [GlobalCleanup]
    public void CloseWindow()
    {
        pictures.Dispose();
        window.Dispose();
    }

    [Benchmark]
    public void DrawFrame()
    {
        stage.Camera!.Position += new Vector2(.001f, 0f);
        renderer.Draw(window.Begin(stage.Display), stage);
        window.Show();
    }
}
