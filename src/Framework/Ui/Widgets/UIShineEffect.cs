using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Lets a band of light run across a graphic again and again, and may let something pulse after each run.</summary>
/// <param name="mask">Cuts the band off; it is shown only while the band runs.</param>
/// <param name="effect">The band, hung on the left edge of the mask.</param>
public sealed class UIShineEffect(RectNode mask, RectNode effect) : SceneComponent
{
    private const float FirstPause = .1f;

    private Routine? routine;

    /// <summary>Canvas units a second.</summary>
    public float speed { get; init; } = 1000f;

    /// <summary>Seconds between two runs; without any there is only one.</summary>
    public float cooldown { get; init; }

    public bool pulseAfterShine { get; init; }

    public SceneNode? pulseTarget { get; init; }

    public float pulseDuration { get; init; } = .3f;

    /// <summary>What the target grows by at the height of its pulse.</summary>
    public float pulseScale { get; init; } = .05f;

    protected override void OnEnable()
    {
        mask.Active = false;
        Pulse(0f);
        routine = Stage.Routines.Start(Run(), Node);
    }

    protected override void OnDisable() => routine?.Stop();

    private IEnumerator Run()
    {
        for (var pause = FirstPause; pause > 0f; pause = cooldown)
        {
            yield return Wait.Seconds(pause);
            mask.Active = true;
            for (var x = 0f; x < mask.Width + effect.Width; x += speed * Stage.Clock.DeltaTime)
            {
                effect.AnchoredPosition = new Vector2(x, effect.AnchoredPosition.Y);
                yield return null;
            }

            mask.Active = false;
            for (var time = 0f; pulseAfterShine && time < pulseDuration; time += Stage.Clock.DeltaTime)
            {
                Pulse(1f - MathF.Abs((2f * time / pulseDuration) - 1f));
                yield return null;
            }

            Pulse(0f);
        }
    }

    private void Pulse(float strength)
    {
        if (pulseAfterShine && pulseTarget is not null)
        {
            pulseTarget.Scale = new Vector2(1f + (strength * pulseScale));
        }
    }
}
