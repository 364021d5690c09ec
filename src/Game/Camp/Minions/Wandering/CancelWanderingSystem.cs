using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Ends the stroll of minions that have something to do.</summary>
public sealed class CancelWanderingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Wandering, GameMatcher.Available).Removed())
{
    protected override bool Filter(GameEntity entity) => entity is { hasWandering: true, isAvailable: false };

    protected override void Execute(GameEntity minion)
    {
        minion.RemoveWandering();
    }
}
