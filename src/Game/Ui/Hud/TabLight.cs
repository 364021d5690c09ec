using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// The light behind the tab whose popup is open. It slides from tab to tab, grows under the first and shrinks when none
/// is open. It needs the tabs' parent and anchors.
/// </summary>
public sealed class TabLight : SceneComponent
{
    private const float Size = 168f;

    /// <summary>Canvas units a second.</summary>
    private const float Speed = 1800f;

    /// <summary>Widths a second.</summary>
    private const float ScaleSpeed = 8f;

    private Routine? animation;

    private RectNode Rect => (RectNode)Node;

    public static TabLight Create(SceneNode parent) =>
        Kit.Ground(parent, new DiscPart(Theme.Blue with { Face = Theme.SelectedTab }), Size, Size, isHitTarget: false, "TabLight")
            .At(Corner.BottomLeft, Corner.Center, 0f, 148f).Add(new TabLight());

    public void Hide() => Node.Scale = new Vector2(0f, 1f);

    /// <summary>Without a tab it goes.</summary>
    public void MoveTo(RectNode? tab)
    {
        animation?.Stop();
        if (tab is null && !Node.ActiveInHierarchy)
        {
            Hide();
            return;
        }

        animation = Stage.Routines.Start(
            tab is null ? Scale(0f, -Node.Scale.X) : Node.Scale.X == 0f ? GrowAt(tab) : Slide(tab.AnchoredPosition.X), Node);
    }

    private IEnumerator GrowAt(RectNode tab)
    {
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = tab.AnchoredPosition.X };
        var width = WidthAt(tab.AnchoredPosition.X);
        return Scale(width, width);
    }

    private IEnumerator Scale(float target, float rate)
    {
        while (Node.Scale.X != target)
        {
            yield return null;
            var width = Node.Scale.X + (Stage.Clock.DeltaTime * ScaleSpeed * rate);
            Node.Scale = new Vector2(IsReached(Node.Scale.X, width, target) ? target : width, 1f);
        }
    }

    private IEnumerator Slide(float goal)
    {
        var direction = goal < Rect.AnchoredPosition.X ? -1f : 1f;
        while (Rect.AnchoredPosition.X != goal)
        {
            yield return null;
            var x = Rect.AnchoredPosition.X + (direction * Speed * Stage.Clock.DeltaTime);
            Node.Scale = new Vector2(WidthAt(x), 1f);
            Rect.AnchoredPosition = Rect.AnchoredPosition with { X = IsReached(Rect.AnchoredPosition.X, x, goal) ? goal : x };
        }
    }

    /// <summary>Mirrored in the right half of the bar.</summary>
    private static float WidthAt(float x) => x < 0f ? 1f : -1f;

    private static bool IsReached(float current, float next, float target) => MathF.Abs(next - current) >= MathF.Abs(target - current);
}
