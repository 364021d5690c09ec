using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>
/// Gives minions something to do and takes it from them. Nothing else says whether a minion is free, so that none is ever
/// idle and yet not to be had.
/// </summary>
public static class Minions
{
    /// <summary>Those that could be called to a job.</summary>
    internal static readonly Matcher<GameEntity> Free = GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available)
        .NoneOf(GameMatcher.HarvestTarget, GameMatcher.GoToPoint, GameMatcher.Sleeping, GameMatcher.Carrying);

    /// <summary>Whether one has nothing to do and strength left.</summary>
    public static bool IsAnyFree()
    {
        foreach (var minion in Contexts.sharedInstance.game.GetGroup(Free))
        {
            if (MergeRules.IsFree(minion) && minion.harvester.currentStamina > 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Ends the minion's way and its work, and makes it free for the next job. The carried object and the bed are left first,
    /// by whoever calls.
    /// </summary>
    public static void Release(GameEntity minion)
    {
        if (minion.hasHarvestTarget)
        {
            minion.RemoveHarvestTarget();
        }

        if (minion.hasGoToHome)
        {
            minion.RemoveGoToHome();
        }

        if (minion.hasGoToPoint)
        {
            minion.RemoveGoToPoint();
        }

        minion.isAvailable = true;
    }

    /// <summary>The minion has understood.</summary>
    public static void Confirm() => AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.MINION_CONFIRM, 1, 1);

    /// <summary>Lets the minion walk towards the target and stop so far before it; it is no longer free.</summary>
    public static void Send(GameEntity minion, GameEntity target, float stopDistance = 0)
    {
        var (start, end) = (minion.position.value.Flat(), target.position.value.Flat());
        var points = CampBoard.Grid is { } grid && !Looks.Of(minion.id.value).Flies ? LandWays.Find(grid, start, end) : [start];
        var way = end - points[^1];
        if (stopDistance > 0 && way != Vector2.Zero)
        {
            way -= Vector2.Normalize(way) * stopDistance;
        }

        points.Add(points[^1] + way);
        minion.ReplaceGoToPoint(end, points, false);
        minion.isAvailable = false;
    }

    /// <summary>The rank of a minion, or of an object that it could harvest.</summary>
    public static int LevelOf(GameEntity entity) =>
        ConfigManager.GetConfigEntity(entity) is { hasObjectConfig: true } config ? config.objectConfig.level : 0;

    /// <summary>Whether a job has used the minion up to the end: it does nothing any more, but nobody has released it yet.</summary>
    internal static bool IsDone(GameEntity minion) => minion is
    {
        isEnabled: true, hasHarvester: true, isAvailable: false, hasHarvestTarget: false, hasCarrying: false, hasGoToHome: false, hasSleeping: false,
    };
}
