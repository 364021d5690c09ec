using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>The rock around a level. It goes on far beyond what its entity asks for, as windows may be wide.</summary>
public sealed class BackgroundViewController(SpriteRenderer spriteRenderer) : BaseViewController
{
    /// <summary>Blocks reach so far over the cell behind them; their tops and the rock are one.</summary>
    public const float Rise = .28f;

    /// <summary>With the half cells that entities ask for, whole cells of the board.</summary>
    private const float Beyond = 24.5f;

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        spriteRenderer.Size = ((GameEntity)entity).background.size + new Vector2(2f * Beyond);
    }
}
