/*
 * Creates the requested camp objects and sets them moving from the place of the action to the
 * places they were given. OnExecute lets Spawn do the making, then uses the returned list to aim
 * the camera and to mark drops. Spawn chooses for each object between a bubble, a carrier and a
 * jump, and counts harvests in the camp session while a carrier is at hand.
 */
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Makes camp objects, which jump from where the action happened to their places, or are carried there.</summary>
public sealed class SpawnObjectsActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.SpawnObjects)
{
    private readonly GameContext gameContext = contexts.game;

    protected override bool OnExecute(ActionEntity entity)
    {
        var info = entity.hasActionInfo ? entity.actionInfo.info : default;
        var spawned = Spawn(entity.spawnObjects, info);
        // Nothing to make is still a success, and the code below needs a first entry.
        if (spawned.Count == 0)
        {
            return true;
        }

        // A focus that is already set is kept. Otherwise the camera goes to the first object in
        // the list.
        if (info.isFocus && !gameContext.hasFocus)
        {
            // Jump has put the object back at its start, so its position is not yet where it will
            // land; the target of the move is.
            var target = spawned[0].hasMoveToPosition ? spawned[0].moveToPosition.targetWorldPosition : spawned[0].position.value;

            // Not closer than the player looks.
            var zoom = MathF.Max(Constants.Game.FOCUS_ZOOM, gameContext.cameraEntity?.orthographic.zoom ?? 0f);
            gameContext.SetFocus(target, zoom, info.drop ? Constants.Game.DROP_FOCUS_TIME : Constants.Game.FOCUS_TIME);
        }

        if (info.drop)
        {
            foreach (var drop in spawned)
            {
                drop.isCampDrop = true;
            }
        }

        return true;
    }

    /// <summary>What now stands in the camp: the objects, and the bubbles of those that found no room.</summary>
    private List<GameEntity> Spawn(SpawnObjects action, ActionInfoComponent.Info info)
    {
        var spawned = new List<GameEntity>();
        // A carrier that is no longer enabled is treated as none, and the objects jump.
        var carrier = info.carrier is { isEnabled: true } ? info.carrier : null;
        GameEntity? bubble = null;
        if (action.spawnBubble)
        {
            spawned.Add(bubble = GameServices.Entity.CreateCampObject("bubble", info.activatePosition));
        }

        // Two of "a" and one of "b" come as a, a, b.
        foreach (var id in Repeat(action.objects))
        {
            if (carrier != null)
            {
                CountHarvest(id, info.isAuto);
            }

            // The player looks for what he was promised.
            var place = info.drop ? OpenGround.FindNear(info.activatePosition) : info.activatePosition;
            var made = GameServices.Entity.CreateCampObject(id, place, bubble);
            // When the result is a bubble, it is passed to the next creations, so later objects
            // can share it. The check below keeps a bubble that comes back again from being listed
            // twice.
            if (made.hasBubble)
            {
                bubble = made;
            }

            if (!spawned.Contains(made))
            {
                spawned.Add(made);
            }

            // The objects belong to the bubble made above, so they get no movement of their own.
            if (action.spawnBubble)
            {
                continue;
            }

            // The carrier takes one object. It is cleared afterwards, so the next ones on the grid
            // jump.
            if (made.hasGridElement && carrier != null)
            {
                made.CarryTo(carrier, made.position.value.Flat());
                carrier = null;
            }
            else if (made.hasGridElement)
            {
                // The place that creation chose is read as the goal before Jump overwrites the
                // position with the start.
                Jump(made, info.activatePosition, made.position.value);
            }
            else if (!made.hasMoveToPosition)
            {
                // Off the grid no place is reserved, so the goal is a random point close to the
                // action. An object that already moves is left alone.
                Jump(made, info.activatePosition, new Vector3(info.activatePosition + (RandomSource.Shared.PointInCircle() * .5f), 0));
            }
        }

        return spawned;
    }

    /// <summary>Each id as often as it is to be made; ids that the game data no longer has are left out.</summary>
    private static IEnumerable<string> Repeat(Dictionary<string, int> objects) => objects
        .Where(static entry => ConfigManager.ConfigEntityExists(entry.Key))
        .SelectMany(static entry => Enumerable.Repeat(entry.Key, entry.Value));

    /// <summary>
    /// Sets the position as well as the start of the move, so the object does not show at its goal
    /// first.
    /// </summary>
    private static void Jump(GameEntity entity, Vector2 from, Vector3 to)
    {
        var start = new Vector3(from, 0);
        entity.ReplacePosition(start);
        entity.AddMoveToPosition(start, to, 0, false);
    }

    private void CountHarvest(string id, bool isAuto)
    {
        if (!gameContext.hasCampSession)
        {
            return;
        }

        // Needs no ref, unlike Pay in AddCurrencyActionSystem: only the contents of the
        // dictionaries change, and those are shared with the session.
        var data = gameContext.campSession.data;
        var harvested = isAuto ? data.harvestedAuto : data.harvestedByUser;
        harvested[id] = harvested.GetValueOrDefault(id) + 1;
    }
}
