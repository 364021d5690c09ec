using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The frame of popups with good news: a golden ribbon, and beams of light on the dark ground behind.</summary>
public static class RewardWindow
{
    private const float RaysSize = 2600f;

    public static PopupFrame Create(SceneNode screen, float width, string title, Action? close)
    {
        var light = screen.AddRect("Light").Fill();
        var group = light.Add<OpacityGroup>();
        light.Add(new FadeTransition { canvasGroup = group, inDuration = .4f, outDuration = Theme.Time.PopupOut });
        Kit.Rays(light, RaysSize, strength: .45f);
        return Kit.Window(screen, width, title, close, Theme.GoldRibbon);
    }
}
