using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A generator that is merged hands out what it has made before it goes.</summary>
public sealed class MergeGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Merged))
{
    protected override void Execute(GameEntity entity)
    {
        entity.isCollectGenerator |= entity.generator.actionStorage.Count > 0;
    }
}
