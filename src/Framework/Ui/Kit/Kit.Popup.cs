using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>A cloth band with a title that sizes the band.</summary>
    public static Ribbon Ribbon(SceneNode parent, RibbonColors colors, string title)
    {
        var node = Ground(parent, new RibbonPart(colors), 460f, RibbonPart.Height, isHitTarget: false, "Ribbon");
        var label = Label(node, "", Theme.Type.Title with { Outline = colors.TextOutline }, 0f, 0f);
        ((RectNode)label.Node).Fill(60f, 0f, 60f, 0f);
        var ribbon = node.Add(new Ribbon(label));
        ribbon.Title = title;
        return ribbon;
    }

    /// <summary>A popup's frame in the middle of its parent, with title and close button. The content goes below <see cref="PopupFrame.Node"/>.</summary>
    public static PopupFrame Frame(SceneNode parent, float width, float height, string title, RibbonColors? colors = null, bool hasClose = true)
    {
        var node = Ground(parent, new FramePart(), width, height, name: "Frame");
        var ribbon = Ribbon(node, colors ?? Theme.RoseRibbon, title);
        ((RectNode)ribbon.Node).At(Corner.Top, Corner.Center);
        return new PopupFrame(node, ribbon, hasClose ? CloseButton(node) : null);
    }
}

public sealed record PopupFrame(RectNode Node, Ribbon Ribbon, Button? Close);

/// <summary>A title on its band.</summary>
public sealed class Ribbon(Label label) : SceneComponent
{
    private const float Widest = 780f;

    public string Title
    {
        get => label.Text;
        set
        {
            label.Text = value;
            var width = label.PreferredWidth;
            var band = MathF.Min(RibbonPart.WidthFor(width), Widest);
            ((RectNode)Node).Size = new Vector2(band, RibbonPart.Height);
            label.ShrinksToFit = width > band - 120f;
        }
    }
}
