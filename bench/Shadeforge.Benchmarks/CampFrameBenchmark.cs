using System.Numerics;
using BenchmarkDotNet.Attributes;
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
/// One frame of the running camp, step and picture, in a window of 562 x 1218. 60 frames a second leave 16.7 ms for each.
/// It needs no display: OpenGL then runs on the processor too.
/// </summary>
[MemoryDiagnoser(displayGenColumns: false)]
[InProcess]
[WarmupCount(3)]
[IterationCount(8)]
public class CampFrameBenchmark
{
    private const float Frame = 1f / 60f;

    private readonly FrameRenderer renderer = new();
    private readonly AtlasKeeper pictures = new();
    private Stage stage = null!;
    private GameWindow window = null!;

    [Params(true, false)]
    public bool UsesOpenGl { get; set; }

    [Params(1f, 2.1f)]
    public float Zoom { get; set; }

    /// <summary>The folder of a game to continue; none for a new one.</summary>
    internal string? SavedGame { get; init; }

    [GlobalSetup]
    public void StartGame()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        PlayerFolder.Current = Directory.CreateTempSubdirectory("shadeforge-").FullName;
        foreach (var file in SavedGame is null ? [] : Directory.GetFiles(SavedGame))
        {
            File.Copy(file, Path.Combine(PlayerFolder.Current, Path.GetFileName(file)));
        }

        stage = Stage.Current = new Stage();
        window = new GameWindow("Benchmark", new Vector2(562f, 1218f), UsesOpenGl);
        window.UpdateSize(stage.Display);

        var game = new ShadeforgeGame();
        game.Register();
        game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        StagePicture.Play(stage, seconds: 5f);
        stage.Camera!.Size = 8.33f * Zoom;
        while (!pictures.IsReady)
        {
            pictures.Update(stage.Display);
            Thread.Sleep(10);
        }
    }

    [GlobalCleanup]
    public void EndGame()
    {
        stage.Quit();
        pictures.Dispose();
        window.Dispose();
        Directory.Delete(PlayerFolder.Current, recursive: true);
    }

    [Benchmark]
    public void StepAndDraw()
    {
        stage.Step(Frame);
        renderer.Draw(window.Begin(stage.Display), stage);
        window.Show();
        stage.EndFrame();
    }
}
