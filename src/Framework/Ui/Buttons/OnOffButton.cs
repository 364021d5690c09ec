using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>A switch whose knob slides. The knob hangs on the left end of its track and is half as wide as the track is long.</summary>
public sealed class OnOffButton(RectNode knob, float animationSpeed) : SceneComponent
{
    private Button? button;
    private Routine? slide;

    public delegate void ChangeEvent(bool isOn);

    /// <summary>Hears every switch that the player makes.</summary>
    public event ChangeEvent? onChange;

    /// <summary>Shows the state; called before the knob moves.</summary>
    public Action<bool>? Look { get; set; }

    public bool IsOn { get; private set; }

    public void SetValue(bool isOn)
    {
        IsOn = isOn;
        slide?.Stop();
        slide = null;
        Look?.Invoke(isOn);
        var target = isOn ? knob.Width : 0f;
        if (Node.ActiveInHierarchy)
        {
            slide = Stage.Routines.Start(Slide(target), Node);
        }
        else
        {
            Place(target);
        }
    }

    protected override void OnWake()
    {
        button = Node.Get<Button>();
        if (button is not null)
        {
            button.Clicked += OnClicked;
        }
    }

    /// <summary>The slide ends with its node; the knob must not stand half-way when it comes back.</summary>
    protected override void OnDisable() => Place(IsOn ? knob.Width : 0f);

    protected override void OnDestroy()
    {
        if (button is not null)
        {
            button.Clicked -= OnClicked;
        }
    }

    private void OnClicked()
    {
        SetValue(!IsOn);
        onChange?.Invoke(IsOn);
    }

    private void Place(float x) => knob.AnchoredPosition = new Vector2(x, knob.AnchoredPosition.Y);

    private IEnumerator Slide(float target)
    {
        while (knob.AnchoredPosition.X != target)
        {
            yield return null;
            var x = knob.AnchoredPosition.X;
            var step = animationSpeed * Stage.Clock.DeltaTime;
            Place(step >= MathF.Abs(target - x) ? target : x + (MathF.Sign(target - x) * step));
        }

        slide = null;
    }
}
