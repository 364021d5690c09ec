using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Keeps a card in the middle above the camp's buttons, or between them where the window is wide enough.</summary>
internal sealed class CardPlace : SceneComponent
{
    private const float AboveButtons = 344f;
    private const float BetweenButtons = 64f;

    /// <summary>What the tabs take of the lower edge.</summary>
    private const float Tabs = 680f;

    protected override void OnEnable()
    {
        Stage.Display.Changed += Arrange;
        Arrange();
    }

    protected override void OnDisable() => Stage.Display.Changed -= Arrange;

    private void Arrange()
    {
        var card = this.Place();
        var room = (Stage.Display.Width / Stage.Display.Scale) - (2f * Tabs);
        card.AnchoredPosition = new Vector2(0f, room > card.Width ? BetweenButtons : AboveButtons);
    }
}
