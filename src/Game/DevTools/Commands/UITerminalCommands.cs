/*
 * Passes console commands for popups and panels on to the UIManager by id, and prints which of
 * them are active.
 */
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Console commands that open and close screens.</summary>
public static class UITerminalCommands
{
    /// <summary>
    /// Looked up anew at each use. The commands need a UIManager to exist; without one they end in
    /// a NullReferenceException.
    /// </summary>
    private static UIManager UI => UIManager.Instance!;

    [TerminalCommand("open_popup", "Opens a popup")]
    public static void OpenPopup(string id) => UI.ShowPopup(id);

    [TerminalCommand("close_popup", "Closes a popup")]
    public static void ClosePopup(string id) => UI.HidePopup(id);

    [TerminalCommand("open_panel", "Opens a panel")]
    public static void OpenPanel(string id) => UI.ShowPanel(id);

    [TerminalCommand("close_panel", "Closes a panel")]
    public static void ClosePanel(string id) => UI.HidePanel(id);

    [TerminalCommand("active_popups", "Prints active popups")]
    public static void PrintActivePopups() => Print(UI.GetPopups());

    [TerminalCommand("active_panels", "Prints active panels")]
    public static void PrintActivePanels() => Print(UI.GetActivePanels().Keys);

    /// <summary>
    /// The ids are filtered by IsActive, so a listed screen that is not active is left out. With
    /// none active, an empty text is logged.
    /// </summary>
    private static void Print(IEnumerable<string> ids) => Terminal.Logger.Log(string.Concat(ids.Where(UI.IsActive).Select(static id => id + "\n")));
}
