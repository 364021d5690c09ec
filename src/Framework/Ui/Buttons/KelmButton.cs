using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// The feel of almost every button: it gives way under the finger, springs back, and sounds; a disabled one may shake
/// its head.
/// </summary>
public class KelmButton : SceneComponent, IPressHandler, IReleaseHandler, IClickHandler
{
    private Tween? currentTween;
    private Vector2 initialScale = Vector2.One;
    private bool isDown;

    /// <summary>What is scaled and shaken; the own node unless set.</summary>
    public SceneNode? Target { get; set; }

    public Vector2 DownScale { get; set; } = new(.9f, .9f);

    public float DownTime { get; set; } = Theme.Time.Press;

    public Easing.Functions DownEasing { get; set; } = Easing.Functions.Linear;

    public float UpTime { get; set; } = Theme.Time.Release;

    public Easing.Functions UpEasing { get; set; } = Easing.Functions.ElasticEaseOut;

    /// <summary>The effect of an accepted click; empty for none.</summary>
    public string ClickAudioId { get; set; } = "tap";

    /// <summary>Where the state comes from; the button on the own node unless set.</summary>
    public Button? Button { get; set; }

    /// <summary>Put on the button's target graphic while it is disabled.</summary>
    public Material? GrayscaleMat { get; set; }

    public bool WiggleIfDisabled { get; set; }

    public float WiggleScale { get; set; } = 5f;

    public float WiggleDuration { get; set; } = .5f;

    public bool Interactable
    {
        get => (Button ?? Node.Get<Button>()) is { Interactable: true };
        set
        {
            if ((Button ?? Node.Get<Button>()) is not { } button)
            {
                return;
            }

            if (button.TargetGraphic is { } graphic)
            {
                graphic.Material = value ? null : GrayscaleMat;
            }

            button.Interactable = value;
        }
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        currentTween?.Cancel();
        isDown = Button is not { IsInteractable: false };
        if (isDown)
        {
            Animate(initialScale, DownScale, DownTime, DownEasing);
        }
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        currentTween?.Cancel();
        if (isDown)
        {
            Animate(DownScale, initialScale, UpTime, UpEasing);
        }
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        // The click itself may just have closed the popup, which takes no more input then.
        if (isDown)
        {
            if (ClickAudioId.Length > 0)
            {
                UiHooks.PlayEffect?.Invoke(ClickAudioId, 1f, 1f);
            }
        }
        else if (Button is { Interactable: false } && WiggleIfDisabled)
        {
            Wiggle();
        }
    }

    protected override void OnWake()
    {
        initialScale = Node.Scale;
        Button ??= Node.Get<Button>();
        Target ??= Node;
    }

    /// <summary>A button that goes while pressed must not come back small.</summary>
    protected override void OnDisable()
    {
        currentTween?.Cancel();
        if (isDown)
        {
            Target!.Scale = initialScale;
            isDown = false;
        }
    }

    private void Animate(Vector2 from, Vector2 to, float duration, Easing.Functions ease)
    {
        Target!.Scale = from;
        currentTween = Stage.Tweens.Scale(Target, to, duration).Ease(ease).OnComplete(() => currentTween = null);
    }

    private void Wiggle()
    {
        var (tweens, target, step) = (Stage.Tweens, Target!, WiggleDuration / 5f);
        tweens.CancelAll(target);
        tweens.Sequence(
            null,
            () => tweens.Rotate(target, 2f * WiggleScale, step),
            () => tweens.Rotate(target, -2f * WiggleScale, step),
            () => tweens.Rotate(target, WiggleScale, step),
            () => tweens.Rotate(target, -WiggleScale, step),
            () => tweens.Rotate(target, 0f, step));
    }
}
