using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.UI;

/// <summary>Lets the screen wait, for what moves by itself.</summary>
public sealed class DelayTransition(float delay) : SceneComponent, ITransition
{
    private Tween? call;

    public void Animate(TransitionType transitionType, Action onComplete)
    {
        call?.Cancel();
        call = Stage.Tweens.Call(delay, onComplete).InRealTime();
    }

    public void Cancel(TransitionType transitionType) => call?.Cancel();
}
