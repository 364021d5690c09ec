using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every popup as it opens, and the splash screen.</summary>
public static class ScreenGallery
{
    public static void Register()
    {
        UiGallery.Register();
        Gallery.Add("splash", stage =>
        {
            var splash = Create(stage).SplashScreen;
            splash.SetRequiredSteps(19);
            splash.Show(showBar: true);
            splash.SetProgression(12f, "12 / 19");
        });
        foreach (var id in Screens.PopupIds)
        {
            Gallery.Add("popup/" + id, stage => Create(stage).ShowPopup(id), afterSeconds: .5f);
        }
    }

    private static UIManager Create(Stage stage)
    {
        var ground = new RectNode("Ground") { Parent = stage.Root };
        ground.Add(new UiCanvas(order: -1));
        ground.AddRect("Colour").Fill().Add(new Fill(Engine.Color.FromHex("#2f7278")));
        return UiScene.Create(stage);
    }
}
