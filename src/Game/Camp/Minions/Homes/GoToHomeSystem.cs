/*
 * Runs when a harvester becomes available or a usable home appears, and then goes over all free
 * minions, not just the entities that triggered it, since a new home can serve minions that were
 * left waiting. Each exhausted one is sent off and marked with its home.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Sends minions without stamina to the home with the shortest queue. Those that find none stay awake until there is one.
/// </summary>
public sealed class GoToHomeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game,
        GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Sleeping, GameMatcher.Dragging).Added(),
        GameMatcher.AllOf(GameMatcher.Home, GameMatcher.CampObject).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject, GameMatcher.Bubbled).Added())
{
    private readonly Group<GameEntity> homes =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Home).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject, GameMatcher.Bubbled));

    private readonly Group<GameEntity> free = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Sleeping, GameMatcher.Dragging, GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        if (homes.Count == 0)
        {
            return;
        }

        foreach (var minion in free)
        {
            // Stamina is tested first, so homes are searched only for exhausted minions.
            if (minion.harvester.currentStamina > 0 || FindHome() is not { } home)
            {
                continue;
            }

            Minions.Send(minion, home);
            minion.AddGoToHome(home);
        }
    }

    private GameEntity? FindHome()
    {
        GameEntity? best = null;
        foreach (var home in homes)
        {
            // Ties keep the home found first. Minions still on their way do not count, because
            // they join the queue on arrival.
            if (best == null || home.home.queue.Count < best.home.queue.Count)
            {
                best = home;
            }
        }

        return best;
    }
}
