using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The panels around a popup that sells: all that were there, with the purse above the dark ground.</summary>
internal static class PursePanels
{
    private const string Purse = "currency_panel";

    public static IReadOnlyList<PopupPanels> Raised()
    {
        var others = UIManager.Instance!.GetActivePanels().Keys.Where(id => id != Purse);
        return [new PopupPanels(PanelPriority.Priority, [Purse]), new PopupPanels(PanelPriority.Normal, [.. others])];
    }
}
