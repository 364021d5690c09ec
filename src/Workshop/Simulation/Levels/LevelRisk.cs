using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Guesses who will see Moth on a way, from where the guards were last seen and went.</summary>
internal sealed class LevelRisk(Stage stage, LevelSight sight, LevelHabits habits)
{
    private const float Step = .15f;
    private const float Sight = 3.25f;
    private const float HalfAngle = 42.5f;

    /// <summary>Further ahead nobody can tell where a guard will be.</summary>
    private const float Foresight = 1.2f;

    /// <summary>How long a place is to stay quiet.</summary>
    private const float Rest = 1.5f;

    /// <summary>Guards never stand for longer: nobody fears the place where one was before.</summary>
    private const float Memory = 4;

    private static readonly int walls = CollisionLayers.Mask("Obstacle");

    private readonly List<SeenGuard> minded = [];

    /// <summary>Seconds in sight along the way, and for a while at its end.</summary>
    /// <param name="path">From where Moth is.</param>
    /// <param name="speed">Of Moth.</param>
    /// <param name="isStaying">Not when something is to happen at the end of the way.</param>
    /// <param name="horizon">How many seconds matter.</param>
    public float Exposure(List<Vector2> path, float speed, bool isStaying, float horizon = 4)
    {
        minded.Clear();
        var remembered = sight.Guards.Where(guard => stage.Clock.Time - guard.Time < Memory);
        minded.AddRange(remembered.OrderBy(guard => Vector2.DistanceSquared(guard.Place, path[0])).Take(habits.Attention));
        var (exposure, time, length) = (0f, 0f, Length(path));
        var end = MathF.Min((length / speed) + (isStaying ? Rest : 0), horizon);
        for (; time <= end; time += Step)
        {
            var place = PointAt(path, time * speed);
            foreach (var guard in minded)
            {
                exposure += Sees(guard, place, time) ? Step : 0;
            }
        }

        return exposure;
    }

    public bool IsWallBetween(Vector2 from, Vector2 to) => stage.Physics.Linecast(from, to, walls, out _);

    public static float Length(List<Vector2> path)
    {
        var length = 0f;
        for (var i = 1; i < path.Count; i++)
        {
            length += Vector2.Distance(path[i - 1], path[i]);
        }

        return length;
    }

    public static Vector2 PointAt(List<Vector2> path, float way)
    {
        for (var i = 1; i < path.Count; i++)
        {
            var part = Vector2.Distance(path[i - 1], path[i]);
            if (way < part)
            {
                return Vector2.Lerp(path[i - 1], path[i], way / part);
            }

            way -= part;
        }

        return path[^1];
    }

    private bool Sees(SeenGuard guard, Vector2 place, float time)
    {
        var eyes = guard.Place + (guard.Motion * MathF.Min(time, Foresight));
        var way = place - eyes;
        var distance = way.Length();
        // The further ahead, the less one can be sure.
        var doubt = habits.Distance * (1 + time);
        if (guard.IsAttacking || distance > Sight + doubt)
        {
            // Who shoots turns with Moth, and shoots as far as he can see it.
            return guard.IsAttacking && !IsWallBetween(eyes, place);
        }

        // The same distance is a wider angle from close by.
        var margin = float.RadiansToDegrees(doubt / MathF.Max(distance, .5f));
        return MathF.Abs(MathF.IEEERemainder(way.Bearing() - guard.Facing, 360)) < HalfAngle + margin && !IsWallBetween(eyes, place);
    }
}
