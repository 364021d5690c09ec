using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Minions that have nothing to do begin to stroll about, after a moment of rest.</summary>
public sealed class StartWanderingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Wandering))
{
    protected override void Execute(GameEntity minion)
    {
        minion.AddWandering(WanderingSystem.DrawWait(), Vector2.Zero);
    }
}
