using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Plays a level with one finger: strikes guards from behind, fetches keys, hides when somebody comes. Sees only what the screen
/// shows, a quarter of a second late, and taps at most three times a second.
/// </summary>
internal sealed class LevelPlayer
{
    private const float SecondsBetweenThoughts = .1f;
    private const float StrikeDistance = 3.6f;
    private const float PointOfNoReturn = 1.8f;
    private const float CareWhenUnseen = .25f;
    private const float NerveInAlarm = .6f;
    private const float RunningSqr = 2;

    /// <summary>Seconds that somebody creeps about before he starts to take chances, and how quickly he gets bolder.</summary>
    private const float Patience = 40;
    private const float Boldness = .02f;

    /// <summary>Seconds in sight that make somebody turn back.</summary>
    private const float SecondThoughts = .15f;

    private readonly GameContext game = LevelArena.Context;
    private readonly LevelHabits habits;
    private readonly LevelSight sight;
    private readonly LevelRisk risk;
    private readonly LevelFinger finger;
    private readonly LevelAims aims;
    private readonly Group<QuestEntity> unseenGoals = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DetectedTracker);
    private float sinceThought;
    private float waited;
    private float played;

    /// <summary>What was accepted when the player set out: made up his mind, he does not start to dither.</summary>
    private float resolve;
    private Vector2 shelter;

    public LevelPlayer(Stage stage, LevelHabits habits)
    {
        this.habits = habits;
        sight = new LevelSight(stage);
        risk = new LevelRisk(stage, sight, habits);
        finger = new LevelFinger(stage, sight);
        aims = new LevelAims(sight, risk, finger);
    }

    /// <summary>Told what the player decides to do.</summary>
    public Action<string>? Decided { get; init; }

    private GameEntity Drone => game.playerEntity!;

    private Vector2 Place => Drone.position.value.Flat();

    /// <summary>More seconds in sight that are worth it to whoever has been at it for long and can take a few shots.</summary>
    private float Courage =>
        unseenGoals.Count == 0 && Drone.health.value > Drone.health.max * .5f ? Math.Clamp((played - Patience) * Boldness, 0, NerveInAlarm) : 0;

    /// <summary>
    /// Seconds in sight that are worth it. Where one glance ends it everybody takes more care, and elsewhere quickness is worth
    /// more than care once they come running.
    /// </summary>
    private float Accepted
    {
        get
        {
            var accepted = habits.Nerve + Courage + (MathF.Max(waited, 0) * habits.Impatience);
            return unseenGoals.Count > 0 ? accepted * CareWhenUnseen
                : sight.Guards.Any(static guard => guard.Motion.LengthSquared() > RunningSqr) ? MathF.Max(accepted, NerveInAlarm)
                : accepted;
        }
    }

    public void Begin(int seed)
    {
        aims.Random = new RandomSource(seed);
        (sinceThought, waited, played) = (0, -habits.Thought, 0);
        sight.Forget();
    }

    /// <summary>Call it before each frame.</summary>
    public void Play(float seconds)
    {
        sinceThought += seconds;
        sight.Look();
        finger.Step(seconds);
        played += game.levelSessionEntity is { isLevelActive: true } ? seconds : 0;
        if (game.levelSessionEntity is { isLevelActive: true } && game.hasPlayer && finger.IsReady && sinceThought >= SecondsBetweenThoughts)
        {
            waited = Drone.hasFollowPath ? -habits.Thought : waited + sinceThought;
            sinceThought = 0;
            Think();
        }
    }

    private void Think()
    {
        var attackers = sight.Guards.Where(guard => guard.IsAttacking && !risk.IsWallBetween(guard.Place, Place)).ToList();
        if (attackers.Count > 0)
        {
            Answer(attackers);
        }
        else if (Drone.hasFollowPath)
        {
            ThinkAgain();
        }
        else if ((waited >= 0 || Accepted >= NerveInAlarm) && aims.FindBest(Accepted) is var aim && (aim is null || aim.Exposure <= Accepted))
        {
            Go(aim);
        }
        else if (risk.Exposure([Place], Drone.Speed(), isStaying: true) > Courage)
        {
            Hide("steps aside");
        }
    }

    /// <summary>Who shoots is switched off if that is quick, or else left behind a corner.</summary>
    private void Answer(List<SeenGuard> attackers)
    {
        var nearest = attackers.MinBy(guard => Vector2.Distance(guard.Place, Place));
        var isBrave = attackers.Count < 3 && attackers.TrueForAll(static guard => !guard.HasShield);
        if (!isBrave || Vector2.Distance(nearest.Place, Place) > StrikeDistance)
        {
            Hide("flees");
        }
        else if ((!Drone.hasGoToEntity || Drone.goToEntity.entity != nearest.Entity) && finger.Tap(nearest.Place))
        {
            Decided?.Invoke("strikes back");
        }
    }

    /// <summary>On the way: one who is almost at a guard strikes first.</summary>
    private void ThinkAgain()
    {
        if (Drone.followPath.pathPoints is not { Count: > 1 } points || (Drone.hasGoToEntity && Vector2.Distance(points[^1], Place) < PointOfNoReturn))
        {
            return;
        }

        List<Vector2> rest = [Place, .. points.Skip(Math.Max(Drone.pathInfo.targetPoint, 1))];
        if (risk.Exposure(rest, Drone.Speed(), isStaying: false, habits.Watch) > MathF.Max(Accepted, resolve) + SecondThoughts)
        {
            Hide("turns back");
        }
    }

    private void Go(LevelAim? aim)
    {
        var path = aim is null ? aims.FindUnseen(Accepted) : aim.Path;
        var hop = habits.Hop + (MathF.Max(played - Patience, 0) * Boldness);
        if (path is { Count: > 0 } && aims.FindStep(path, Accepted, aim is { Thing.hasEnemy: true }, hop) is { } place && finger.Tap(place))
        {
            resolve = Accepted;
            Decided?.Invoke(aim is null ? "looks round" : aim.Thing.hasEnemy ? "goes for a guard" : aim.Thing.isKey ? "fetches a key" : "fetches a find");
        }
    }

    /// <summary>Whoever is on the way into good cover goes on.</summary>
    private void Hide(string why)
    {
        var isHiding = Drone is { hasFollowPath: true, hasGoToEntity: false } && Drone.followPath.position == shelter;
        if ((isHiding && risk.Exposure([shelter], Drone.Speed(), isStaying: true) == 0) || aims.FindShelter() is not { } place)
        {
            return;
        }

        shelter = place;
        if (finger.Tap(place))
        {
            resolve = 0;
            Decided?.Invoke(why);
        }
    }
}
