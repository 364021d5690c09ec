/*
 * Derives the whole look from one state: Show stores it, replaces the shape's part, places the
 * face and recolours the label. New colours pass through Show again with the stored state, which
 * is Normal until the first call.
 */
using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Paints a button in its state and moves what stands on its face along with the face.</summary>
public sealed class ButtonLook(Shape shape, ButtonColors colors, RectNode face, Label? label) : SceneComponent, IControlLook
{
    private ButtonColors colors = colors;
    private ControlState state;

    public ButtonColors Colors
    {
        get => colors;
        set
        {
            colors = value;
            Show(state);
        }
    }

    public RectNode Face { get; } = face;

    public Label? Label { get; } = label;

    public void Show(ControlState state)
    {
        this.state = state;
        shape.Part = new ButtonPart(colors, state);
        var lip = ButtonPart.Lip(((RectNode)Node).Height);
        var top = state == ControlState.Pressed ? lip - 2f : 0f;
        Face.SizeDelta = new Vector2(0f, -lip);
        // With a lip of 6 the offset is 3 normally; pressed, top is 4 and the offset -1, so the
        // face travels the lip less 2.
        Face.AnchoredPosition = new Vector2(0f, (lip / 2f) - top);
        if (Label is not null)
        {
            var isDisabled = state == ControlState.Disabled;
            Label.Style = Label.Style with
            {
                Color = isDisabled ? Theme.DisabledText : Theme.White,
                LowerColor = isDisabled ? null : Theme.LowerWhite,
                Outline = isDisabled ? Theme.Disabled.TextOutline : colors.TextOutline,
            };
        }
    }
}
