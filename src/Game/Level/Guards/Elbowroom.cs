using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Guards keep apart: two who stand on each other look like one.</summary>
internal static class Elbowroom
{
    private const float Size = .7f;

    private static readonly Matcher<GameEntity> guards = GameMatcher.AllOf(GameMatcher.Enemy).NoneOf(GameMatcher.Destroyed);

    /// <summary>Whether a guard stands there or is on his way there, other than the one who is at the given position now.</summary>
    public static bool IsTaken(Vector2 place, Vector2 position)
    {
        foreach (var other in Contexts.sharedInstance.game.GetGroup(guards))
        {
            var at = other.position.value.Flat();
            var goal = other is { hasSteeringFollowPath: true, steeringFollowPath.path: [.., var last] } ? last : at;
            if (at != position && Vector2.DistanceSquared(goal, place) < Size * Size)
            {
                return true;
            }
        }

        return false;
    }
}
