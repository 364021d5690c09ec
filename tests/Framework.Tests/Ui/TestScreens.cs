/*
 * Builds a stage with a complete popup and panel interface around the screens a test hands in, and
 * moves its time forward on demand. The constructor sorts the screens into layers, hides them, and
 * joins the tree to the stage last. Play then steps frames so that transitions can run.
 * LoggingPopup is such a screen: it appends its lifecycle calls to a list the test owns, so a test
 * can compare their order.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Framework.Tests;

/// <summary>A small interface of popups and panels that write down what happens to them.</summary>
internal sealed class TestScreens
{
    public TestScreens(params SceneComponent[] screens)
    {
        Stage = Stage.Current = new Stage();
        var root = new RectNode("Root");
        root.Add(new UiCanvas());
        var panels = root.AddRect("Panels").Fill();
        var popups = root.AddRect("Popups").Fill();
        Background = popups.AddRect("Background").Fill();
        Background.Active = false;
        foreach (var screen in screens)
        {
            // IPanel decides the layer: such a screen goes under Panels, and the rest go under
            // Popups. A component that is not an IScreen fails on the cast. The node is off before
            // the screen is added.
            var node = (screen is IPanel ? panels : popups).AddRect(((IScreen)screen).ID).Fill();
            node.Active = false;
            node.Add(screen);
        }

        var splashText = root.AddRect("Text").Add<Label>();
        var bar = root.AddRect("Bar").Add(new Bar(Theme.GoldFill));
        Manager = root.Add(new UIManager
        {
            PanelLayer = root.Add(new PanelLayer(new(PanelPriority.Normal, panels), new(PanelPriority.Priority, root.AddRect("High")))),
            PopupLayer = root.Add(new PopupLayer(Background, new(PopupPriority.Normal, popups), new(PopupPriority.Priority, root.AddRect("Higher")))),
            PerspectiveCanvas = root.AddRect("Perspective"),
            TutorialCanvas = root.AddRect("Tutorial"),
            ContextUIParent = root.AddRect("Context"),
            SplashScreen = root.AddRect("Splash").Add(new SplashScreen(bar.Node, bar, splashText)),
        });
        // Joined last, so the stage receives the tree with its layers and manager in place.
        root.Parent = Stage.Root;
    }

    public Stage Stage { get; }

    public UIManager Manager { get; }

    public RectNode Background { get; }

    public void Play(float seconds)
    {
        // Runs whole frames, so the last one may overshoot seconds by part of a frame.
        for (var time = 0f; time < seconds; time += 1f / 60f)
        {
            Stage.Step(1f / 60f);
        }
    }
}

internal sealed class LoggingPopup(string id, List<string> log, params ITransition[] transitions) : Popup(id)
{
    /// <summary>Opening gives the focus without a call.</summary>
    public bool HasFocus { get; private set; }

    public bool IsInteractable => Node.Get<OpacityGroup>()!.Interactable;

    public override void OnFocus()
    {
        HasFocus = true;
        Log("focus");
    }

    public override void OnLostFocus()
    {
        HasFocus = false;
        Log("lost focus");
    }

    protected override void Build()
    {
        foreach (var transition in transitions)
        {
            Node.Add((SceneComponent)transition);
        }
    }

    protected override void OnPropertiesSet()
    {
        // Stands in for the OnFocus call that opening does not make.
        HasFocus = true;
        Log("properties");
    }

    protected override void OnBeforeAppear() => Log("before appear");

    protected override void OnAfterAppear() => Log("after appear");

    protected override void OnBeforeDisappear() => Log("before disappear");

    protected override void OnAfterDisappear() => Log("after disappear");

    private void Log(string what) => log.Add($"{ID}: {what}");
}
