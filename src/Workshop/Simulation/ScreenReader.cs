using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Finds on the screen what a player would press.</summary>
internal sealed class ScreenReader(Stage stage)
{
    private const string Close = "Close";

    private readonly List<Button> buttons = [];
    private readonly List<Label> labels = [];
    private readonly List<Tab> tabs = [];

    /// <summary>The popup that is in front, if there is any.</summary>
    public SceneNode? FrontPopup
    {
        get
        {
            var popups = UIManager.Instance?.PopupLayer.GetPopups().Values.Where(popup => popup.SceneObject.ActiveInHierarchy);
            return popups?.MaxBy(popup => (popup.SceneObject.Parent!.SiblingIndex, popup.SceneObject.SiblingIndex))?.SceneObject;
        }
    }

    public static Vector2 MiddleOf(Button button) => ((RectNode)button.Node).PointAt(new Vector2(.5f));

    /// <summary>The way out of a popup: its cross, or else its last button.</summary>
    public Button? FindWayOut(SceneNode popup)
    {
        Collect(popup);
        return buttons.Find(button => button.Node.Name == Close) ?? buttons.LastOrDefault();
    }

    /// <summary>The button that has this text on it, or beside it on the same card. A popup hides what is behind it.</summary>
    public Button? Find(string text)
    {
        labels.Clear();
        if ((FrontPopup ?? UIManager.Instance?.Node) is not { } screen)
        {
            return null;
        }

        screen.CollectInChildren(labels, includeInactive: false);
        foreach (var label in labels)
        {
            if (!label.Text.StartsWith(text, StringComparison.Ordinal))
            {
                continue;
            }

            buttons.Clear();
            for (var node = label.Node; node is not null && node != screen && buttons.Count == 0; node = node.Parent)
            {
                Collect(node);
            }

            if (buttons.Count == 1)
            {
                return buttons[0];
            }
        }

        return null;
    }

    /// <summary>The head of a page of the popup in front, counted from 0.</summary>
    public Button? FindTab(int page)
    {
        tabs.Clear();
        FrontPopup?.CollectInChildren(tabs, includeInactive: false);
        return page < tabs.Count ? tabs[page].Button : null;
    }

    /// <summary>Only those that react and can be touched.</summary>
    private void Collect(SceneNode node)
    {
        buttons.Clear();
        node.CollectInChildren(buttons, includeInactive: false);
        buttons.RemoveAll(button => !button.IsInteractable || MiddleOf(button) is var place && (place.Y < 0f || place.Y > stage.Display.Size.Y));
    }
}
