using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// The feel of almost every button: it gives way under the finger, springs back, and sounds; a disabled one may shake
/// its head. <see cref="Kit.AddButton"/> gives it to a node.
/// </summary>
public class KelmButton : SceneComponent, IPressHandler, IReleaseHandler, IClickHandler
{
    private Tween? currentTween;
    private Vector2 initialScale = Vector2.One;
    private bool isDown;

    /// <summary>What is scaled and shaken; the own node unless set.</summary>
    public SceneNode? target { get; set; }

    public Vector2 downScale { get; set; } = new(.9f, .9f);

    public float downTime { get; set; } = Theme.Time.Press;

    public Easing.Functions downEasing { get; set; } = Easing.Functions.Linear;

    public float upTime { get; set; } = Theme.Time.Release;

    public Easing.Functions upEasing { get; set; } = Easing.Functions.ElasticEaseOut;

    /// <summary>The effect of an accepted click; empty for none.</summary>
    public string clickAudioId { get; set; } = "tap";

    /// <summary>Where the state comes from; the button on the own node unless set.</summary>
    public Button? button
    {
        get => field ??= Node.Get<Button>();
        set;
    }

    /// <summary>Put on the button's target graphic while it is disabled.</summary>
    public Material? grayscaleMat { get; set; }

    public bool wiggleIfDisabled { get; set; }

    public float wiggleScale { get; set; } = 5f;

    public float wiggleDuration { get; set; } = .5f;

    public bool Interactable
    {
        get => button is { Interactable: true };
        set
        {
            if (button is null)
            {
                return;
            }

            if (button.TargetGraphic is { } graphic)
            {
                graphic.Material = value ? null : grayscaleMat;
            }

            button.Interactable = value;
        }
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        currentTween?.Cancel();
        isDown = button is not { IsInteractable: false };
        if (isDown)
        {
            Animate(initialScale, downScale, downTime, downEasing);
        }
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        currentTween?.Cancel();
        if (isDown)
        {
            Animate(downScale, initialScale, upTime, upEasing);
        }
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (button is not { IsInteractable: false })
        {
            if (clickAudioId.Length > 0)
            {
                UiHooks.PlayEffect?.Invoke(clickAudioId, 1f, 1f);
            }
        }
        else if (button is { Interactable: false } && wiggleIfDisabled)
        {
            Wiggle();
        }
    }

    protected override void OnWake()
    {
        initialScale = Node.Scale;
        target ??= Node;
    }

    /// <summary>A button that goes while pressed must not come back small.</summary>
    protected override void OnDisable()
    {
        currentTween?.Cancel();
        if (isDown)
        {
            target!.Scale = initialScale;
            isDown = false;
        }
    }

    private void Animate(Vector2 from, Vector2 to, float duration, Easing.Functions ease)
    {
        target!.Scale = from;
        currentTween = Stage.Tweens.Scale(target, to, duration).Ease(ease).OnComplete(() => currentTween = null);
    }

    private void Wiggle()
    {
        var (tweens, node, step) = (Stage.Tweens, target!, wiggleDuration / 5f);
        tweens.CancelAll(node);
        tweens.Sequence(
            null,
            () => tweens.Rotate(node, 2f * wiggleScale, step),
            () => tweens.Rotate(node, -2f * wiggleScale, step),
            () => tweens.Rotate(node, wiggleScale, step),
            () => tweens.Rotate(node, -wiggleScale, step),
            () => tweens.Rotate(node, 0f, step));
    }
}
