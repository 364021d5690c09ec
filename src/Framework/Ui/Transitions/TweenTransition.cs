using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.UI;

/// <summary>A transition that moves one value from a start to an end.</summary>
public abstract class TweenTransition : SceneComponent, ITransition
{
    private Tween? tween;

    public float inDelay { get; init; }

    public float outDelay { get; init; }

    public float inDuration { get; init; } = .2f;

    public float outDuration { get; init; } = .2f;

    public Easing.Functions inEase { get; init; } = Easing.Functions.BackEaseOut;

    public Easing.Functions outEase { get; init; } = Easing.Functions.BackEaseIn;

    public virtual void Animate(TransitionType transitionType, Action onComplete)
    {
        Cancel(transitionType);
        var (duration, delay, ease) = transitionType switch
        {
            TransitionType.Appear => (inDuration, inDelay, inEase),
            TransitionType.Disappear => (outDuration, outDelay, outEase),
            _ => throw new ArgumentOutOfRangeException(nameof(transitionType)),
        };
        tween = Stage.Tweens.Value(null, 0f, 1f, duration, fraction => Apply(transitionType, fraction)).Delay(delay).Ease(ease).InRealTime();
        if (CurveOf(transitionType) is { } curve)
        {
            tween.Curve(curve);
        }

        tween.OnComplete(() =>
        {
            tween = null;
            onComplete();
        });
    }

    public void Cancel(TransitionType transitionType)
    {
        tween?.Cancel();
        tween = null;
    }

    protected virtual Func<float, float>? CurveOf(TransitionType type) => null;

    /// <summary>Shows the state at a fraction of the way, which may overshoot.</summary>
    protected abstract void Apply(TransitionType type, float fraction);
}
