using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>The container of the popups of one priority.</summary>
public readonly record struct PopupLayers(PopupPriority priority, SceneNode layer);

/// <summary>
/// Keeps the popups and the stack of those that are open. Showing and hiding run handlers that may open and close
/// further popups at once: the order of the steps is what keeps stack, panels and focus in line.
/// </summary>
public sealed class PopupLayer(SceneNode background, params PopupLayers[] layers) : SceneComponent, ILayer
{
    private readonly Dictionary<string, IScreen> popups = [];
    private readonly List<(IScreen Popup, PopupPriority Priority)> queue = [];
    private readonly Dictionary<PopupPriority, SceneNode> layersDict = [];
    private readonly Dictionary<string, IReadOnlyDictionary<string, PanelPriority>> panelHistory = [];

    /// <summary>After every opening, also of an open popup.</summary>
    public event Action<string>? OnPopupOpened;

    /// <summary>When a closed popup has gone.</summary>
    public event Action<string>? OnPopupClosed;

    public bool IsAnyOpen => queue.Count > 0;

    public IReadOnlyList<PopupLayers> Layers => layers;

    public void Init()
    {
        foreach (var (priority, layer) in layers)
        {
            layersDict.Add(priority, layer);
        }
    }

    public void RegisterScreen(IScreen screen)
    {
        popups.Add(screen.ID, screen);
        screen.Init();
    }

    public void ShowById(string id, IScreenProperties? properties)
    {
        var screen = popups[id];
        var popup = (IPopup)screen;
        if (queue.Count > 0 && queue[^1].Popup != screen)
        {
            var top = (IPopup)queue[^1].Popup;
            var topObject = queue[^1].Popup.SceneObject;
            top.OnLostFocus();
            if (top.IsHideOnLostFocus)
            {
                topObject.Active = false;
            }
        }

        var popupProperties = (PopupProperties?)properties;
        var priority = GetPanelPriorityLayer(popup, popupProperties);
        screen.SceneObject.SetParent(layersDict[priority], keepWorldPlacement: true);
        screen.SceneObject.SiblingIndex = int.MaxValue;
        screen.Show(popupProperties);

        var index = QueueIndex(screen);
        IReadOnlyDictionary<string, PanelPriority>? saved = null;
        if (index >= 0 && popup.OverridePanels)
        {
            saved = PassOnPanels(id, index);
        }

        if (popup.OverridePanels)
        {
            panelHistory[id] = saved ?? UIManager.Instance!.GetActivePanels();
            UIManager.Instance!.SetPanels(PanelsOf(popup));
        }

        if (index >= 0)
        {
            QueueRemove(screen);
        }

        queue.Add((screen, priority));
        UpdateDarkBackground();
        OnPopupOpened?.Invoke(id);
    }

    public void HideById(string id)
    {
        var screen = popups[id];
        var index = QueueIndex(screen);
        if (index < 0)
        {
            return;
        }

        queue.RemoveAt(index);
        var wasTop = index == queue.Count;
        screen.Hide(() => OnHidden(id, index, wasTop));
    }

    public void HideAll()
    {
        for (var i = queue.Count - 1; i >= 0; i--)
        {
            // Handlers may have closed others meanwhile.
            if (i < queue.Count)
            {
                HideById(queue[i].Popup.ID);
            }
        }
    }

    public bool IsRegistered(string id) => popups.ContainsKey(id);

    /// <summary>From its opening until it is told to close.</summary>
    public bool IsOpen(string id) => QueueIndex(popups[id]) >= 0;

    /// <summary>Can be seen, also while it goes.</summary>
    public bool IsActive(string id) => popups[id].SceneObject.ActiveInHierarchy;

    public IReadOnlyDictionary<string, IScreen> GetPopups() => popups;

    /// <summary>Popups that close from now on give no panels back.</summary>
    public void ClearPanelHistory() => panelHistory.Clear();

    private static PopupPriority GetPanelPriorityLayer(IPopup popup, PopupProperties? properties) =>
        properties is { priority: not PopupPriority.None } ? properties.priority
        : popup.DefaultPriority != PopupPriority.None ? popup.DefaultPriority
        : PopupPriority.Normal;

    private static Dictionary<string, PanelPriority> PanelsOf(IPopup popup)
    {
        var panels = new Dictionary<string, PanelPriority>();
        foreach (var (priority, ids) in popup.PopupPanels)
        {
            foreach (var panel in ids)
            {
                panels.Add(panel, priority);
            }
        }

        return panels;
    }

    private void OnHidden(string id, int index, bool wasTop)
    {
        // Popups below may have closed faster; the one left on top must still come back.
        if (queue.Count > 0 && (index == queue.Count || (wasTop && index > queue.Count)))
        {
            var screen = queue[^1].Popup;
            ((IPopup)screen).OnFocus();
            if (((IPopup)screen).IsHideOnLostFocus)
            {
                screen.SceneObject.Active = true;
            }
        }

        if (panelHistory.TryGetValue(id, out var panels))
        {
            UIManager.Instance!.SetPanels(panels);
            panelHistory.Remove(id);
        }

        UpdateDarkBackground();
        OnPopupClosed?.Invoke(id);
    }

    /// <summary>
    /// A popup that comes back to the top hands the panels that it had saved to the next one above that saved some, so
    /// that closing from the top down still gives back one set after the other. Answers them if nobody took them.
    /// </summary>
    private IReadOnlyDictionary<string, PanelPriority>? PassOnPanels(string id, int index)
    {
        panelHistory.Remove(id, out var saved);
        for (var i = index + 1; i < queue.Count && saved is not null; i++)
        {
            if (panelHistory.ContainsKey(queue[i].Popup.ID))
            {
                panelHistory[queue[i].Popup.ID] = saved;
                return null;
            }
        }

        return saved;
    }

    private int QueueIndex(IScreen screen) => queue.FindIndex(entry => entry.Popup == screen);

    private void QueueRemove(IScreen screen)
    {
        var index = queue.FindLastIndex(entry => entry.Popup == screen);
        if (index >= 0)
        {
            queue.RemoveAt(index);
        }
    }

    private void UpdateDarkBackground()
    {
        var index = queue.FindLastIndex(static entry => ((IPopup)entry.Popup).IsDarkenBackground);
        if (index < 0)
        {
            background.Active = false;
            return;
        }

        var (popup, priority) = queue[index];
        background.SetParent(layersDict[priority], keepWorldPlacement: true);
        background.SiblingIndex = 0;
        background.SiblingIndex = Math.Max(0, popup.SceneObject.SiblingIndex - 1);
        background.Active = true;
    }
}
