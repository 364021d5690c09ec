using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Something to go for, the way there, and the seconds in somebody's sight that it costs.</summary>
internal sealed record LevelAim(GameEntity Thing, List<Vector2> Path, float Exposure);

/// <summary>Weighs ways against their danger: to guards and keys, into cover, and to where nobody has looked yet.</summary>
internal sealed class LevelAims(LevelSight sight, LevelRisk risk, LevelFinger finger)
{
    /// <summary>A second in sight is as bad as so many of flight.</summary>
    private const float RiskWeight = 12;

    /// <summary>Nothing gets past the door, however long one waits.</summary>
    private const float ShieldNerve = .25f;
    private const float Hopeless = 100;

    /// <summary>The longer ago somebody was seen, the less likely he is still there.</summary>
    private const float DoubtWeight = 1f;
    private const float HideDistance = 5;
    private const float GuardReach = 1.4f;
    private const int Places = 60;
    private const float Step = .5f;

    private readonly GameContext game = LevelArena.Context;
    private readonly Group<QuestEntity> keyGoals = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.KeyTracker);

    public RandomSource Random { get; set; } = new(0);

    private GameEntity Drone => game.playerEntity!;

    private Vector2 Place => Drone.position.value.Flat();

    /// <summary>Null when nobody and nothing is known to be anywhere.</summary>
    public LevelAim? FindBest(float accepted)
    {
        var (best, least) = ((LevelAim?)null, float.MaxValue);
        foreach (var (thing, place, age) in FindAll())
        {
            if (FindPath(place, thing.hasEnemy) is { Count: > 0 } path
                && Weigh(thing, path, accepted) is var exposure
                && Cost(path, exposure) + (age * DoubtWeight) is var cost && cost < least)
            {
                (best, least) = (new LevelAim(thing, path, exposure), cost);
            }
        }

        return best;
    }

    /// <summary>Null when it is nowhere better than here.</summary>
    public Vector2? FindShelter()
    {
        var (best, least) = ((Vector2?)null, ShelterCost([Place]));
        for (var i = 0; i < Places; i++)
        {
            var place = RandomPlace();
            if (Vector2.Distance(place, Place) <= HideDistance && finger.CanTap(place)
                && !sight.Guards.Any(guard => Vector2.Distance(guard.Place, place) < GuardReach)
                && FindPath(place, isGuard: false) is { Count: > 0 } path
                && ShelterCost(path) is var cost && cost < least)
            {
                (best, least) = (place, cost);
            }
        }

        return best;
    }

    /// <summary>
    /// As far along the way as the finger gets and the flight there is worth it. A tapped guard is flown to round the light, but a
    /// tapped place the shortest way.
    /// </summary>
    public Vector2? FindStep(List<Vector2> path, float accepted, bool isGuard, float hop)
    {
        var length = LevelRisk.Length(path);
        for (var way = MathF.Min(length, hop * Drone.Speed()); way > 0; way -= Step)
        {
            var place = LevelRisk.PointAt(path, way);
            if (finger.CanTap(place) && ((isGuard && way == length)
                || (FindPath(place, isGuard: false) is { Count: > 0 } straight && risk.Exposure(straight, Drone.Speed(), isStaying: way < length) <= accepted)))
            {
                return place;
            }
        }

        return null;
    }

    /// <summary>A way beyond the screen, to where the nearest mark at its edge points if there is one. Any way when none is safe.</summary>
    public List<Vector2>? FindUnseen(float accepted)
    {
        var (best, least) = ((List<Vector2>?)null, float.MaxValue);
        var marked = keyGoals.Count > 0 ? null : sight.FindMarked();
        for (var i = 0; i < Places && (best is null || marked is not null); i++)
        {
            var place = RandomPlace();
            var distance = Vector2.Distance(place, marked ?? place);
            if (distance < least && !sight.IsOnScreen(place) && FindPath(place, isGuard: false) is { Count: > 0 } path
                && risk.Exposure(path, Drone.Speed(), isStaying: false) <= accepted)
            {
                (best, least) = (path, distance);
            }
        }

        return best ?? FindPath(RandomPlace(), isGuard: false);
    }

    /// <summary>Whoever knows only a Doorman who looks this way waits until he turns.</summary>
    private float Weigh(GameEntity thing, List<Vector2> path, float accepted) =>
        risk.Exposure(path, Drone.Speed(), isStaying: !thing.hasEnemy) is var exposure && thing.isShield && exposure > MathF.Min(accepted, ShieldNerve)
            ? Hopeless : exposure;

    private float ShelterCost(List<Vector2> path) => Cost(path, risk.Exposure(path, Drone.Speed(), isStaying: true));

    private static float Cost(List<Vector2> path, float exposure) => (LevelRisk.Length(path) / LevelArena.Context.playerEntity!.Speed()) + (exposure * RiskWeight);

    private IEnumerable<(GameEntity Thing, Vector2 Place, float Age)> FindAll()
    {
        var isHurt = Drone.health.value < Drone.health.max * .6f;
        foreach (var thing in sight.Things)
        {
            if (thing.isKey || (isHurt && thing is { hasId: true, id.value: "drop_repair" }))
            {
                yield return (thing, thing.position.value.Flat(), 0);
            }
        }

        if (keyGoals.Count > 0)
        {
            yield break;
        }

        foreach (var guard in sight.Guards)
        {
            if (!sight.IsForgotten(guard))
            {
                yield return (guard.Entity, guard.Place, sight.Age(guard));
            }
        }
    }

    private Vector2 RandomPlace()
    {
        var grid = game.levelGridEntity!.grid.grid;
        return grid.Presenter.GetWorldPosition(new Vector2Int(Random.Int(0, grid.Size.X), Random.Int(0, grid.Size.Y)));
    }

    /// <summary>As Moth will fly.</summary>
    private List<Vector2>? FindPath(Vector2 place, bool isGuard) =>
        GameServices.PathService.FindPath(Drone.position.value, new Vector3(place, 0), smooth: false, penalty: isGuard);
}
