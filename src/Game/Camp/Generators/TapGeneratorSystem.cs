using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A tap on a generator collects what it has made.</summary>
public sealed class TapGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Tapped))
{
    protected override void Execute(GameEntity entity)
    {
        entity.isCollectGenerator |= entity.generator.actionStorage.Count > 0;
        entity.isTapped = false;
    }
}
