using System.Numerics;

namespace Quorvel.UI;

/// <summary>Grows from a size to the full one and shrinks to another.</summary>
public sealed class ScaleTransition : TweenTransition
{
    public Vector2 inStartScale { get; init; }

    public Vector2 outEndScale { get; init; }

    /// <summary>In place of the easing, if set.</summary>
    public Func<float, float>? inCurve { get; init; }

    /// <summary>In place of the easing, if set.</summary>
    public Func<float, float>? outCurve { get; init; }

    protected override Func<float, float>? CurveOf(TransitionType type) => type == TransitionType.Appear ? inCurve : outCurve;

    protected override void Apply(TransitionType type, float fraction) =>
        Node.Scale = type == TransitionType.Appear
            ? Vector2.Lerp(inStartScale, Vector2.One, fraction)
            : Vector2.Lerp(Vector2.One, outEndScale, fraction);
}
