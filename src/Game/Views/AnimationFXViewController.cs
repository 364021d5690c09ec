using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A view that ends its entity, and with it itself, after a fixed time.</summary>
public sealed class AnimationFXViewController : BaseViewController
{
    public required float DestroyTime { get; init; }

    public override void Show(Entity entity)
    {
        base.Show(entity);
        gameEntity!.AddDestroyTimer(DestroyTime);
        Node.Get<ClipPlayer>()?.Play(LevelClips.Burst);
    }
}
