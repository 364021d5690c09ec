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

        // The least of some counts: a countdown writes its text once a second, and threads that come late cost a little too.
        long Allocate()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Play(30);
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
