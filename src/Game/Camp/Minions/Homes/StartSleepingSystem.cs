using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lets minions that have reached their home sleep there.</summary>
public sealed class StartSleepingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.GoToHome, GameMatcher.DestinationReached))
{
    protected override bool Filter(GameEntity entity) => entity is { hasGoToHome: true, isDestroyed: false };

    protected override void Execute(GameEntity minion)
    {
        var home = minion.goToHome.homeEntity;
        if (home is not { isEnabled: true, isDestroyed: false, hasHome: true })
        {
            // Free again, it looks for another home in the next frame.
            minion.ReplaceHarvester(minion.harvester.currentStamina);
            Minions.Release(minion);
            return;
        }

        minion.RemoveGoToHome();
        minion.isDestroyView = true;
        minion.AddSleeping(home.uniqueId.id);
        home.home.queue.Add(minion.uniqueId.id);
        home.AnnounceHome();
    }
}
