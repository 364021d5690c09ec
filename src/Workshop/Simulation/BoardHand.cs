/*
 * Narrows the objects on the board to those a player could handle now, and turns a choice into a
 * gesture. Tap, Drag and Bring return a description and a coroutine; nothing is touched until the
 * caller steps it. It then notes the attempt, pans the object into view, looks for a free point on
 * it and acts through Hand. Those notes feed back into Live, so an object that was just handled
 * twice drops out of the choice for a while. The waiting runs on Time, which the owner has to
 * advance.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What the player sees on the board and does there. What did not work several times is left alone for a while.</summary>
internal sealed class BoardHand(Stage stage, GameContext game, Hand hand, RandomSource random)
{
    private const int MostTries = 2;
    private const float Patience = 180f;

    /// <summary>
    /// Since is when the current count began, not the latest attempt, so the wait runs from the
    /// first try.
    /// </summary>
    private readonly Dictionary<GameEntity, (int Tries, float Since)> tries = [];

    public float Time { get; set; }

    public int FreeCells => game.GetGroup(GameMatcher.Empty).Count;

    public IEnumerable<GameEntity> Live() => game.GetGroup(GameMatcher.CampObject)
        .Where(entity => !entity.isDeadObject && entity.hasPosition && MergeRules.IsFree(entity) && CanTry(entity));

    public GameEntity? Find(Func<GameEntity, bool> condition) => Live().FirstOrDefault(condition);

    public int Count(string id) => Live().Count(entity => entity.id.value == id);

    /// <summary>
    /// After tries at 10 and 40 the count is 2 and Since is still 10, so the object is refused
    /// until Time has passed 190.
    /// </summary>
    public bool CanTry(GameEntity entity) => !tries.TryGetValue(entity, out var last) || last.Tries < MostTries || Time - last.Since > Patience;

    public (string What, IEnumerator Gesture) Tap(GameEntity entity, int times) =>
        ($"taps {entity.id.value} x{times}", Touch(entity, times));

    public (string What, IEnumerator Gesture) Drag(MergeMove move)
    {
        var target = CampBoard.Grid!.Presenter.GetWorldPosition(move.Cell);
        return ($"drags {move.Mover.id.value} to {move.Cell}, worth {move.Worth}", DragTo(move.Mover, () => target));
    }

    public (string What, IEnumerator Gesture) Bring(GameEntity entity, GameEntity other)
    {
        // The other one may move during the drag, so its place is asked for anew each time. Once
        // it is gone the last known place serves, as there is no position left to read.
        var last = other.position.value.Flat();
        return ($"brings {entity.id.value} to another", DragTo(entity, () => IsThere(other) ? last = other.position.value.Flat() : last));
    }

    /// <summary>Touches the object and then the button on its card.</summary>
    public IEnumerator Sell(GameEntity entity, ButtonHand buttons)
    {
        yield return Touch(entity, 1);
        yield return .3f;
        // The tap may have selected something else or nothing; without this check another object
        // could be sold.
        if (game.selectedCampObjectEntity == entity)
        {
            yield return buttons.Press("Sell");
        }
    }

    private IEnumerator Touch(GameEntity entity, int times)
    {
        // Noted before the first pan, so that an attempt that finds no free point counts as well.
        Remember(entity);
        yield return BringIntoView(entity, null);
        if (IsThere(entity) && hand.FindFreePoint(entity) is { } point)
        {
            // It may be gone before the second tap.
            var place = hand.ScreenOf(entity, point);
            yield return hand.Tap(() => IsThere(entity) ? place = hand.ScreenOf(entity, point) : place, times);
        }
    }

    private IEnumerator DragTo(GameEntity entity, Func<Vector2> target)
    {
        Remember(entity);
        yield return BringIntoView(entity, target());
        if (IsThere(entity) && hand.FindFreePoint(entity) is { } point)
        {
            yield return hand.Drag(entity, point, target);
        }
    }

    private static bool IsThere(GameEntity entity) => entity is { isEnabled: true, hasPosition: true };

    private void Remember(GameEntity entity) =>
        tries[entity] = tries.TryGetValue(entity, out var last) && Time - last.Since < Patience ? (last.Tries + 1, last.Since) : (1, Time);

    /// <summary>Together with where it is to go, if there is room for both.</summary>
    private IEnumerator BringIntoView(GameEntity entity, Vector2? target)
    {
        // The first four rounds try to show the object and its goal together by centring the point
        // halfway between them; from the fifth on the object alone matters. One pan covers at most
        // .35 of the screen width: at a width of 1000, a way of 800 is cut to 350.
        for (var i = 0; i < 12 && IsThere(entity); i++)
        {
            var place = hand.ScreenOf(entity);
            var goal = target is { } point ? hand.ScreenOf(point) : place;
            if (IsInView(place) && (IsInView(goal) || i > 3))
            {
                yield break;
            }

            var middle = stage.Display.Size / 2f;
            var way = middle - (i > 3 ? place : (place + goal) / 2f);
            var longest = stage.Display.Size.X * .35f;
            yield return hand.Pan(BareGround(middle), way.Length() > longest ? Vector2.Normalize(way) * longest : way);
        }
    }

    /// <summary>What covers it even in the middle of the screen moves with the ground, as the bubble over a machine does.</summary>
    private bool IsInView(Vector2 place) =>
        hand.IsInReach(place) || Vector2.Distance(place, stage.Display.Size / 2f) < stage.Display.Size.X * .1f;

    /// <summary>
    /// Takes a random point in reach that has no object within 55 of it, so that the pan does not
    /// begin on an object. After 60 misses it settles for the point it was given.
    /// </summary>
    private Vector2 BareGround(Vector2 near)
    {
        for (var i = 0; i < 60; i++)
        {
            var point = near + (random.PointInCircle() * stage.Display.Size.X * .4f);
            var isTaken = game.GetGroup(GameMatcher.CampObject).Any(entity => entity.hasPosition && Vector2.Distance(hand.ScreenOf(entity), point) < 55f);
            if (hand.IsInReach(point) && !isTaken)
            {
                return point;
            }
        }

        return near;
    }
}
