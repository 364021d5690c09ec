using Quorvel.Engine.Scene;

namespace Quorvel.UI;

public enum PanelPriority
{
    /// <summary>No choice made here.</summary>
    None = 0,
    Normal = 1,
    Priority = 2,
}

public enum PopupPriority
{
    /// <summary>No choice made here.</summary>
    None = 0,
    Normal = 1,
    Priority = 2,
}

/// <summary>What a caller hands to a screen when it opens it. Screens keep it and never change it.</summary>
public interface IScreenProperties;

public class PanelProperties : IScreenProperties
{
    public PanelPriority priority;
}

/// <summary>Popups that take arguments derive their own.</summary>
public class PopupProperties : IScreenProperties
{
    public PopupPriority priority;
}

/// <summary>The panels that a popup shows at one priority while it is open.</summary>
public sealed record PopupPanels(PanelPriority priority, IReadOnlyList<string> panels);

public interface IScreen
{
    string ID { get; }

    SceneNode SceneObject { get; }

    void Init();

    void Show(IScreenProperties? properties);

    void Hide(Action? onHided);

    /// <summary>Gets the id of a screen that wants to be closed.</summary>
    Action<string>? OnCloseRequest { get; set; }

    Type GetPropertiesType();
}

public interface IPanel
{
    PanelPriority DefaultPriority { get; }
}

public interface IPopup
{
    PopupPriority DefaultPriority { get; }

    /// <summary>Replaces the visible panels by <see cref="PopupPanels"/> while it is open.</summary>
    bool OverridePanels { get; set; }

    IReadOnlyList<PopupPanels> PopupPanels { get; }

    bool IsDarkenBackground { get; }

    bool IsHideOnLostFocus { get; }

    void OnFocus();

    void OnLostFocus();
}

/// <summary>Keeps, places and shows the screens of one kind.</summary>
public interface ILayer
{
    void Init();

    void RegisterScreen(IScreen screen);

    void ShowById(string id, IScreenProperties? properties);

    void HideById(string id);

    bool IsRegistered(string id);
}

/// <summary>Any component inside a screen that wants to hear of the screen's life.</summary>
public interface IWidget
{
    void OnPropertiesSet(IScreen screen);

    void OnAppear(IScreen screen);

    void OnDisappear(IScreen screen);
}
