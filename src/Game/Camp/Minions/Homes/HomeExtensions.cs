using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What the systems and screens around homes have in common.</summary>
public static class HomeExtensions
{
    private const float WakingDistance = .5f;

    /// <summary>
    /// The first in the home's queue that exists; null when nobody sleeps there. Names that nobody has can be struck off the
    /// queue, which is reported.
    /// </summary>
    public static GameEntity? GetNextSleepingEntity(this GameEntity homeEntity, bool removeIfNotExists)
    {
        if (homeEntity is not { hasHome: true, home.queue: { } queue })
        {
            return null;
        }

        GameEntity? next = null;
        var unknown = 0;
        while (unknown < queue.Count && (next = Contexts.sharedInstance.game.GetEntityWithUniqueId(queue[unknown])) == null)
        {
            unknown++;
        }

        if (unknown > 0 && removeIfNotExists)
        {
            var names = string.Join(", ", queue.Take(unknown));
            queue.RemoveRange(0, unknown);
            homeEntity.AnnounceHome();
            ErrorReporting.RecordException("Unique id error", "Cannot find sleeping entity(s) with uid: " + names);
        }

        return next;
    }

    /// <summary>How much stamina the sleeper still misses.</summary>
    public static int GetMissingStamina(this GameEntity minion) =>
        ConfigManager.Of(minion).harvesterConfig.stamina - minion.harvester.currentStamina;

    /// <summary>Announces what was changed in place.</summary>
    internal static void AnnounceHome(this GameEntity homeEntity)
    {
        var home = homeEntity.home;
        homeEntity.ReplaceHome(home.queue, home.timer);
    }

    /// <summary>Lets the minion step out of the home, ready for work.</summary>
    internal static void Wake(this GameEntity minion, GameEntity homeEntity)
    {
        minion.RemoveSleeping();
        var side = RandomSource.Shared.PointOnSphere() * WakingDistance;
        minion.ReplacePosition(homeEntity.position.value + new Vector3(side.X, side.Y, 0));
        CampBoard.ShowView(minion);
        Minions.Release(minion);
    }
}
