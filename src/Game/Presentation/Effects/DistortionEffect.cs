using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>The wave that runs out from where objects have merged. It goes back to the pool by itself.</summary>
public sealed class DistortionEffect : SceneComponent, IStepped
{
    private const float Depth = -1.1f;

    private float currentTime;
    private bool charging;

    public required SpriteRenderer DistortionSprite { get; init; }

    /// <summary>Seconds.</summary>
    public float Time { get; init; } = .5f;

    /// <summary>How far the wave has run, by the fraction of its time.</summary>
    public required Func<float, float> Curve { get; init; }

    /// <summary>Lets a wave run out from a point of the world. A world without views has none.</summary>
    public static void Play(Vector2 position)
    {
        if (Templates.Find(Constants.ResourceKey.DISTORTION_EFFECT) is not { } template)
            return;
        var node = SceneObjectPool.Instance.GetObject(template);
        node.Parent = Stage.Current.Root;
        node.Position = new Vector3(position, Depth);
        node.Active = true;
        node.Get<DistortionEffect>()!.StartAnimation();
    }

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
