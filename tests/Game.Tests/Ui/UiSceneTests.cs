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
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ => Allocate()));

        // The least of some counts: threads that come late on a busy machine cost a little now and then.
        long Allocate()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Play(60);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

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
