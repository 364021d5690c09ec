/*
 * Loads the saved objects and repairs them in passes over one shared list, each pass relying on
 * the ones before. Objects without an id or of unknown kind go first, then places and unique ids
 * are mended, then the links between carriers, bubbles, homes and what they hold. Links are
 * checked from the side of the held object, and the holders' lists are rebuilt from what is left.
 * At the end empty bubbles are dropped, and objects without a place are put into a bubble.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>
/// Reads the objects of a saved camp and makes them agree with each other: whatever says that it is in a bubble, in a bed
/// or on a back is known there too, or else it is free.
/// </summary>
internal sealed class SavedObjects(GameContext context, SQLiteDB store, EntityGrid grid)
{
    /// <summary>Objects of kinds that the game data does not know. They wait until it does.</summary>
    private const string Unknown = "objects_unknown";

    private List<GameEntity> objects = [];

    /// <summary>Null when the camp was never saved.</summary>
    public List<GameEntity>? Load()
    {
        if (store.LoadGroup(context, DataService.OBJECTS) is not { } saved)
        {
            return null;
        }

        objects = saved;
        objects.AddRange(store.LoadGroup(context, Unknown) ?? []);
        Drop(objects.FindAll(static entity => !entity.hasId));
        // Must come before the mending, which looks up the config of each object that is left.
        PutUnknownAway();
        objects.ForEach(MendPlace);
        // Comes before LeaveLostHolder, which frees a load once its carrier has lost the carrying.
        objects.ForEach(MendCarrying);
        objects.ForEach(LeaveLostHolder);
        // Held objects have dropped their false claims by now, so the lists can be built from the
        // claims that remain.
        objects.ForEach(MendHolder);
        // Only now is it known which bubbles are really empty: MendHolder has just removed the
        // uids that nobody confirms.
        Drop(objects.FindAll(static entity => entity is { hasBubble: true, bubble.objectUids.Count: 0 }));
        foreach (var entity in objects.FindAll(IsHomeless))
        {
            entity.AddToBubble(null);
        }

        return objects;
    }

    private static bool IsHomeless(GameEntity entity) =>
        entity is { hasGridElement: false, hasBubbled: false, hasCarried: false } && ConfigManager.Of(entity).hasGridObject;

    private void PutUnknownAway()
    {
        var unknown = objects.FindAll(static entity => ConfigManager.GetConfigEntity(entity) == null);
        // The old rows are already in the list. Without deleting them, an object whose kind has
        // become known would be loaded from here again next time.
        store.Delete(Unknown);
        if (unknown.Count > 0)
        {
            // Written before Drop, which destroys the entities.
            store.Set(Unknown, DataService.Write(unknown.ToList(SavedComponents.Objects)));
            Drop(unknown);
        }
    }

    private void Drop(List<GameEntity> unusable)
    {
        objects.RemoveAll(unusable.Contains);
        unusable.ForEach(static entity => entity.Destroy());
    }

    /// <summary>The size is that of its kind, and what lies off the board lies nowhere.</summary>
    private void MendPlace(GameEntity entity)
    {
        if (!entity.hasUniqueId)
        {
            entity.AddUniqueId(GameServices.Entity.CreateUniqueId());
        }

        if (!entity.hasPosition || !GridHelper.IsInBounds(grid.Size, grid.CellAt(entity.position.value)))
        {
            // Borrows the cell of the first object that has one, or (0, 0). That object may not
            // have been mended yet, so the cell is clamped to the board.
            var cell = objects.Find(static other => other.hasGridElement)?.gridElement.position ?? default;
            entity.ReplacePosition(grid.PositionOf(grid.ClampGridPosition(cell, Vector2Int.One)));
        }

        if (!entity.hasGridElement)
        {
            return;
        }

        var size = ConfigManager.GetConfigEntity(entity) is { hasGridObject: true } config ? config.gridObject.size : default;
        var (first, last) = (entity.gridElement.position, entity.gridElement.position + size - Vector2Int.One);
        // A 2 x 2 object at (3, 4) ends at (4, 5), and both corners must be on the board. A size
        // of zero would put the last cell before the first and could still pass, so it is ruled
        // out separately.
        if (size != default && GridHelper.IsInBounds(grid.Size, first) && GridHelper.IsInBounds(grid.Size, last))
        {
            entity.gridElement.size = size;
        }
        else
        {
            entity.RemoveGridElement();
        }
    }

    /// <summary>Both must know it, and the way must lead somewhere.</summary>
    private void MendCarrying(GameEntity carrier)
    {
        if (carrier.hasCarrying && !(Find(carrier.carrying.carriedUid) is { hasCarried: true, hasBubbled: false } load
            && load.carried.carrierUid == carrier.uniqueId.id && !carrier.hasSleeping && IsOnBoard(carrier.carrying.targetPosition)))
        {
            carrier.RemoveCarrying();
        }
    }

    private void LeaveLostHolder(GameEntity entity)
    {
        var config = ConfigManager.Of(entity);
        if (entity.hasBubbled && !(config.hasGridObject && Find(entity.bubbled.bubbleUid) is { hasBubble: true }))
        {
            entity.RemoveBubbled();
        }

        if (entity.hasSleeping && !(config.hasHarvesterConfig && Find(entity.sleeping.homeUid) is { } home && ConfigManager.Of(home).hasHomeConfig))
        {
            entity.RemoveSleeping();
        }

        if (entity.hasCarried && !(Find(entity.carried.carrierUid) is { hasCarrying: true } carrier && carrier.carrying.carriedUid == entity.uniqueId.id))
        {
            entity.RemoveCarried();
        }

        // A held object takes up no cells of its own. This runs after the false links are gone, so
        // an object that was freed above keeps its place.
        if (entity.hasGridElement && (entity.hasBubbled || entity.hasCarried))
        {
            entity.RemoveGridElement();
        }
    }

    /// <summary>In the order in which they came, as far as that is known.</summary>
    private void MendHolder(GameEntity holder)
    {
        var uid = holder.uniqueId.id;
        if (holder.hasBubble)
        {
            var held = objects.FindAll(entity => entity.hasBubbled && entity.bubbled.bubbleUid == uid).ConvertAll(static entity => entity.uniqueId.id);
            // Intersect keeps the saved order and Union appends the rest: saved [c, a, x] with
            // held [a, b, c] gives [c, a, b]. Duplicates vanish as well.
            holder.bubble.objectUids = [.. holder.bubble.objectUids.Intersect(held).Union(held)];
        }

        if (ConfigManager.Of(holder).hasHomeConfig)
        {
            var held = objects.FindAll(entity => entity.hasSleeping && entity.sleeping.homeUid == uid).ConvertAll(static entity => entity.uniqueId.id);
            // A home without saved state starts with an empty queue and a timer of 0.
            var (queue, timer) = holder.hasHome ? (holder.home.queue, holder.home.timer) : ([], 0);
            holder.ReplaceHome([.. queue.Intersect(held).Union(held)], timer);
        }
    }

    private bool IsOnBoard(Vector2 position) => GridHelper.IsInBounds(grid.Size, grid.Presenter.GetGridPosition(position));

    private GameEntity? Find(string uid) => context.GetEntityWithUniqueId(uid);
}
