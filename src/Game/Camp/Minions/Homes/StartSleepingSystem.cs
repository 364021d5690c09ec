using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Lets minions that have reached their home sleep there.</summary>
public sealed class StartSleepingSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.GoToHome, GameMatcher.DestinationReached).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasGoToHome: true, isDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var minion in entities)
        {
            var home = minion.goToHome.homeEntity;
            if (home is not { isEnabled: true, isDestroyed: false, hasHome: true })
            {
                // Free again, it looks for another home in the next frame.
                minion.ReplaceHarvester(minion.harvester.currentStamina);
                Minions.Release(minion);
                continue;
            }

            minion.RemoveGoToHome();
            minion.isDestroyView = true;
            minion.AddSleeping(home.uniqueId.id);
            home.home.queue.Add(minion.uniqueId.id);
            home.AnnounceHome();
        }
    }
}
