using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A guard as somebody remembers him.</summary>
internal readonly record struct SeenGuard(GameEntity Entity, Vector2 Place, Vector2 Motion, float Facing, bool IsAttacking, bool HasShield, double Time);

/// <summary>What a person knows of a level: what the screen has shown, a moment late. Things stay where they were; guards do not.</summary>
internal sealed class LevelSight(Stage stage)
{
    /// <summary>Between seeing and doing.</summary>
    private const int ReactionFrames = 15;

    /// <summary>Whoever flies after a mark goes so far beyond the screen.</summary>
    private const float BeyondEdge = 2;

    private const float Memory = 6;

    private readonly GameContext game = Contexts.sharedInstance.game;
    private readonly Group<GameEntity> standing = Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy).NoneOf(GameMatcher.Destroyed));
    private readonly Group<GameEntity> finds = Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Drop).NoneOf(GameMatcher.Destroyed, GameMatcher.Collected));
    private readonly Group<GameEntity> marks = Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Indicator).NoneOf(GameMatcher.Destroyed));
    private readonly Queue<List<SeenGuard>> coming = [];
    private readonly Dictionary<GameEntity, SeenGuard> guards = [];

    /// <summary>Where they were last seen.</summary>
    public IReadOnlyCollection<SeenGuard> Guards => guards.Values;

    /// <summary>Keys and finds that have been on the screen and are still there.</summary>
    public HashSet<GameEntity> Things { get; } = [];

    public void Forget()
    {
        coming.Clear();
        guards.Clear();
        Things.Clear();
    }

    /// <summary>Call it once a frame.</summary>
    public void Look()
    {
        var now = stage.Clock.Time;
        var seen = new List<SeenGuard>();
        foreach (var guard in standing)
        {
            if (IsOnScreen(guard.position.value.Flat()))
            {
                seen.Add(new SeenGuard(
                    guard, guard.position.value.Flat(), guard.hasSteeringFollowPath ? guard.velocity.velocity : Vector2.Zero,
                    guard.rotation.angle, guard.isEnemyAttackState, guard.isShield, now));
            }
        }

        foreach (var thing in finds)
        {
            if (IsOnScreen(thing.position.value.Flat()))
            {
                Things.Add(thing);
            }
        }

        Things.RemoveWhere(static thing => !thing.isEnabled || thing.isDestroyed || thing.isCollected);
        coming.Enqueue(seen);
        if (coming.Count > ReactionFrames)
        {
            Notice(coming.Dequeue());
        }
    }

    /// <summary>A little beyond the brightest mark at the edge of the screen. Null when there is none.</summary>
    public Vector2? FindMarked()
    {
        var drone = game.playerEntity!.position.value;
        if (marks.MinBy(mark => Vector3.DistanceSquared(mark.indicator.enemy.position.value, drone)) is not { } brightest)
        {
            return null;
        }

        var place = brightest.position.value.Flat();
        return place + (Vector2.Normalize(brightest.indicator.enemy.position.value.Flat() - place) * BeyondEdge);
    }

    /// <summary>Guards walk on: after a while a mark tells more about where they are than memory does.</summary>
    public bool IsForgotten(SeenGuard guard) => marks.Count > 0 && Age(guard) > Memory;

    /// <summary>Seconds since he was seen.</summary>
    public float Age(SeenGuard guard) => (float)(stage.Clock.Time - guard.Time);

    public bool IsOnScreen(Vector2 place)
    {
        var view = game.camera.comp.WorldToViewport(place);
        return view is { X: > 0 and < 1, Y: > 0 and < 1 };
    }

    private void Notice(List<SeenGuard> seen)
    {
        foreach (var (guard, memory) in guards)
        {
            // Whoever is not where he was has gone on, or has fallen.
            if (IsOnScreen(memory.Place) || !IsUp(guard))
            {
                guards.Remove(guard);
            }
        }

        foreach (var guard in seen)
        {
            if (IsUp(guard.Entity))
            {
                guards[guard.Entity] = guard;
            }
        }
    }

    private static bool IsUp(GameEntity guard) => guard is { isEnabled: true, isDestroyed: false };
}
