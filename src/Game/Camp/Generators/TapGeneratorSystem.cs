using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A tap on a generator collects what it has made, or asks whether it may begin when all is there for it.</summary>
public sealed class TapGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Tapped))
{
    protected override void Execute(GameEntity entity)
    {
        var hasProducts = entity.generator.actionStorage.Count > 0;
        entity.isCollectGenerator |= hasProducts;
        if (!hasProducts && entity.CanBeFed())
        {
            GeneratorPopup.Open(entity);
        }

        entity.isTapped = false;
    }
}
