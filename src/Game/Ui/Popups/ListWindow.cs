using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The tall frame of popups with a list. It takes the height that the screen has, between the purse and the lower edge.</summary>
public static class ListWindow
{
    private const float Above = 300f;
    private const float Below = 86f;
    private const float Margin = 28f;

    public static PopupFrame Create(SceneNode screen, float width, string title, Action close)
    {
        var frame = Kit.Frame(screen, width, 0f, title, close);
        (frame.Node.AnchorMin, frame.Node.AnchorMax) = (Corner.Bottom, Corner.Top);
        frame.Node.SizeDelta = new Vector2(width, -Above - Below);
        frame.Node.AnchoredPosition = new Vector2(0f, (Below - Above) / 2f);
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
        view.Add(new ListEnd(area, Kit.Ground(view, new FadePart(), 0f, 0f, isHitTarget: false).FillBottom(110f).Get<Shape>()!));
        return area;
    }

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

/// <summary>Shows a shade at the lower end of a list for as long as more follows.</summary>
internal sealed class ListEnd(ScrollArea area, Graphic shade) : SceneComponent, ILateStepped
{
    public void LateStep() => shade.Alpha = Math.Clamp((area.Range - area.Offset) / 60f, 0f, 1f);
}
