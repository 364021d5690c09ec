using System.Numerics;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Slides from one place to the resting one and leaves for another.</summary>
public sealed class SlideTransition : TweenTransition
{
    public Vector2 inStartPosition { get; init; }

    public Vector2 outEndPosition { get; init; }

    protected override void Apply(TransitionType type, float fraction) =>
        ((RectNode)Node).AnchoredPosition = type == TransitionType.Appear
            ? Vector2.Lerp(inStartPosition, Vector2.Zero, fraction)
            : Vector2.Lerp(Vector2.Zero, outEndPosition, fraction);
}
