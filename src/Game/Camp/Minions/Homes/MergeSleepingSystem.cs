/*
 * When a sleeper is merged, finds its home by the id kept in its sleeping component and strikes
 * the minion's own id off the queue. A home that cannot be found is reported instead.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Takes sleepers that were merged out of the queue of their home.</summary>
public sealed class MergeSleepingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Sleeping, GameMatcher.Merged))
{
    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(GameEntity minion)
    {
        var (uid, homeUid) = (minion.uniqueId.id, minion.sleeping.homeUid);
        if (gameContext.GetEntityWithUniqueId(homeUid) is { hasHome: true } home)
        {
            home.home.queue.Remove(uid);
            // The queue was changed in place, so the home component must be replaced for others to
            // notice.
            home.AnnounceHome();
        }
        else
        {
            ErrorReporting.RecordException(
                "Doesn't exists", $"[Entity {minion.creationIndex} | {uid}] Home entity with unique id '{homeUid}' doesn't exists.");
        }
    }
}
