using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Who holds a finger still on what is only good for a tap taps all of the kind, one after the other and the nearest first: late
/// camps are full of hampers.
/// </summary>
public sealed class HoldInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    /// <summary>Longer than players think before they drag.</summary>
    private const double TimeToBegin = .8;

    private const double Interval = .14;

    /// <summary>Over what the sale itself says.</summary>
    private const float HintHeight = 1.5f;

    private const float HintTime = 4f;

    /// <summary>Fewer are quickly tapped.</summary>
    private const int FewestToHint = 3;

    private Vector2 startPosition;
    private Vector2 place;
    private string? id;
    private GameEntity? last;
    private string lastUid = "";
    private double next;
    private double nextHint;

    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDown(InputEntity entity)
    {
        startPosition = entity.finger.screenPosition;
        last = GetObject(entity.WorldPoint(), Touchable.IsTappable, Touchable.Radius);
        id = last is not null && IsOnlyForTaps(last) ? last.id.value : null;
        (place, next) = (last?.position.value.Flat() ?? default, Stage.Current.Clock.Time + TimeToBegin);
        last = null;
    }

    protected override void OnDrag(InputEntity entity)
    {
        if (Vector2.DistanceSquared(startPosition, entity.finger.screenPosition) >= DragThresholdSqr)
        {
            id = null;
        }
    }

    protected override void OnUp(InputEntity entity)
    {
        var now = Stage.Current.Clock.Time;
        if (id is not null && last is null && now >= nextHint && CountOthers(id) is >= FewestToHint and var others)
        {
            nextHint = now + HintTime;
            FloatingTextManager.ShowAt(place + new Vector2(0f, HintHeight), $"Hold one to sell all {others}", duration: HintTime);
        }

        id = null;
    }

    protected override void AfterExecute()
    {
        if (id is null || Stage.Current.Clock.Time < next)
        {
            return;
        }

        // What outlives its tap found no room in the purse, and neither would the others.
        var isAlone = Stage.Current.Pointers.Fingers.Count == 1;
        var isRefused = last is { isEnabled: true, isDestroyed: false, hasUniqueId: true } && last.uniqueId.id == lastUid;
        if (!isAlone || isRefused || inputContext.isInputDisabled || !Filter || FindNearest(id) is not { } found)
        {
            id = null;
            return;
        }

        (last, lastUid, next) = (found, found.uniqueId.id, Stage.Current.Clock.Time + Interval);
        place = found.position.value.Flat();
        found.isTapped = true;

        // Who has done it knows.
        nextHint = double.MaxValue;
    }

    private static bool IsOnlyForTaps(GameEntity entity) =>
        entity is { hasId: true, isDeadObject: false } && !MergeRules.CanMerge(entity)
        && ConfigManager.GetConfigEntity(entity) is { hasObjectActionConfig: true, objectActionConfig.tap.Length: > 0 };

    private static bool CanBeTapped(GameEntity entity) => entity is { isDeadObject: false, isTappable: true } && MergeRules.IsFree(entity);

    /// <summary>Without the one that a tap is just selling.</summary>
    private int CountOthers(string kind)
    {
        var count = 0;
        foreach (var entity in gameContext.GetEntitiesWithId(kind))
        {
            count += CanBeTapped(entity) && !entity.isTapped ? 1 : 0;
        }

        return count;
    }

    private GameEntity? FindNearest(string kind)
    {
        var (nearest, distance) = ((GameEntity?)null, float.MaxValue);
        foreach (var entity in gameContext.GetEntitiesWithId(kind))
        {
            if (CanBeTapped(entity) && Vector2.DistanceSquared(place, entity.position.value.Flat()) is var way && way < distance)
            {
                (nearest, distance) = (entity, way);
            }
        }

        return nearest;
    }
}
