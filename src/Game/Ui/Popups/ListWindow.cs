using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The frame of popups with a list. It is as high as its list, at most from the purse down to the lower edge.</summary>
public static class ListWindow
{
    internal const float Above = 300f;
    internal const float Below = 86f;

    private const float Margin = 28f;

    public static PopupFrame Create(SceneNode screen, float width, string title, Action close)
    {
        var frame = Kit.Frame(screen, width, 0f, title, close);
        frame.Node.At(Corner.Top, 0f, -Above);
        return frame;
    }

    /// <summary>The well where the list scrolls, from a distance below the frame's upper edge on. Its lower end fades while more follows.</summary>
    public static ScrollArea AddList(PopupFrame frame, float top, float spacing)
    {
        var well = Kit.Well(frame.Node, 0f, 0f, Theme.Radius.Panel).Fill(Margin, top, Margin, Margin + 6f);
        var view = well.AddRect("View").Fill(4f, 4f, 4f, 4f);
        var area = Kit.ScrollArea(view, spacing, new Insets(Margin, 24f, Margin, 40f));
        view.Get<ClipArea>()!.Radius = Theme.Radius.Panel - 4f;
        frame.RaiseClose();
        Fit(frame, area);
        view.Add(new ListEnd(area, Kit.Ground(view, new FadePart(), 0f, 0f, isHitTarget: false).FillBottom(110f).Get<Shape>()!));
        return area;
    }

    /// <summary>Keeps the frame as high as the list in it needs.</summary>
    public static void Fit(PopupFrame frame, ScrollArea list) => frame.Node.Add(new ListHeight(list));

    /// <summary>Lets the elements spring up one after the other, for a list that has just opened.</summary>
    public static void PlayEntrance(ListController list)
    {
        var (elements, tweens) = (list.GetElements(), Stage.Current.Tweens);
        for (var i = 0; i < elements.Count; i++)
        {
            tweens.CancelAll(elements[i]);
            elements[i].Scale = new Vector2(.7f);
            tweens.Scale(elements[i], Vector2.One, Theme.Time.PopupIn).Delay(i * Theme.Time.RowDelay).Ease(Easing.Functions.BackEaseOut).InRealTime();
        }
    }
}

/// <summary>Grows and shrinks a frame with its list, as far as the screen has room.</summary>
internal sealed class ListHeight(ScrollArea area) : SceneComponent, ILateStepped
{
    public void LateStep()
    {
        var (frame, list) = ((RectNode)Node, (RectNode)area.Node);
        var room = ((RectNode)Node.Parent!).Height - ListWindow.Above - ListWindow.Below;
        var height = MathF.Min(frame.Height - list.Height + area.Content.Height, room);
        if (MathF.Abs(frame.Height - height) > .5f)
        {
            frame.SizeDelta = frame.SizeDelta with { Y = height };
        }
    }
}

/// <summary>Shows a shade at the lower end of a list for as long as more follows.</summary>
internal sealed class ListEnd(ScrollArea area, Graphic shade) : SceneComponent, ILateStepped
{
    public void LateStep() => shade.Alpha = Math.Clamp((area.Range - area.Offset) / 60f, 0f, 1f);
}
