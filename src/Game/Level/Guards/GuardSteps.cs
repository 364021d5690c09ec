using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>What the states of a guard have in common.</summary>
internal static class GuardSteps
{
    public static void Halt(this GameEntity guard)
    {
        if (guard.hasSteeringFollowPath)
        {
            guard.RemoveSteeringFollowPath();
        }
    }

    /// <summary>Sends him to look at the place, if his state lets him.</summary>
    public static void SendTo(this GameEntity guard, Vector3 place)
    {
        guard.SendEnemyFSMEvent(EnemyStateEvents.Seek);
        guard.ReplaceSeekTarget(place);
    }
}
