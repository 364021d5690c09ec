using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The panels around a popup that sells: all that were there, with the purse above the dark ground.</summary>
internal static class PursePanels
{
    public static IReadOnlyList<PopupPanels> Raised()
    {
        var others = UIManager.Instance!.GetActivePanels().Keys.Where(id => id != CurrencyPanel.Id);
        return [new PopupPanels(PanelPriority.Priority, [CurrencyPanel.Id]), new PopupPanels(PanelPriority.Normal, [.. others])];
    }
}
