using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>How far and how fast hovering things bob, shared by many of them.</summary>
public sealed record IdleAnimationPreset(float Amplitude = .06f, float Speed = .5f);

/// <summary>Lets the graphics of a camp object bob up and down.</summary>
public sealed class IdleAnimation(IdleAnimationPreset? preset = null) : SceneComponent, ICampObjectView, IStepped
{
    private static readonly IdleAnimationPreset Default = new();

    private readonly IdleAnimationPreset preset = preset ?? Default;
    private GameEntity? e;
    private float t;

    public void Show(GameEntity entity) => e = entity;

    public void Destroy(GameEntity entity) => e = null;

    public void Step()
    {
        if (e is null)
        {
            return;
        }

        t += Stage.Clock.DeltaTime;
        Node.Position = new Vector3(0f, MathF.Sin(t * MathF.PI * preset.Speed) * preset.Amplitude, 0f);
    }
}
