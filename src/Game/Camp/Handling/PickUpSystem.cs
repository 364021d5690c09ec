using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>An object that is picked up again in the frame in which it was let go stays in the hand.</summary>
public sealed class PickUpSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.PickUp, GameMatcher.Position).Added());

    protected override bool Filter(GameEntity entity) => entity.isPickUp;

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.isPutDown = false;
        }
    }
}
