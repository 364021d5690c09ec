using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>Left and right of a ribbon, so that its tails keep clear of the close button.</summary>
    private const float RoomForClose = 300f;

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

    /// <summary>
    /// A popup's frame in the middle of its screen, with title, and a close button if there is something to do at its
    /// click. The content goes below <see cref="PopupFrame.Node"/>. It grows when the screen comes and shrinks when it goes.
    /// </summary>
    public static PopupFrame Frame(SceneNode screen, float width, float height, string title, Action? close, RibbonColors? colors = null)
    {
        var node = Ground(screen, new FramePart(), width, height, name: "Frame");
        var ribbon = Ribbon(node, colors ?? Theme.RoseRibbon, "");
        ribbon.Widest = width - (close is null ? 200f : RoomForClose);
        ribbon.Title = title;
        ribbon.Place().At(Corner.Top, Corner.Center);
        ribbon.Node.Add(new LayoutElement { IgnoresLayout = true });
        Button? button = null;
        if (close is not null)
        {
            button = CloseButton(node);
            button.Clicked += close;
            button.Node.Add(new LayoutElement { IgnoresLayout = true });
        }

        AddPopupTransitions(node);
        return new PopupFrame(node, ribbon, button);
    }

    /// <summary>A popup's frame that is as high as its content, which stands in one column.</summary>
    public static PopupFrame Window(SceneNode screen, float width, string title, Action? close, RibbonColors? colors = null)
    {
        var frame = Frame(screen, width, 400f, title, close, colors);
        frame.Node.Add(new VerticalLayout { Padding = new Insets(56f, 122f, 56f, 60f), Spacing = Theme.Space.Large, Alignment = Corner.Top });
        frame.Node.Add(new ContentFitter());
        return frame;
    }

    /// <summary>Wrapped text, as high as it needs.</summary>
    public static Label Text(SceneNode parent, string text, TextStyle style, float width, Vector2? alignment = null)
    {
        var label = Label(parent, text, style, width, 50f, alignment, wraps: true);
        label.Node.Add(new ContentFitter());
        return label;
    }

    /// <summary>What every popup does when it comes and goes, for those without a frame too.</summary>
    public static void AddPopupTransitions(RectNode node, float delay = 0f)
    {
        var group = node.Add(new OpacityGroup { FadesAsOne = true });
        node.Add(new ScaleTransition
        {
            inStartScale = new Vector2(.7f), outEndScale = new Vector2(.7f), inDuration = Theme.Time.PopupIn, inDelay = delay, outDuration = Theme.Time.PopupOut,
        });
        node.Add(new FadeTransition { canvasGroup = group, inDuration = Theme.Time.PopupIn / 2f, inDelay = delay, outDuration = Theme.Time.PopupOut });
    }
}

public sealed record PopupFrame(RectNode Node, Ribbon Ribbon, Button? Close)
{
    /// <summary>
    /// Call it when the content stands: the close button lies over everything, and comes last for those who go from
    /// button to button.
    /// </summary>
    public void RaiseClose() => Close!.Node.SiblingIndex = int.MaxValue;
}

/// <summary>A title on its band.</summary>
public sealed class Ribbon(Label label) : SceneComponent
{
    /// <summary>A longer title is set smaller.</summary>
    public float Widest { get; set; } = 780f;

    public RibbonColors Colors
    {
        set
        {
            Node.Get<Shape>()!.Part = new RibbonPart(value);
            label.Style = label.Style with { Outline = value.TextOutline };
        }
    }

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
