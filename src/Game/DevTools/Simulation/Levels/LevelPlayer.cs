/*
 * Plays a level by turning what LevelSight shows and LevelRisk estimates into single taps. Begin
 * resets the state for a level; after that Play looks each frame, lifts the finger of the last tap
 * and, when both timers allow, lets Think decide. Think deals with attackers first, then checks a
 * walk under way, and only when standing picks an aim, explores or hides. The choices weigh
 * walking time against exposure, and Accepted sets how much exposure is tolerable at the moment.
 * All of them end in Tap, the one place that presses.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Plays a level with one finger: strikes guards from behind, fetches keys, hides when somebody comes. Sees only what the screen
/// shows, a quarter of a second late, and taps at most three times a second.
/// </summary>
internal sealed class LevelPlayer
{
    private const long Finger = 1;
    private const float SecondsBetweenTaps = .34f;
    private const float SecondsBetweenThoughts = .1f;
    /// <summary>
    /// One unit of exposure costs as much as twelve seconds of walking. A path of 5 s with exposure
    /// .5 costs 11 and loses to an unseen one of 9 s.
    /// </summary>
    private const float RiskWeight = 12;
    private const float StrikeDistance = 3.6f;
    private const float ShieldNerve = .25f;
    /// <summary>
    /// Compared with the squared length of the motion, so it stands for a speed of about 1.4.
    /// </summary>
    private const float Running = 2;
    private const float CareWhenUnseen = .25f;
    private const float NerveInAlarm = .6f;
    private const float PointOfNoReturn = 1.8f;
    private const float HideDistance = 5;
    /// <summary>
    /// Number of random places tried, by Hide as well as by Explore.
    /// </summary>
    private const int HidingPlaces = 60;
    private const float GuardReach = 1.4f;

    private readonly Stage stage;
    private readonly GameContext game = Contexts.sharedInstance.game;
    private readonly LevelHabits habits;
    private readonly LevelSight sight;
    private readonly LevelRisk risk;
    private readonly Group<QuestEntity> unseenGoals = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DetectedTracker);
    private readonly Group<QuestEntity> keyGoals = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.KeyTracker);
    private RandomSource random = new(0);
    private float sinceTap;
    private float sinceThought;
    private float waited;
    /// <summary>
    /// Screen point of a press that still has to be lifted; null while the finger is up.
    /// </summary>
    private Vector2? pressed;
    /// <summary>
    /// The last hiding place chosen, by which Hide recognises that it is already on the way there.
    /// </summary>
    private Vector2 shelter;

    public LevelPlayer(Stage stage, LevelHabits habits)
    {
        (this.stage, this.habits) = (stage, habits);
        sight = new LevelSight(stage);
        risk = new LevelRisk(stage, sight, habits);
    }

    /// <summary>Told what the player decides to do.</summary>
    public Action<string>? Decided { get; init; }

    private GameEntity Drone => game.playerEntity!;

    private Vector2 Place => Drone.position.value.Flat();

    public void Begin(int seed)
    {
        // A fresh generator for each level makes its random choices depend on this seed alone, not
        // on levels played before.
        random = new RandomSource(seed);
        (sinceTap, sinceThought, waited, pressed) = (0, 0, -habits.Thought, null);
        sight.Forget();
    }

    /// <summary>Call it before each frame.</summary>
    public void Play(float seconds)
    {
        (sinceTap, sinceThought) = (sinceTap + seconds, sinceThought + seconds);
        sight.Look();
        // The press of the previous call ends here, before Think can press again, so a tap lasts
        // from one call to the next.
        if (pressed is { } place)
        {
            stage.Pointers.Lift(Finger, place);
            pressed = null;
        }

        if (game.levelSessionEntity is { isLevelActive: true } && game.hasPlayer && sinceTap >= SecondsBetweenTaps && sinceThought >= SecondsBetweenThoughts)
        {
            // Walking holds the value at -Thought, so a pause follows each arrival. With Thought
            // at .3 and thoughts .1 s apart, it takes about three of them standing to reach zero.
            // sinceThought has to be added before it is reset.
            waited = Drone.hasFollowPath ? -habits.Thought : waited + sinceThought;
            sinceThought = 0;
            Think();
        }
    }

    private void Think()
    {
        // A guard who attacks from behind a wall does not count.
        var attackers = sight.Guards.Where(guard => guard.IsAttacking && !risk.IsWallBetween(guard.Place, Place)).ToList();
        if (attackers.Count > 0)
        {
            Answer(attackers);
            return;
        }

        // A walk under way is only ever broken off, never swapped for a better aim. The check
        // looks .8 ahead and adds .15 to the limit, so a path taken just within it is not dropped
        // for a slight rise.
        if (Drone.hasFollowPath)
        {
            // One who is almost there strikes first.
            if (Drone.followPath.pathPoints is { Count: > 1 } points && !(Drone.hasGoToEntity && Vector2.Distance(points[^1], Place) < PointOfNoReturn) && risk.Exposure(Rest(points), Drone.Speed(), isStaying: false, horizon: .8f) > Accepted + .15f)
            {
                Hide("turns back");
            }

            return;
        }

        // FindAim runs only after the pause, or at once when Accepted is high. The "is var"
        // pattern also matches null, and Go then explores; an aim that is too risky leads to the
        // branch below instead.
        if ((waited >= 0 || Accepted >= NerveInAlarm) && FindAim() is var aim && (aim is null || aim.Value.Exposure <= Accepted))
        {
            Go(aim);
        }
        else if (risk.Exposure([Place], Drone.Speed(), isStaying: true) > 0)
        {
            Hide("steps aside");
        }
    }

    /// <summary>
    /// Seconds in sight that are worth it. Where one glance ends it everybody takes more care, and elsewhere quickness is worth
    /// more than care once they come running.
    /// </summary>
    private float Accepted
    {
        get
        {
            // Waiting raises the limit, while the negative pause counts as 0. Nerve .2, Impatience
            // .05 and 4 s of waiting give .4; an open unseen goal cuts that to .1, otherwise a
            // running guard lifts it to .6.
            var accepted = habits.Nerve + (MathF.Max(waited, 0) * habits.Impatience);
            return unseenGoals.Count > 0 ? accepted * CareWhenUnseen
                : sight.Guards.Any(static guard => guard.Motion.LengthSquared() > Running) ? MathF.Max(accepted, NerveInAlarm)
                : accepted;
        }
    }

    /// <summary>Who shoots is switched off if that is quick, or else left behind a corner.</summary>
    private void Answer(List<SeenGuard> attackers)
    {
        // If all attackers carry shields, the default value comes back with a null Entity, which
        // the condition below tests.
        var nearest = attackers.Where(static guard => !guard.HasShield).OrderBy(guard => Vector2.Distance(guard.Place, Place)).FirstOrDefault();
        // One shield among the attackers, or three attackers, is enough to make the player flee.
        var isBrave = attackers.Count < 3 && attackers.TrueForAll(static guard => !guard.HasShield);
        if (nearest.Entity is null || !isBrave || Vector2.Distance(nearest.Place, Place) > StrikeDistance)
        {
            // Also the answer when the nearest guard is beyond striking distance.
            Hide("flees");
        }
        else if (!Drone.hasGoToEntity || Drone.goToEntity.entity != nearest.Entity)
        {
            Tap(nearest.Place, "strikes back");
        }
    }

    private (GameEntity Thing, List<Vector2> Path, float Exposure)? FindAim()
    {
        (GameEntity Thing, List<Vector2> Path, float Exposure)? best = null;
        var least = float.MaxValue;
        foreach (var (thing, place, isGuard) in FindAims())
        {
            if (FindPath(place, isGuard) is not { Count: > 0 } path)
            {
                continue;
            }

            // At a key or repair the player is assumed to stay, so exposure at the end of the way
            // counts too; at a guard it is not.
            var exposure = risk.Exposure(path, Drone.Speed(), isStaying: !isGuard);
            if (thing.isShield && exposure > MathF.Min(Accepted, ShieldNerve))
            {
                // Nothing gets past the door, however long one waits.
                continue;
            }

            // Both terms are in seconds of walking, so a long hidden way can beat a short open
            // one.
            var cost = (LevelRisk.Length(path) / Drone.Speed()) + (exposure * RiskWeight);
            if (cost < least)
            {
                (best, least) = ((thing, path, exposure), cost);
            }
        }

        return best;
    }

    private IEnumerable<(GameEntity Thing, Vector2 Place, bool IsGuard)> FindAims()
    {
        // With a maximum of 100, a health of 50 makes repairs worth fetching and 70 does not.
        var isHurt = Drone.health.value < Drone.health.max * .6f;
        var wantsKeys = keyGoals.Count > 0;
        foreach (var thing in sight.Things)
        {
            if (thing.isKey || (isHurt && thing is { hasId: true, id.value: "drop_repair" }))
            {
                yield return (thing, thing.position.value.Flat(), false);
            }
        }

        foreach (var guard in sight.Guards)
        {
            // While a key goal exists guards are no aim, even with no key in sight. The list may
            // then be empty, which sends the player exploring.
            if (!wantsKeys)
            {
                yield return (guard.Entity, guard.Place, true);
            }
        }
    }

    private void Go((GameEntity Thing, List<Vector2> Path, float Exposure)? aim)
    {
        // The positional pattern fails on null, so the else branch is the case without an aim.
        if (aim is var (thing, path, _))
        {
            Tap(LastOnScreen(path), thing.hasEnemy ? "goes for a guard" : "fetches " + (thing.isKey ? "a key" : thing.id.value));
        }
        else
        {
            Explore();
        }
    }

    /// <summary>Nobody is known to be anywhere: goes where the screen has not been lately.</summary>
    private void Explore()
    {
        // Takes the first random place that is off screen, reachable and within the accepted
        // exposure, not the best of all.
        for (var i = 0; i < HidingPlaces; i++)
        {
            var place = RandomPlace();
            if (!sight.IsOnScreen(place) && FindPath(place, false) is { Count: > 0 } path && risk.Exposure(path, Drone.Speed(), isStaying: false) <= Accepted)
            {
                Tap(LastOnScreen(path), "looks round");
                return;
            }
        }

        // After all tries have failed, one more place is taken without weighing its exposure, so
        // the player keeps moving.
        if (FindPath(RandomPlace(), false) is { Count: > 0 } anywhere)
        {
            Tap(LastOnScreen(anywhere), "strolls");
        }
    }

    private void Hide(string why)
    {
        // Keeps to the shelter already headed for as long as it is unexposed; otherwise each
        // thought could draw a new place and turn the player round.
        if (Drone is { hasFollowPath: true, hasGoToEntity: false } && Drone.followPath.position == shelter && risk.Exposure([shelter], Drone.Speed(), isStaying: true) == 0)
        {
            return;
        }

        // The player's own place stands for "nothing found" and is tested after the loop.
        var (best, least) = (Place, float.MaxValue);
        for (var i = 0; i < HidingPlaces; i++)
        {
            var place = RandomPlace();
            // The cheap tests come before the path search. A place closer than 1.4 to a guard is
            // out however well hidden it is.
            if (Vector2.Distance(place, Place) > HideDistance || !CanTap(place) || sight.Guards.Any(guard => Vector2.Distance(guard.Place, place) < GuardReach)
                || FindPath(place, false) is not { Count: > 0 } path)
            {
                continue;
            }

            var cost = (LevelRisk.Length(path) / Drone.Speed()) + (risk.Exposure(path, Drone.Speed(), isStaying: true) * RiskWeight);
            if (cost < least)
            {
                (best, least) = (place, cost);
            }
        }

        if (best != Place)
        {
            shelter = best;
            Tap(best, why);
        }
    }

    /// <summary>
    /// Draws a cell without asking whether one can walk there; the callers find that out through
    /// FindPath.
    /// </summary>
    private Vector2 RandomPlace()
    {
        var grid = game.levelGridEntity!.grid.grid;
        return grid.Presenter.GetWorldPosition(new Vector2Int(random.Int(0, grid.Size.X), random.Int(0, grid.Size.Y)));
    }

    private List<Vector2>? FindPath(Vector2 place, bool isGuard) =>
        GameServices.PathService.FindPath(Drone.position.value, new Vector3(place, 0), smooth: false, penalty: isGuard);

    /// <summary>What is left of the way that Moth is on.</summary>
    private List<Vector2> Rest(List<Vector2> points) => [Place, .. points.Skip(Math.Max(Drone.pathInfo.targetPoint, 1))];

    /// <summary>As far along the way as one can tap.</summary>
    private Vector2 LastOnScreen(List<Vector2> path)
    {
        var length = LevelRisk.Length(path);
        // Steps back from the end by a quarter at a time: on a way of 10 that is tappable up to
        // 7.1 it stops at 7. If no point will do, it ends at the start, and Tap checks once more.
        while (length > 0 && !CanTap(LevelRisk.PointAt(path, length)))
        {
            length -= .25f;
        }

        return LevelRisk.PointAt(path, length);
    }

    private bool CanTap(Vector2 place) => sight.IsOnScreen(place) && !stage.Pointers.IsOverUi(game.camera.comp.WorldToScreen(place));

    private void Tap(Vector2 place, string why)
    {
        // A refused tap leaves sinceTap as it is and reports nothing, so the next thought may try
        // again.
        if (!CanTap(place))
        {
            return;
        }

        Decided?.Invoke(why);
        sinceTap = 0;
        // Kept as a screen point, so the lift lands where the press did even if the camera moves
        // in between.
        pressed = game.camera.comp.WorldToScreen(place);
        stage.Pointers.Press(Finger, pressed.Value);
    }
}
