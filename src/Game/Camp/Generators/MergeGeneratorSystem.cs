using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>A generator that is merged hands out what it has made before it goes.</summary>
public sealed class MergeGeneratorSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Merged).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasGenerator: true, isMerged: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.isCollectGenerator |= entity.generator.actionStorage.Count > 0;
        }
    }
}
