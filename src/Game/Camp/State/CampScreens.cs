/*
 * Hands one fixed table of panels and priorities to the UI manager, and later clears popups and
 * hides the same panels; without a UI manager both calls do nothing.
 */
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows and hides the interface of the camp. A game without interface has none.</summary>
internal static class CampScreens
{
    private static readonly Dictionary<string, PanelPriority> panels = new()
    {
        [CampPanel.Id] = PanelPriority.Normal,
        [CurrencyPanel.Id] = PanelPriority.Normal,
        [DailyQuestsPanel.Id] = PanelPriority.Normal,
        [DailyLevelGoalsPanel.Id] = PanelPriority.Normal,
        [SelectedObjectPanel.Id] = PanelPriority.Normal,
    };

    public static void Show() => UIManager.Instance?.SetPanels(panels);

    public static void Hide()
    {
        if (UIManager.Instance is not { } ui)
        {
            return;
        }

        ui.ClearPanelHistory();
        ui.PopupQueue.Clear();
        ui.HideAllPopups();
        // Taken from the table, so a panel added there is hidden too.
        ui.HidePanels([.. panels.Keys]);
    }
}
