using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>The wave that runs out from where objects have merged. It goes back to the pool by itself.</summary>
public sealed class DistortionEffect : SceneComponent, IStepped
{
    private float currentTime;
    private bool charging;

    public required SpriteRenderer DistortionSprite { get; init; }

    /// <summary>Seconds.</summary>
    public float Time { get; init; } = .5f;

    /// <summary>How far the wave has run, by the fraction of its time.</summary>
    public required Func<float, float> Curve { get; init; }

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
            return;
        currentTime += Stage.Clock.DeltaTime;
        Show(currentTime / Time);
        if (currentTime / Time > 1f)
            ResetDistortion();
    }

    protected override void OnReset() => (charging, currentTime) = (false, 0f);

    private void Show(float fraction)
    {
        var way = Curve(Math.Clamp(fraction, 0f, 1f));
        DistortionSprite.Node.Scale = new Vector2(way);
        DistortionSprite.Alpha = 1f - (way * way);
    }
}
