/*
 * When an object is both bubbled and destroyed, looks up its bubble by uid and takes the object's
 * own id out of it.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Takes objects that are destroyed out of their bubbles.</summary>
public sealed class DestroyBubbledObjectSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Bubbled, GameMatcher.Destroyed))
{
    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(GameEntity entity)
    {
        // A bubble that is gone, or has lost its bubble component, needs no update.
        if (gameContext.GetEntityWithUniqueId(entity.bubbled.bubbleUid) is { hasBubble: true } bubble)
        {
            bubble.RemoveFromBubble(entity.uniqueId.id);
        }
    }
}
