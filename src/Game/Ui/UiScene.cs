using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Services;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Builds the game's interface on a stage. Back to front: what follows objects of the world, panels, popups, panels that
/// stay above popups, popups above those; then the tutorial and the splash screen on canvases of their own.
/// <para>
/// The canvas is as large as any window, in units of its own: 1125 wide and 2000 high at least. An upright window is as wide
/// as that and higher, a wide one 2000 high and wider: 3556 at 16:9. So hang parts of the HUD on the nearest edge with a fixed
/// size (<see cref="RectNodeExtensions.At(RectNode, Vector2, float, float)"/>), let nothing but shades grow with the
/// width, and keep a popup in the middle, 1033 wide and 1700 high at most. "gallery DIR --width 1920 --height 1080" shows it.
/// </para>
/// </summary>
public static class UiScene
{
    /// <summary>Below the texts that rise from the world, so that no bubble covers their words.</summary>
    private const int ContextOrder = -2;
    private const int TutorialOrder = 10;
    private const int SplashOrder = 20;
    private const string Popups = "Popups";

    public static UIManager Create(Stage stage)
    {
        TooltipTemplate.Register();
        UiHooks.PlayEffect = PlayEffect;

        // Nothing wakes before the whole tree stands.
        var root = new RectNode("MainCanvas") { Tag = "MainCanvas" };
        root.Add(new UiCanvas());
        root.Add<PixelDragThresholdFix>();
        var contextUi = Layer(root, "ContextUI");
        contextUi.Add(new UiCanvas(order: ContextOrder));
        var panels = Layer(root, "Panels");
        var popups = Layer(root, Popups);
        var priorityPanels = Layer(root, "PriorityPanels");
        var priorityPopups = Layer(root, "PriorityPopups");
        var tooltips = Layer(root, "Tooltips");
        tooltips.Add(new UITooltipManager(root));

        Screens.Add(panels, Screens.CreatePanels());
        Screens.Add(popups, Screens.CreatePopups());
        var ground = DarkGround.Create(popups, root);
        var tutorial = Canvas("TutorialCanvas", TutorialOrder);
        tutorial.Tag = "TutorialCanvas";
        var splash = Canvas("SplashScreen", SplashOrder);
        var perspective = Layer(root, "PerspectiveCanvas");
        var manager = root.Add(new UIManager
        {
            PanelLayer = root.Add(new PanelLayer(new(PanelPriority.Normal, panels), new(PanelPriority.Priority, priorityPanels))),
            PopupLayer = root.Add(new PopupLayer(ground, new(PopupPriority.Normal, popups), new(PopupPriority.Priority, priorityPopups))),
            ContextUIParent = contextUi,
            TutorialCanvas = tutorial,
            PerspectiveCanvas = perspective,
            SplashScreen = SplashView.Build(splash),
        });

        foreach (var canvas in (RectNode[])[root, tutorial, splash])
        {
            canvas.Parent = stage.Root;
        }

        return manager;
    }

    /// <summary>For what moves over the panels and must not cross the text of a popup.</summary>
    public static RectNode AddBelowPopups(UIManager ui, string name)
    {
        var node = ui.Node.AddRect(name);
        if (ui.Node.Find(Popups) is { } popups)
        {
            node.SiblingIndex = popups.SiblingIndex;
        }

        return node;
    }

    /// <summary>The first dialogs open before there is any sound.</summary>
    private static void PlayEffect(string id, float volume, float pitch)
    {
        if (ServiceLocator.HasService<IAudioService>())
        {
            AppServices.Audio.PlayEffect(id, volume, pitch);
        }
    }

    private static RectNode Layer(RectNode root, string name) => root.AddRect(name).Fill();

    private static RectNode Canvas(string name, int order)
    {
        var canvas = new RectNode(name);
        canvas.Add(new UiCanvas(order: order));
        return canvas;
    }
}
