using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>A tap on a generator collects what it has made.</summary>
public sealed class TapGeneratorSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Tapped).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasGenerator: true, isTapped: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.isCollectGenerator |= entity.generator.actionStorage.Count > 0;
            entity.isTapped = false;
        }
    }
}
