using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Light that gathers where objects merge, and runs out in a wave when they have met. It goes back to the pool by itself.
/// </summary>
public sealed class DistortionEffect : SceneComponent, IStepped
{
    private float currentTime;
    private bool charging;

    public required SpriteRenderer DistortionSprite { get; init; }

    /// <summary>Seconds.</summary>
    public float Time { get; init; } = .5f;

    /// <summary>How wide the light is, by the fraction of its time.</summary>
    public required Func<float, float> Curve { get; init; }

    /// <summary>The fraction of the time at which it is brightest.</summary>
    public required float Peak { get; init; }

    public void StartAnimation()
    {
        charging = true;
        currentTime = 0f;
        Show(0f);
    }

    public void ResetDistortion()
    {
        charging = false;
        SceneObjectPool.Instance.PoolObject(Node);
    }

    public void Step()
    {
        if (!charging)
        {
            return;
        }

        currentTime += Stage.Clock.DeltaTime;
        Show(currentTime / Time);
        if (currentTime / Time > 1f)
        {
            ResetDistortion();
        }
    }

    protected override void OnReset() => (charging, currentTime) = (false, 0f);

    private void Show(float fraction)
    {
        fraction = Math.Clamp(fraction, 0f, 1f);
        DistortionSprite.Node.Scale = new Vector2(Curve(fraction));
        DistortionSprite.Alpha = fraction < Peak ? fraction / Peak : (1f - fraction) / (1f - Peak);
    }
}
