using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows the end of the console's log, or what was scrolled to. Only entries in sight have a label, so the length of the
/// log does not matter.
/// </summary>
public sealed class LogView : SceneComponent, ILateStepped, IDragHandler, IScrollHandler
{
    private const int MostRows = 64;
    private const float WheelStep = 3f * 46f;

    private readonly Label[] rows = new Label[MostRows];
    private readonly string?[] shown = new string?[MostRows];

    /// <summary>The lowest entry in sight, and how much of it lies below the edge.</summary>
    private int lowest = -1;
    private float hidden;
    private bool isAtEnd = true;
    private (int Entries, int Lowest, float Hidden, Vector2 Size) last;

    private static IReadOnlyList<string> Entries => Terminal.Logger.Entries;

    private RectNode Window => (RectNode)Node;

    public void ShowEnd() => isAtEnd = true;

    public void LateStep()
    {
        if (isAtEnd || lowest >= Entries.Count)
        {
            (lowest, hidden, isAtEnd) = (Entries.Count - 1, 0f, true);
        }

        if (last != (Entries.Count, lowest, hidden, Window.Size))
        {
            Lay();
            last = (Entries.Count, lowest, hidden, Window.Size);
        }
    }

    public void OnDragStart(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer) => Scroll(-pointer.Delta.Y / Window.ScreenScale);

    public void OnDragEnd(PointerEvent pointer)
    {
    }

    public void OnScroll(PointerEvent pointer) => Scroll(pointer.Delta.Y * WheelStep);

    protected override void OnWake()
    {
        Node.Add(new ClipArea());
        Node.Add(new HitArea());
        for (var i = 0; i < MostRows; i++)
        {
            var node = Node.AddRect("Entry").FillBottom(0f);
            rows[i] = node.Add(new Label("", DevWindow.Text, Corner.TopLeft) { Wraps = true, BalancesLines = false });
        }
    }

    /// <summary>Towards older entries, or with a distance below 0 back.</summary>
    private void Scroll(float distance)
    {
        isAtEnd = false;
        hidden += distance;
        while (hidden < 0f && lowest < Entries.Count - 1)
        {
            lowest++;
            hidden += HeightOf(lowest);
        }

        while (lowest > 0 && hidden >= HeightOf(lowest))
        {
            hidden -= HeightOf(lowest);
            lowest--;
        }

        isAtEnd = hidden <= 0f && lowest >= Entries.Count - 1;
        hidden = MathF.Max(hidden, 0f);
        StopAtStart();
    }

    /// <summary>Above the first entry there is nothing to see.</summary>
    private void StopAtStart()
    {
        var height = -hidden;
        for (var i = lowest; i >= 0; i--)
        {
            height += HeightOf(i);
            if (height >= Window.Height)
            {
                return;
            }
        }

        hidden -= Window.Height - height;
        while (hidden < 0f && lowest < Entries.Count - 1)
        {
            lowest++;
            hidden += HeightOf(lowest);
        }

        hidden = MathF.Max(hidden, 0f);
    }

    private void Lay()
    {
        foreach (var row in rows)
        {
            row.Node.Active = false;
        }

        var bottom = -hidden;
        for (var i = lowest; i >= 0 && bottom < Window.Height && lowest - i < MostRows; i--)
        {
            var height = HeightOf(i);
            var row = rows[i % MostRows].Place();
            row.Active = true;
            row.FillBottom(height, bottom);
            bottom += height;
        }
    }

    /// <summary>An entry keeps its label as long as it is near, and is not set again.</summary>
    private float HeightOf(int index)
    {
        var (slot, entry) = (index % MostRows, Entries[index]);
        if (!ReferenceEquals(shown[slot], entry))
        {
            shown[slot] = entry;
            rows[slot].Text = entry.Replace("\t", "    ");
            rows[slot].Style = DevWindow.Text with { Color = entry.StartsWith("] ", StringComparison.Ordinal) ? Theme.Timer : Theme.Quiet };
        }

        return rows[slot].PreferredHeightFor(Window.Width);
    }
}
