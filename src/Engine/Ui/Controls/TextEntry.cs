/*
 * Keeps a line of text and a caret index, and mirrors both into a label and a caret node.
 * Selection hooks Insert and OnKey to the keyboard, and losing it unhooks them. Typing, pasting
 * and deleting all go through Replace, which changes the text, moves the caret and then raises
 * Changed. Every caret move ends in Show, which redraws the label and scrolls it, while Step only
 * blinks the caret.
 */
using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// One line of text to type. A click gives it the focus; the label shows the text, or a hint while there is none.
/// </summary>
public sealed class TextEntry(Label label, RectNode caret, string hint = "") : SceneComponent, IStepped, IClickHandler, ISelectHandler
{
    private const float Blink = .55f;

    private string text = "";
    private int caretIndex;
    private float blinkTime;

    public event Action<string>? Changed;

    /// <summary>
    /// Counted in UTF-16 units and applied in Insert, so it limits typing and pasting.
    /// </summary>
    public int MaxLength { get; set; } = 200;

    public string Text
    {
        get => text;
        set
        {
            // An equal text raises no Changed, but the caret still goes to the end.
            var line = Clean(value);
            if (line != text)
            {
                text = line;
                Changed?.Invoke(text);
            }

            CaretIndex = text.Length;
        }
    }

    /// <summary>The character before which the next one is typed.</summary>
    public int CaretIndex
    {
        get => caretIndex;
        set
        {
            caretIndex = Math.Clamp(value, 0, text.Length);
            Show();
        }
    }

    /// <summary>Typing goes here.</summary>
    public bool IsFocused { get; private set; }

    public void Focus() => UiRoot.Of(Stage).Input.Selected = Node;

    public void OnSelected(bool isSelected)
    {
        IsFocused = isSelected;
        var keyboard = Stage.Keyboard;
        keyboard.WantsText = isSelected;
        if (isSelected)
        {
            keyboard.Typed += Insert;
            keyboard.Pressed += OnKey;
        }
        else
        {
            keyboard.Typed -= Insert;
            keyboard.Pressed -= OnKey;
        }

        Show();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!Node.AllowsInput())
        {
            return;
        }

        Focus();
        var rect = (RectNode)label.Node;
        // The label itself shifts when the text is long, so a fraction of its own rectangle
        // already accounts for the scrolling.
        if (rect.TryToFraction(pointer.Position, out var place))
        {
            CaretIndex = NearestIndex(place.X * rect.Width);
        }
    }

    /// <summary>Distance of a character's left side from the start of the text.</summary>
    public float PlaceOf(int index) => index == 0 ? 0f : TextLayout.Measure(text[..index], label.Style);

    public void Step()
    {
        blinkTime += Stage.Clock.RealDeltaTime;
        // One cycle lasts 1.1 seconds, with the caret visible in the first .55. Show restarts it,
        // so the caret is seen right after each edit or move.
        caret.Active = IsFocused && blinkTime % (2f * Blink) < Blink;
    }

    protected override void OnWake()
    {
        label.HasTags = false;
        Show();
    }

    /// <summary>
    /// Null becomes empty, and line breaks and tabs are dropped: "a\tb\n" gives "ab".
    /// </summary>
    private static string Clean(string? value) => string.Concat((value ?? "").Where(character => !char.IsControl(character)));

    private void Insert(string typed)
    {
        var line = Clean(typed);
        // With a limit of 200 and 198 characters present, five typed ones are cut to two. The
        // inner Max keeps the range valid when the text is already longer than the limit.
        line = line[..Math.Min(line.Length, Math.Max(0, MaxLength - text.Length))];
        Replace(caretIndex, caretIndex, line);
    }

    private void OnKey(Key key)
    {
        switch (key)
        {
            case Key.Backspace:
                Replace(Previous(caretIndex), caretIndex, "");
                break;
            case Key.Delete:
                Replace(caretIndex, Next(caretIndex), "");
                break;
            case Key.Left:
                CaretIndex = Previous(caretIndex);
                break;
            case Key.Right:
                CaretIndex = Next(caretIndex);
                break;
            case Key.Home:
                CaretIndex = 0;
                break;
            case Key.End:
                CaretIndex = text.Length;
                break;
            case Key.Paste:
                Insert(Device.Current.ClipboardText ?? "");
                break;
            case Key.Copy:
                Device.Current.ClipboardText = text;
                break;
            case Key.Cut:
                Device.Current.ClipboardText = text;
                Replace(0, text.Length, "");
                break;
        }
    }

    private void Replace(int start, int end, string with)
    {
        // Backspace at the start and Delete at the end arrive here with an empty range, and must
        // not raise Changed.
        if (start == end && with.Length == 0)
        {
            return;
        }

        // The text has to change before the caret, because the CaretIndex setter clamps to the new
        // length and measures the new text.
        text = text[..start] + with + text[end..];
        CaretIndex = start + with.Length;
        Changed?.Invoke(text);
    }

    /// <summary>Characters outside the basic plane take two places.</summary>
    private int Previous(int index) => index > 1 && char.IsLowSurrogate(text[index - 1]) ? index - 2 : Math.Max(index - 1, 0);

    private int Next(int index) => index < text.Length - 1 && char.IsHighSurrogate(text[index]) ? index + 2 : Math.Min(index + 1, text.Length);

    private int NearestIndex(float x)
    {
        var index = 0;
        // Passes each character whose middle lies left of x. With characters spanning 0 to 10 and
        // 10 to 30, x = 12 passes the middle at 5 but not the one at 20, giving index 1.
        while (index < text.Length && (PlaceOf(index) + PlaceOf(index + 1)) / 2f < x)
        {
            index++;
        }

        return index;
    }

    /// <summary>
    /// With a parent 340 wide the room is 300, so a caret at 350 shifts the label by -50; without a
    /// parent nothing shifts.
    /// </summary>
    private void Show()
    {
        blinkTime = 0f;
        label.Text = text.Length == 0 ? hint : text;
        label.Alpha = text.Length == 0 ? .55f : 1f;
        var place = PlaceOf(caretIndex);
        caret.AnchoredPosition = new Vector2(place, 0f);

        // A long text moves so that the caret stays in sight.
        var room = (((RectNode?)label.Node.Parent)?.Width ?? float.MaxValue) - 40f;
        ((RectNode)label.Node).AnchoredPosition = new Vector2(MathF.Min(0f, room - place), 0f);
    }
}
