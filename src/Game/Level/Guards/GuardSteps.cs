using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>What the states of a guard have in common.</summary>
internal static class GuardSteps
{
    public static void WalkTo(this GameEntity guard, Vector2 target, bool smooth) => guard.Follow(guard.PathTo(target, smooth));

    public static void Follow(this GameEntity guard, List<Vector2> path) => guard.ReplaceSteeringFollowPath(0, path);

    /// <summary>Without points when there is no way.</summary>
    public static List<Vector2> PathTo(this GameEntity guard, Vector2 target, bool smooth) =>
        GameServices.PathService.FindPath(guard.position.value, new Vector3(target, 0), smooth, penalty: false) ?? [];

    /// <summary>Comes to rest, so that he sets off anew in whatever direction he goes next.</summary>
    public static void Halt(this GameEntity guard)
    {
        guard.velocity.velocity = Vector2.Zero;
        if (guard.hasSteeringFollowPath)
        {
            guard.RemoveSteeringFollowPath();
        }
    }

    /// <summary>How much faster than on patrol he moves from now on.</summary>
    public static void SetPace(this GameEntity guard, float multiplier) => guard.movementSpeed.multiplier = multiplier;

    /// <summary>Sends him to look at the place, if his state lets him.</summary>
    public static void SendTo(this GameEntity guard, Vector3 place)
    {
        guard.SendEnemyFSMEvent(EnemyStateEvents.Seek);
        guard.ReplaceSeekTarget(place);
    }

    public static void ForgetTarget(this GameEntity guard)
    {
        if (guard.hasSeekTarget)
        {
            guard.RemoveSeekTarget();
        }
    }
}
