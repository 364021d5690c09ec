using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Lamps that go round while the player has to wait. Whoever opened it closes it.</summary>
public sealed class LoadingPopup(string id) : Popup(id)
{
    protected override void Build() => Kit.AddPopupTransitions(Kit.LoadingLamps(Node));
}
