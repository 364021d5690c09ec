using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Removes what was marked in this frame, after everybody else has seen the mark.</summary>
public sealed class DestroyEntitySystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.Destroyed)
{
    protected override void Execute(GameEntity entity)
    {
        // One may have taken another with it.
        if (entity.isEnabled)
        {
            entity.Destroy();
        }
    }
}
