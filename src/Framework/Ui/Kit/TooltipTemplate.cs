/*
 * Adds a builder for the generic tooltip to the templates. Create nests a paper with its text in a
 * root that fits its content, and hands both to the UITooltip.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>The tooltip that is used where none is named: text on paper, with a margin for the pointer.</summary>
public static class TooltipTemplate
{
    private const float Margin = 32f;

    public static void Register() => Templates.Add("Tooltips/GenericTooltip", Create);

    private static RectNode Create()
    {
        var root = new RectNode("GenericTooltip");
        var element = root.Add<LayoutElement>();
        root.Add(new VerticalLayout { Padding = new Insets(Margin), Stretches = true });
        root.Add(new ContentFitter(width: true));
        // The root's padding adds the margin on both sides again: 336 + 64 makes 400.
        var (paper, text) = Kit.Paper(root, "", 400f - (2f * Margin));
        var shape = paper.Get<Shape>()!;
        // The pointer looks back from the tooltip: one placed on top points down. Each placing
        // swaps the paper's part.
        root.Add(new UITooltip(element, text)
        {
            Placed = side => shape.Part = new PaperPart(side switch
            {
                PositionDirection.Top => PaperPointer.Down,
                PositionDirection.Right => PaperPointer.Left,
                PositionDirection.Left => PaperPointer.Right,
                _ => PaperPointer.Up,
            }),
        });
        return root;
    }
}
