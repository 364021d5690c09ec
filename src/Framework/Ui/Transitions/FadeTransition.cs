using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Fades an opacity group, the one on its own node unless another is set.</summary>
public sealed class FadeTransition : TweenTransition
{
    public FadeTransition()
    {
        (inDuration, outDuration) = (.5f, .5f);
        (inEase, outEase) = (Easing.Functions.Linear, Easing.Functions.Linear);
    }

    /// <summary>Off: the screen goes without fading.</summary>
    public bool hasOut { get; init; } = true;

    public OpacityGroup? canvasGroup { get; set; }

    public override void Animate(TransitionType transitionType, Action onComplete)
    {
        canvasGroup ??= Node.Get<OpacityGroup>() ?? throw new InvalidOperationException($"'{Node}' has nothing to fade");
        if (transitionType == TransitionType.Disappear && !hasOut)
        {
            Cancel(transitionType);
            canvasGroup.Alpha = 1f;
            onComplete();
            return;
        }

        base.Animate(transitionType, onComplete);
    }

    protected override void Apply(TransitionType type, float fraction) =>
        canvasGroup!.Alpha = type == TransitionType.Appear ? fraction : 1f - fraction;
}
