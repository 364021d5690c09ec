using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.UI;

/// <summary>Plays one clip when the screen comes and another when it goes; a third may play in between.</summary>
public sealed class AnimationTransition(Clip inClip, Clip outClip, Clip? idleClip = null) : SceneComponent, ITransition
{
    private ClipPlayer? anim;
    private Routine? wait;

    public void Animate(TransitionType transitionType, Action onComplete)
    {
        Cancel(transitionType);
        switch (transitionType)
        {
            case TransitionType.Appear:
                Play("in", () =>
                {
                    if (idleClip is not null)
                    {
                        anim!.Play("idle");
                    }

                    onComplete();
                });
                break;
            case TransitionType.Disappear:
                Play("out", onComplete);
                break;
        }
    }

    public void Cancel(TransitionType transitionType)
    {
        Initialize();
        wait?.Stop();
        wait = null;
        anim!.Stop();
    }

    private void Initialize()
    {
        if (anim is not null)
        {
            return;
        }

        Clip[] clips = [inClip with { Name = "in" }, outClip with { Name = "out" }];
        anim = Node.Add(new ClipPlayer(idleClip is null ? clips : [.. clips, idleClip with { Name = "idle" }]) { UsesRealTime = true });
    }

    private void Play(string clip, Action onEnd)
    {
        anim!.Play(clip);

        // Without an owner: a screen that is hidden half-way must still be told that it has come or gone.
        var routine = Stage.Routines.Start(WaitForEnd(clip, onEnd));
        if (routine.IsRunning)
        {
            wait = routine;
        }
    }

    private IEnumerator WaitForEnd(string clip, Action onEnd)
    {
        while (anim!.IsPlaying && Node.ActiveInHierarchy)
        {
            yield return null;
        }

        if (anim.IsPlaying)
        {
            anim.Time = anim.LengthOf(clip);
            anim.Stop();
        }

        wait = null;
        onEnd();
    }
}
