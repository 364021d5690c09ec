using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>A round bubble with a picture, for an object of the world.</summary>
    public static (Shape Ground, Image Picture) Bubble(SceneNode parent, Color inner, string picture, float progress = -1f)
    {
        var node = Ground(parent, new BubblePart(inner, progress), 124f, 124f, name: "Bubble");
        return (node.Get<Shape>()!, Picture(node, picture, 92f, 100f));
    }

    /// <summary>A text on paper, as high as it needs.</summary>
    public static (RectNode Node, Label Text) Paper(SceneNode parent, string text, float width, PaperPointer pointer = PaperPointer.None)
    {
        var node = Ground(parent, new PaperPart(pointer), width, 100f, isHitTarget: false, "Paper");
        node.Add(new VerticalLayout { Padding = new Insets(32f, 24f), Stretches = true });
        node.Add(new ContentFitter());
        var label = Label(node, text, Theme.Type.OnLight, width - 64f, 44f, wraps: true);
        label.Node.Add(new ContentFitter());
        return (node, label);
    }
}
