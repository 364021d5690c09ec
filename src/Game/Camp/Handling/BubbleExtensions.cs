using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Puts objects into bubbles, where they wait for room on the board.</summary>
public static class BubbleExtensions
{
    /// <summary>Returns the bubble: the given one, or a new one where the object is.</summary>
    public static GameEntity AddToBubble(this GameEntity entity, GameEntity? bubble)
    {
        bubble ??= GameServices.Entity.CreateCampObject("bubble", entity.position.value.Flat());
        entity.AddBubbled(bubble.uniqueId.id);
        var objectUids = bubble.hasBubble ? bubble.bubble.objectUids : [];
        objectUids.Add(entity.uniqueId.id);
        bubble.ReplaceBubble(objectUids);
        if (entity.hasView)
        {
            entity.isDestroyView = true;
        }

        return bubble;
    }

    /// <summary>The object that the factory has just made, also when it returned the bubble that took it.</summary>
    public static GameEntity GetObjectInside(this GameEntity created) =>
        created.hasBubble ? Contexts.sharedInstance.game.GetEntityWithUniqueId(created.bubble.objectUids[^1])! : created;

    /// <summary>The cell that one of its objects would get now; null as long as it has to wait.</summary>
    public static Vector2Int? FindRoomFor(this GameEntity bubble, GameEntity entity) =>
        CampBoard.Grid is { } grid && ConfigManager.GetConfigEntity(entity) is { hasGridObject: true } config
            ? CampGridHelper.GetPlaceableEmptyCell(grid.CellAt(bubble.position.value), config.gridObject.size)
            : null;

    /// <summary>The bubble forgets the object, and bursts when it was the last.</summary>
    public static void RemoveFromBubble(this GameEntity bubble, string objectUid)
    {
        var objectUids = bubble.bubble.objectUids;
        objectUids.Remove(objectUid);
        if (objectUids.Count == 0)
        {
            bubble.isDestroyed = true;
        }
        else
        {
            bubble.ReplaceBubble(objectUids);
        }
    }
}
