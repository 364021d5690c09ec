/*
 * Holds the settings and focus hooks that PopupLayer reads through IPopup; it does nothing with
 * them itself. PopupLayer casts the properties it is given to PopupProperties, so a TProperties
 * used there should derive from that.
 */
namespace Quorvel.UI;

/// <summary>A window on the stack of open popups.</summary>
public class Popup<TProperties>(string id) : ScreenController<TProperties>(id), IPopup
    where TProperties : class, IScreenProperties, new()
{
    /// <summary>The panels to show while this is open, if it replaces them.</summary>
    public IReadOnlyList<PopupPanels> panels { get; init; } = [];

    public bool overridePanels { get; set; }

    public bool darkenBackground { get; init; } = true;

    public bool hideOnLostFocus { get; init; }

    public PopupPriority defaultPriority { get; init; } = PopupPriority.Normal;

    public virtual PopupPriority DefaultPriority => defaultPriority;

    public virtual bool OverridePanels
    {
        get => overridePanels;
        set => overridePanels = value;
    }

    public virtual IReadOnlyList<PopupPanels> PopupPanels => panels;

    public virtual bool IsDarkenBackground => darkenBackground;

    public virtual bool IsHideOnLostFocus => hideOnLostFocus;

    /// <summary>
    /// PopupLayer calls it once the popup above has gone, before it makes a popup hidden on lost
    /// focus active again.
    /// </summary>
    public virtual void OnFocus()
    {
    }

    public virtual void OnLostFocus()
    {
    }
}

public class Popup(string id) : Popup<PopupProperties>(id);
