using Quorvel.Ecs;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>The ground below a level, as large as its entity says.</summary>
public sealed class BackgroundViewController(SpriteRenderer spriteRenderer) : BaseViewController
{
    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        spriteRenderer.Size = ((GameEntity)entity).background.size;
    }
}
