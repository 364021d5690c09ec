using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Data;

/// <summary>Removes what was marked in this frame, after everybody else has seen the mark.</summary>
public sealed class DestroyEntitySystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.Destroyed.Added());

    protected override bool Filter(GameEntity entity) => entity.isEnabled;

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            // One may have taken another with it.
            if (entity.isEnabled)
            {
                entity.Destroy();
            }
        }
    }
}
