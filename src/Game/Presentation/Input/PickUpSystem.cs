using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>An object that is picked up again in the frame in which it was let go stays in the hand.</summary>
public sealed class PickUpSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.PickUp, GameMatcher.Position))
{
    protected override void Execute(GameEntity entity)
    {
        entity.isPutDown = false;
    }
}
