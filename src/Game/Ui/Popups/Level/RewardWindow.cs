using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The frame of popups with good news: a golden ribbon, and beams of light on the dark ground behind.</summary>
public static class RewardWindow
{
    private const float RaysSize = 2600f;

    /// <summary>Until the light has come nothing can be pressed: a hand in full swing closes no news that it has not seen.</summary>
    private const float TimeOfLight = .3f;

    public static PopupFrame Create(SceneNode screen, float width, string title, Action? close)
    {
        var light = screen.AddRect("Light").Fill();
        light.Add(new HitArea());
        var group = light.Add<OpacityGroup>();
        light.Add(new FadeTransition { canvasGroup = group, inDuration = TimeOfLight, outDuration = Theme.Time.PopupOut });
        Kit.Rays(light, RaysSize, strength: .45f);
        return Kit.Window(screen, width, title, close, Theme.GoldRibbon);
    }

    /// <summary>News have one way on: any tap on their screen presses it, and so does Enter.</summary>
    public static void SetWayOn(SceneNode screen, GenericButton button)
    {
        button.Node.Add<EnterKey>();
        screen.Add(new AnyTap((RectNode)button.Node));
    }

    private sealed class AnyTap(RectNode button) : SceneComponent, IClickHandler
    {
        public void OnPointerClick(PointerEvent pointer) => UiRoot.Of(Stage).Input.Tap(button);
    }
}
