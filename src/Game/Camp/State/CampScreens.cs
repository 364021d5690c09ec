using Quorvel.UI;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Shows and hides the interface of the camp. A game without interface has none.</summary>
internal static class CampScreens
{
    private static readonly string[] panels = ["camp_panel", "currency_panel", "daily_quest_panel", "daily_level_goals", "selected_object_panel"];

    public static void Show()
    {
        if (UIManager.Instance is { } ui)
            ui.SetPanels(Known(ui).ToDictionary(id => id, _ => PanelPriority.Normal));
    }

    public static void Hide()
    {
        if (UIManager.Instance is not { } ui)
            return;
        ui.ClearPanelHistory();
        ui.PopupQueue.Clear();
        ui.HideAllPopups();
        ui.HidePanels([.. Known(ui)]);
    }

    private static IEnumerable<string> Known(UIManager ui) => panels.Where(ui.PanelLayer.IsRegistered);
}
