using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>
/// The list of what could be typed, above the input. It grows upwards from its first row; what has no room follows on
/// further pages.
/// </summary>
public sealed class TerminalAutoComplete : SceneComponent
{
    public const float Height = Rows * TerminalAutoCompleteElement.Height;
    private const float Width = 560f;
    private const int Rows = 5;
    private const string More = "...";

    /// <summary>From the top down.</summary>
    private readonly TerminalAutoCompleteElement[] elements = new TerminalAutoCompleteElement[Rows];

    private IReadOnlyList<string> currentList = [];
    private string current = "";
    private int currentCursor = -1;

    public event Action<string>? onElementSelected;

    /// <summary>The player goes back to the input line, with what he has typed meanwhile.</summary>
    public event Action<string>? onLeft;

    /// <param name="parent">The console's window.</param>
    /// <param name="bottom">Distance from its lower edge.</param>
    public static TerminalAutoComplete Create(RectNode parent, float bottom)
    {
        var node = parent.AddRect("Completion", Width, Height).At(Corner.Bottom, Corner.BottomLeft, 0f, bottom);
        node.Active = false;
        var list = new TerminalAutoComplete();
        for (var i = 0; i < Rows; i++)
        {
            list.elements[i] = TerminalAutoCompleteElement.Create(node, list, (Rows - 1 - i) * TerminalAutoCompleteElement.Height);
        }

        return node.Add(list);
    }

    /// <param name="current">Shown in bold in each candidate.</param>
    /// <param name="list">The candidates.</param>
    /// <param name="position">Where the list begins, from the middle of the window; it stays inside.</param>
    public void SetElements(string current, IReadOnlyList<string> list, float position)
    {
        (this.current, currentList, currentCursor) = (current, list, 0);
        UpdateView();
        var rect = (RectNode)Node;
        var half = ((RectNode)rect.Parent!).Width / 2f;
        rect.AnchoredPosition = new Vector2(
            Math.Clamp(position - TerminalAutoCompleteElement.Inset, -half, half - rect.Width), rect.AnchoredPosition.Y);
    }

    public void FocusFirst() => elements[^1].Focus();

    public void FocusLast() => Array.Find(elements, static element => element.Node.Active)?.Focus();

    /// <summary>Selects the row that many places further down; below the first one is the input line.</summary>
    internal void Move(TerminalAutoCompleteElement from, int down)
    {
        var index = Array.IndexOf(elements, from) + down;
        if (index >= Rows)
        {
            Leave();
        }
        else if (index >= 0 && elements[index].Node.Active)
        {
            elements[index].Focus();
        }
    }

    internal void Leave(string typed = "") => onLeft?.Invoke(typed);

    private void UpdateView()
    {
        var slot = Rows - 1;
        if (currentCursor >= 1)
        {
            elements[slot--].Set(More, ShowPrevious);
        }

        for (var last = slot; slot >= 0; slot--)
        {
            var index = currentCursor + last - slot;
            elements[slot].Node.Active = index < currentList.Count;
            if (slot == 0 && index <= currentList.Count - 2)
            {
                elements[slot].Set(More, () => ShowNext(index));
            }
            else if (index < currentList.Count)
            {
                var candidate = currentList[index];
                elements[slot].Set(
                    current.Length == 0 ? candidate : candidate.Replace(current, $"<b>{current}</b>"), () => onElementSelected?.Invoke(candidate));
            }
        }
    }

    private void ShowPrevious()
    {
        currentCursor = currentCursor - 3 is var previous && previous == 1 ? 0 : previous;
        UpdateView();
        FocusLast();
    }

    private void ShowNext(int cursor)
    {
        currentCursor = cursor;
        UpdateView();
        FocusFirst();
    }
}
