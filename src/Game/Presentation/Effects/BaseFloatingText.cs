using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>A text that grows, rises and fades. It stands on the root of its template, beside an opacity group.</summary>
public class BaseFloatingText(Label text) : SceneComponent
{
    private const float Margin = 16f;

    /// <summary>How large it gets.</summary>
    public float ScaleFactor { get; init; } = 1.3f;

    /// <summary>How far it rises, in canvas units.</summary>
    public float Translation { get; init; } = 50f;

    /// <summary>What is shown.</summary>
    protected FloatingTextManager.FloatingTextData data = new();

    public virtual void Set(FloatingTextManager.FloatingTextData data, Action onComplete)
    {
        this.data = data;
        text.Text = data.text ?? "";
        if (data.color is { } color)
        {
            // At night nobody reads dark letters.
            text.Style = text.Style with { Color = IsDark(color) ? Theme.White : color, LowerColor = null };
        }

        if (data.size >= 0f)
        {
            text.FontSize = data.size;
        }

        KeepOnScreen();
        Animate(onComplete);
        text.Node.Active = true;
    }

    private static bool IsDark(Color color) => MathF.Max(color.R, MathF.Max(color.G, color.B)) < .8f;

    /// <summary>Also when it has grown and risen. What is too long gets smaller, and what has no room above its place goes below it.</summary>
    private void KeepOnScreen()
    {
        if (Node.Parent is not RectNode { Width: > 0f } layer)
        {
            return;
        }

        var (room, width) = (layer.Width - (2f * Margin), text.PreferredWidth * ScaleFactor);
        text.FontSize *= MathF.Min(1f, room / MathF.Max(width, 1f));
        var reach = MathF.Max(0f, (room - width) / 2f);
        var place = this.Place().AnchoredPosition;
        place.X = Math.Clamp(place.X, -reach, reach);

        var (middle, half) = ((place.X / layer.Width) + .5f, width / layer.Width / 2f);
        var lift = ScaleFactor * text.Place().AnchoredPosition.Y;
        var top = ((LevelPanel.FreeHeight(middle - half, middle + half) - .5f) * layer.Height) - Translation - lift - (ScaleFactor * text.FontSize / 2f);
        if (place.Y > top)
        {
            place.Y = MathF.Min(top, place.Y - Translation - (2f * lift));
        }

        this.Place().AnchoredPosition = place;
    }

    protected virtual void Animate(Action onComplete)
    {
        var duration = data.duration;
        var tweens = Stage.Tweens;
        var node = this.Place();
        var start = node.AnchoredPosition;
        node.Scale = Vector2.One;
        tweens.Scale(node, new Vector2(ScaleFactor), duration).Ease(Easing.Functions.QuarticEaseOut);
        var group = node.Get<OpacityGroup>()!;
        tweens.Value(node, 1f, 0f, .25f * duration, alpha => group.Alpha = alpha).Delay(.75f * duration);
        tweens.Value(node, 0f, Translation, duration, way => node.AnchoredPosition = start + new Vector2(0f, way))
            .Ease(Easing.Functions.QuarticEaseOut)
            .OnComplete(onComplete);
    }
}
