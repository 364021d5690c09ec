/*
 * Shows one candidate and turns pointer and key input into calls: a click or Enter runs the row's
 * action, while the other handled keys and typed text go to the owning list. TerminalAutoComplete
 * creates its rows once and refills them through Set for each page. Focus makes a row the selected
 * node of the UI input, OnSelected recolours it, and OnDisable gives the selection up again.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One row of the completion list, for the pointer and for the keys.</summary>
public sealed class TerminalAutoCompleteElement : SceneComponent, IClickHandler, IKeyHandler
{
    public const float Height = 72f;
    /// <summary>
    /// TerminalAutoComplete.SetElements moves the list left by this amount too, so that the
    /// candidates' text lines up with the typed word.
    /// </summary>
    public const float Inset = 26f;

    private static readonly Part Plain = new LinedPart(DevWindow.Row, DevWindow.RowLine, 12f);
    private static readonly Part Lit = new LinedPart(DevWindow.RowLine, DevWindow.Line, 12f);

    private readonly TerminalAutoComplete list;
    private readonly Shape ground;
    private readonly Label text;
    private Action? onClick;

    private TerminalAutoCompleteElement(TerminalAutoComplete list, Shape ground, Label text) =>
        (this.list, this.ground, this.text) = (list, ground, text);

    public static TerminalAutoCompleteElement Create(RectNode parent, TerminalAutoComplete list, float bottom)
    {
        var node = parent.AddRect("Row").FillBottom(Height, bottom);
        var ground = node.Add(new Shape(Plain) { IsHitTarget = true });
        var text = Kit.Label(node, "", DevWindow.Text, 0f, 0f, Corner.Left);
        text.Place().Fill(Inset, 0f, Inset, 0f);
        text.ShrinksToFit = true;
        return node.Add(new TerminalAutoCompleteElement(list, ground, text));
    }

    public void Set(string text, Action onClick)
    {
        // A row that stands for "..." at the bottom of a later page gets no other activation than
        // this one.
        Node.Active = true;
        (this.text.Text, this.onClick) = (text, onClick);
    }

    public void Focus() => UiRoot.Of(Stage).Input.Selected = Node;

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke();

    public void OnSelected(bool isSelected)
    {
        ground.Part = isSelected ? Lit : Plain;

        // Whoever goes on typing goes on with the line.
        Stage.Keyboard.TextArea = isSelected ? default(Box) : null;
    }

    public bool OnKey(in KeyPress press)
    {
        switch (press.Key)
        {
            case Key.Up:
                // Rows are indexed from the top down, so -1 is up the screen. Down from the lowest
                // row, index 4, gives 5 and leads back to the input line.
                list.Move(this, down: -1);
                return true;
            case Key.Down:
                list.Move(this, down: 1);
                return true;
            // A held Enter falls through to the default case and is reported as not handled.
            case Key.Enter when !press.IsRepeat:
                onClick?.Invoke();
                return true;
            case Key.Escape or Key.Backspace:
                list.Leave();
                return true;
            default:
                return false;
        }
    }

    public void OnTyped(string text) => list.Leave(text);

    protected override void OnDisable() => UiRoot.Of(Stage).Input.Deselect(Node);
}
