using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Lamps that go round while the player has to wait. Whoever opened it closes it.</summary>
public sealed class LoadingPopup() : GamePopup(Id)
{
    public const string Id = "loading_popup";

    /// <summary>Over the shop and its purse too: nobody buys twice while a purchase is under way.</summary>
    public override PopupPriority DefaultPriority => PopupPriority.Priority;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public static void Dismiss() => UIManager.Instance?.HidePopup(Id);

    protected override void Build() => Kit.AddPopupTransitions(Kit.LoadingLamps(Node));
}
