using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// The root of the interface. The rest of the game opens and closes screens here, by id. Its node carries the main
/// canvas with all screens below, which register when it wakes.
/// </summary>
public sealed class UIManager : SceneComponent
{
    private static UIManager? instance;

    private int tutorialCanvasDisableCounter;
    private int mainCanvasDisableCounter;
    private PopupQueue? queue;

    /// <summary>None before the root woke and after it has gone.</summary>
    public static UIManager? Instance => instance is { IsDestroyed: false } ? instance : null;

    public required PanelLayer PanelLayer { get; init; }

    public required PopupLayer PopupLayer { get; init; }

    public required SceneNode PerspectiveCanvas { get; init; }

    public required SceneNode TutorialCanvas { get; init; }

    public required SplashScreen SplashScreen { get; init; }

    /// <summary>Covers the screen; the interface that follows objects of the world hangs below it.</summary>
    public required SceneNode ContextUIParent { get; init; }

    /// <summary>Whatever lies below it is out of reach.</summary>
    public bool IsPopupOpen => PopupLayer.IsAnyOpen;

    public PopupQueue PopupQueue => queue!;

    public event Action<string> OnPopupOpened
    {
        add => PopupLayer.OnPopupOpened += value;
        remove => PopupLayer.OnPopupOpened -= value;
    }

    /// <summary>A popup has gone, not merely begun to.</summary>
    public event Action<string> OnPopupClosed
    {
        add => PopupLayer.OnPopupClosed += value;
        remove => PopupLayer.OnPopupClosed -= value;
    }

    /// <summary>Shows or hides every panel and popup at once, without telling them.</summary>
    public static void ScreenUIActive(bool isActive)
    {
        foreach (var (_, layer) in Instance?.PopupLayer.Layers ?? [])
        {
            layer.Active = isActive;
        }

        foreach (var (_, layer) in Instance?.PanelLayer.Layers ?? [])
        {
            layer.Active = isActive;
        }
    }

    /// <summary>Hides the open popups while a window that is none of them lies over them.</summary>
    public static void CoverPopups(bool isCovered)
    {
        foreach (var (_, layer) in Instance?.PopupLayer.Layers ?? [])
        {
            (layer.Get<OpacityGroup>() ?? layer.Add<OpacityGroup>()).Alpha = isCovered ? 0f : 1f;
        }
    }

    public static void WorldUIActive(bool isActive)
    {
        if (Instance is { } manager)
        {
            manager.ContextUIParent.Active = isActive;
        }
    }

    /// <exception cref="KeyNotFoundException">No panel has this id.</exception>
    public void ShowPanel(string id, PanelProperties? properties = null) => PanelLayer.ShowById(id, properties);

    /// <exception cref="KeyNotFoundException">No panel has this id.</exception>
    public void HidePanel(string id) => PanelLayer.HideById(id);

    /// <exception cref="KeyNotFoundException">No popup has this id.</exception>
    public void ShowPopup(string id, PopupProperties? properties = null) => PopupLayer.ShowById(id, properties);

    /// <exception cref="KeyNotFoundException">No popup has this id.</exception>
    public void HidePopup(string id) => PopupLayer.HideById(id);

    /// <summary>Does nothing for an unknown id.</summary>
    public void ShowScreen(string id, IScreenProperties? properties = null) => LayerOf(id)?.ShowById(id, properties);

    /// <summary>Does nothing for an unknown id.</summary>
    public void HideScreen(string id) => LayerOf(id)?.HideById(id);

    public bool IsActive(string id) =>
        PanelLayer.IsRegistered(id) ? PanelLayer.IsActive(id) : PopupLayer.IsRegistered(id) && PopupLayer.IsActive(id);

    public void HideAllPopups() => PopupLayer.HideAll();

    public List<string> GetPopups() => [.. PopupLayer.GetPopups().Keys];

    public Dictionary<string, PanelPriority> GetActivePanels() => PanelLayer.GetActivePanels();

    public void SetPanels(IReadOnlyDictionary<string, PanelPriority> panels) => PanelLayer.SetPanels(panels);

    public void HidePanels(params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
        {
            HidePanel(id);
        }
    }

    public void ClearPanelHistory() => PopupLayer.ClearPanelHistory();

    /// <summary>Hides the whole interface until it was enabled as often as disabled.</summary>
    public void DisableMainCanvas() => Disable(Node, ref mainCanvasDisableCounter);

    public void EnableMainCanvas()
    {
        Enable(Node, ref mainCanvasDisableCounter);
        PopupQueue.DequeueNext();
    }

    public void DisableTutorialCanvas() => Disable(TutorialCanvas, ref tutorialCanvasDisableCounter);

    public void EnableTutorialCanvas() => Enable(TutorialCanvas, ref tutorialCanvasDisableCounter);

    protected override void OnWake()
    {
        instance = this;
        queue = new PopupQueue(PopupLayer);
        PanelLayer.Init();
        PopupLayer.Init();
        var screens = new List<IScreen>();
        Node.CollectInChildren(screens);
        foreach (var screen in screens)
        {
            screen.OnCloseRequest += HideScreen;
            if (screen is IPanel)
            {
                PanelLayer.RegisterScreen(screen);
            }
            else if (screen is IPopup)
            {
                PopupLayer.RegisterScreen(screen);
            }
        }
    }

    protected override void OnDestroy() => queue?.Release();

    private static void Disable(SceneNode canvas, ref int counter)
    {
        counter++;
        if (counter > 0)
        {
            canvas.Active = false;
        }
    }

    private static void Enable(SceneNode canvas, ref int counter)
    {
        counter--;
        if (counter <= 0)
        {
            canvas.Active = true;
        }
    }

    private ILayer? LayerOf(string id) => PanelLayer.IsRegistered(id) ? PanelLayer : PopupLayer.IsRegistered(id) ? PopupLayer : null;
}
