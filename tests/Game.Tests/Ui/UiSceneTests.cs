using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;
using Quorvel.UI;
using SkiaSharp;

namespace Quorvel.Game.Tests.Ui;

public sealed class UiSceneTests : IDisposable
{
    private readonly Stage stage = Stage.Current = new Stage();

    public void Dispose() => stage.Quit();

    [Fact]
    public void AFrameThatShowsNothingNewAllocatesNothing()
    {
        var hud = new RectNode("Hud");
        hud.Add(new UiCanvas(order: -1));
        hud.Parent = stage.Root;
        HudExhibit.Build(hud);
        UiScene.Create(stage).ShowPopup("rate_us");

        using var surface = SKSurface.Create(new SKImageInfo(281, 609));
        stage.Display.Resize(281, 609);
        var renderer = new FrameRenderer();
        Play(120);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(60);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                stage.Step(1 / 60f);
                renderer.Draw(surface.Canvas, stage);
                stage.EndFrame();
            }
        }
    }
}
