using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Wakes those who slept in a home that is gone, with the strength they have, and stops those on their way there.</summary>
public sealed class DestroyHomeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Home, GameMatcher.Destroyed))
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> walking = contexts.game.GetGroup(GameMatcher.GoToHome);

    protected override void Execute(GameEntity home)
    {
        var queue = home.home.queue;
        for (var i = queue.Count - 1; i >= 0; i--)
        {
            // When the camp is cleared, the sleepers go with the home.
            if (gameContext.GetEntityWithUniqueId(queue[i]) is { isDestroyed: false, hasSleeping: true } minion)
            {
                minion.Wake(home);
            }

            queue.RemoveAt(i);
        }

        foreach (var minion in walking)
        {
            if (minion.goToHome.homeEntity == home)
            {
                Minions.Release(minion);
            }
        }
    }
}
