using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;
using SkiaSharp;

namespace Quorvel.Game.Tests.Ui;

public sealed class UiSceneTests
{
    [Fact]
    public void AFrameThatShowsNothingNewAllocatesNothing()
    {
        using var game = new PopupGame();
        game.Open(RateUsPopup.Open);

        using var surface = SKSurface.Create(new SKImageInfo(281, 609));
        Stage.Current.Display.Resize(281, 609);
        var renderer = new FrameRenderer();
        Play(120);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(60);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                game.Camp.Frame();
                renderer.Draw(surface.Canvas, Stage.Current);
                Stage.Current.EndFrame();
            }
        }
    }
}
