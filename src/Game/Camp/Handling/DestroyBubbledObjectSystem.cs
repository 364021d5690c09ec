using Quorvel.Ecs;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Takes objects that are destroyed out of their bubbles.</summary>
public sealed class DestroyBubbledObjectSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly GameContext gameContext = contexts.game;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Bubbled, GameMatcher.Destroyed).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasBubbled: true, isDestroyed: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (gameContext.GetEntityWithUniqueId(entity.bubbled.bubbleUid) is { hasBubble: true } bubble)
            {
                bubble.RemoveFromBubble(entity.uniqueId.id);
            }
        }
    }
}
