/*
 * Makes its node swell and shrink back once when FloatingImageManager reports an arrival for its
 * target id. It listens only from OnEnable to OnDisable, and OnArrival merely starts the pulse
 * that Step then plays.
 */
using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A counter that pulses when an image reaches it.</summary>
public sealed class FloatingImageReachScaler(string targetId) : SceneComponent, IStepped
{
    private string targetId = targetId;
    private Vector2 startScale;
    private float currentTime;
    private bool isAnimating;

    public Vector2 MaxScale { get; init; } = new(1.15f);

    public float AnimationTime { get; init; } = .2f;

    public void ChangeTargetId(string id)
    {
        // The old id must still be in the field here, as the listener is stored under it.
        FloatingImageManager.Instance.RemoveTargetListener(targetId, OnArrival);
        targetId = id;
        FloatingImageManager.Instance.AddTargetListener(id, OnArrival);
    }

    public void Step()
    {
        if (!isAnimating)
        {
            return;
        }

        currentTime += Stage.Clock.DeltaTime;
        var f = currentTime / AnimationTime;
        isAnimating = f < 1f;
        // A triangle over the time: f of .25 is halfway to MaxScale, .5 reaches it, and the end
        // restores the exact resting scale.
        Node.Scale = isAnimating ? Vector2.Lerp(startScale, MaxScale, 1f - MathF.Abs((2f * f) - 1f)) : startScale;
    }

    protected override void OnWake() => startScale = Node.Scale;

    protected override void OnEnable() => FloatingImageManager.Instance.AddTargetListener(targetId, OnArrival);

    protected override void OnDisable()
    {
        FloatingImageManager.Instance.RemoveTargetListener(targetId, OnArrival);
        // A pulse cut short would otherwise leave the node enlarged.
        Node.Scale = startScale;
        isAnimating = false;
    }

    private void OnArrival()
    {
        // Arrivals during a pulse are dropped, so a quick series does not keep restarting it.
        if (isAnimating)
        {
            return;
        }

        currentTime = 0f;
        isAnimating = true;
    }
}
