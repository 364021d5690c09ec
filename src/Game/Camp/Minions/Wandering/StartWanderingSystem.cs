using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Minions that have nothing to do begin to stroll about, after a moment of rest.</summary>
public sealed class StartWanderingSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Wandering).Added());

    protected override bool Filter(GameEntity entity) => entity is { isAvailable: true, hasHarvester: true, hasWandering: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var minion in entities)
        {
            minion.AddWandering(WanderingSystem.DrawWait(), Vector2.Zero);
        }
    }
}
