/*
 * Fills the camp of a running MeasuredGame with 300 objects in the constructor and then measures
 * its frames for one window after another. Measure sets popup, zoom and size on each call, because
 * the series take turns on the same game.
 */
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Benchmarks;

/// <summary>A full camp in which nobody touches anything.</summary>
internal sealed class CampFrames
{
    private const int Objects = 300;
    private const float Zoom = 1.5f;

    private readonly MeasuredGame game;

    public CampFrames(MeasuredGame game)
    {
        this.game = game;
        CrowdedCamp.Fill(game.Stage, Objects);
        var ui = UIManager.Instance!;
        ui.PopupQueue.Clear();
        ui.HideAllPopups();

        // Who has a full camp has learned it all.
        ui.TutorialCanvas.Active = false;
    }

    public void Measure(FrameSeries series, int frames)
    {
        // Both branches are needed: a popup opened for one series would otherwise still be open in
        // the next.
        if (series.HasPopup)
        {
            UIManager.Instance!.ShowPopup(NewDiscoveryPopup.Id, new NewDiscoveryPopupProperties { id = "tree_4" });
        }
        else
        {
            UIManager.Instance!.HideAllPopups();
        }

        Contexts.sharedInstance.game.cameraEntity!.SetZoom(Zoom);
        game.Resize(series.Size);
        game.Measure(series, frames);
    }
}
