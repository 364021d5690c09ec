using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// One line of text to type, edited as everywhere on the player's system: with the pointer, the keys, the clipboard and
/// input methods. A long text moves under the window so that the caret stays in sight.
/// </summary>
public sealed class TextField : SceneComponent, IStepped, IPressHandler, IDragHandler, IKeyHandler
{
    private const float Blink = .55f;
    private const float DoubleClick = .4f;
    private const float CaretWidth = 4f;

    private readonly LineEditor editor = new();
    private readonly RectNode window;
    private readonly RectNode line;
    private readonly RectNode mark;
    private readonly RectNode caret;
    private readonly LineText shown;
    private string composed = "";
    private int composedCaret;
    private float blinkTime;
    private float caretPlace;
    private float room;
    private double lastPress = double.MinValue;
    private int presses;

    /// <param name="window">The part of the field that shows text; it cuts off the rest.</param>
    /// <param name="style">Of the letters; outlines are left out.</param>
    /// <param name="mark">Lies under what is selected.</param>
    public TextField(RectNode window, TextStyle style, Color mark)
    {
        this.window = window;
        window.Add(new ClipArea());
        line = window.AddRect("Line").Fill();
        this.mark = line.AddRect("Mark").At(Corner.Left);
        this.mark.Add(new Shape(new PlainPart(mark, 4f)));
        shown = line.AddRect("Text").Fill().Add(new LineText(style));
        caret = line.AddRect("Caret", CaretWidth, 1.25f * style.Size).At(Corner.Left);
        caret.Add(new Shape(new PlainPart(style.Color, 2f)));
        caret.Active = this.mark.Active = false;
    }

    /// <summary>The text is another one now, whoever changed it.</summary>
    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>Keys that mean nothing to a line of text, such as Up.</summary>
    public event Action<KeyPress>? KeyPressed;

    /// <summary>Keys go here from now on, or no longer.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Shown while there is no text.</summary>
    public string Hint { get; init; } = "";

    public int MaxLength
    {
        get => editor.MaxLength;
        init => editor.MaxLength = value;
    }

    public bool IsFocused { get; private set; }

    /// <summary>Setting it puts the caret at the end.</summary>
    public string Text
    {
        get => editor.Text;
        set => Edit(() => editor.SetText(value));
    }

    /// <summary>The character before which the next one is typed.</summary>
    public int Caret
    {
        get => editor.Caret;
        set => Edit(() => editor.MoveTo(value));
    }

    public (int Start, int End) Selection => (editor.SelectionStart, editor.SelectionEnd);

    public void Focus() => UiRoot.Of(Stage).Input.Selected = Node;

    /// <summary>Where a character's left side is seen, from the left of the window.</summary>
    public float PlaceOf(int index) => shown.PlaceOf(index) + line.AnchoredPosition.X;

    public void Step()
    {
        if (room != MathF.Max(0f, window.Width - CaretWidth))
        {
            Scroll();
        }

        if (IsFocused)
        {
            blinkTime += Stage.Clock.RealDeltaTime;
            caret.Active = !editor.HasSelection && blinkTime % (2f * Blink) < Blink;
            var size = caret.Size;
            Stage.Keyboard.TextArea = new Box(-caret.Pivot * size, (Vector2.One - caret.Pivot) * size).Transform(caret.ScreenMatrix);
        }
    }

    public void OnSelected(bool isSelected)
    {
        IsFocused = isSelected;
        composed = "";
        Stage.Keyboard.TextArea = null;
        Show();
        FocusChanged?.Invoke(isSelected);
    }

    public bool OnKey(in KeyPress press)
    {
        switch (press.Key)
        {
            case Key.Enter when !press.IsRepeat:
                Submitted?.Invoke(Text);
                return true;
            case Key.Copy or Key.Cut when editor.HasSelection:
                if (Device.Current.Copy(editor.SelectedText) && press.Key == Key.Cut)
                {
                    OnTyped("");
                }

                return true;
            case Key.Paste:
                OnTyped(Device.Current.ClipboardText ?? "");
                return true;
            default:
                var (wanted, isKnown) = (press, false);
                Edit(() => isKnown = editor.Press(wanted));
                if (!isKnown)
                {
                    KeyPressed?.Invoke(press);
                }

                return isKnown;
        }
    }

    public void OnTyped(string text) => Edit(() => editor.Insert(text));

    public void OnComposing(string text, int caret) => Edit(() =>
    {
        if (text.Length > 0 && editor.HasSelection)
        {
            editor.Insert("");
        }

        (composed, composedCaret) = (text, caret);
    });

    /// <summary>The second press in a row selects the word, the third everything.</summary>
    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Node.AllowsInput())
        {
            return;
        }

        Focus();
        var now = Stage.Clock.RealTime;
        presses = now - lastPress < DoubleClick ? presses + 1 : 1;
        lastPress = now;
        Edit(() =>
        {
            switch (presses)
            {
                case 1:
                    editor.MoveTo(IndexAt(pointer));
                    break;
                case 2:
                    editor.SelectWord(IndexAt(pointer, isBeforeLetter: true));
                    break;
                default:
                    editor.Select(0, Text.Length);
                    break;
            }
        });
    }

    public void OnDragStart(PointerEvent pointer) => lastPress = double.MinValue;

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFocused)
        {
            Edit(() => editor.MoveTo(IndexAt(pointer), selects: true));
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
    }

    protected override void OnWake() => Show();

    protected override void OnDisable() => UiRoot.Of(Stage).Input.Deselect(Node);

    private int IndexAt(PointerEvent pointer, bool isBeforeLetter = false) =>
        Text.Length > 0 && line.TryToFraction(pointer.Position, out var place) ? shown.IndexAt(place.X * line.Width, isBeforeLetter) : 0;

    private void Edit(Action change)
    {
        var before = Text;
        composed = "";
        change();
        Show();
        if (Text != before)
        {
            Changed?.Invoke(Text);
        }
    }

    private void Show()
    {
        blinkTime = 0f;
        var isEmpty = Text.Length + composed.Length == 0;
        shown.Text = isEmpty ? Hint : Text.Insert(editor.Caret, composed);
        shown.Alpha = isEmpty ? .5f : 1f;
        caret.Active = IsFocused && !editor.HasSelection;

        caretPlace = isEmpty ? 0f : shown.PlaceOf(editor.Caret + Math.Min(composedCaret, composed.Length));
        caret.AnchoredPosition = new Vector2(caretPlace - (CaretWidth / 2f), 0f);
        Scroll();
        ShowMark();
    }

    /// <summary>No further than it has to, and without leaving room behind the end.</summary>
    private void Scroll()
    {
        room = MathF.Max(0f, window.Width - CaretWidth);
        var end = Text.Length + composed.Length == 0 ? 0f : shown.Width;
        var left = Math.Clamp(-line.AnchoredPosition.X, MathF.Max(0f, caretPlace - room), caretPlace);
        line.AnchoredPosition = new Vector2(-MathF.Min(left, MathF.Max(0f, end - room)), 0f);
    }

    /// <summary>Under the selection, or as a line under what an input method still works on.</summary>
    private void ShowMark()
    {
        var isComposing = composed.Length > 0;
        mark.Active = IsFocused && (isComposing || editor.HasSelection);
        if (mark.Active)
        {
            var start = shown.PlaceOf(editor.SelectionStart);
            var end = shown.PlaceOf(isComposing ? editor.Caret + composed.Length : editor.SelectionEnd);
            mark.Size = new Vector2(end - start, isComposing ? 4f : caret.Height);
            mark.AnchoredPosition = new Vector2(start, isComposing ? -caret.Height / 2f : 0f);
        }
    }
}
