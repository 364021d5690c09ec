using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class UiSceneTests
{
    [Fact]
    public void AFrameThatShowsNothingNewAllocatesNothing()
    {
        using var game = new PopupGame();
        game.Open(RateUsPopup.Open);

        using var window = new DrawnWindow(281, 609);
        Play(120);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(60);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                game.Camp.Frame();
                window.Draw();
                Stage.Current.EndFrame();
            }
        }
    }
}
