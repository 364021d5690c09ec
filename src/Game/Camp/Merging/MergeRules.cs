
namespace Quorvel.Shadeforge;

/// <summary>Which objects can merge. Detection, highlights and the minion book all ask here.</summary>
public static class MergeRules
{
    /// <summary>Whether three of this object make one of the next.</summary>
    public static bool CanMerge(GameEntity entity) =>
        entity.hasId
        && ConfigManager.GetConfigEntity(entity) is { hasMergeConfig: true } config
        && !string.IsNullOrEmpty(config.mergeConfig.next)
        && ConfigManager.ConfigEntityExists(config.mergeConfig.next);

    /// <summary>Whether the object is the last of a chain that others lead up to.</summary>
    public static bool IsTop(GameEntity entity) =>
        !CanMerge(entity) && ConfigManager.GetConfigEntity(entity) is { hasObjectChain: true, objectChain.level: > 1 };

    /// <summary>Asks for the merge of the object with the others, if they are enough.</summary>
    public static void Request(GameEntity entity, List<GameEntity> others)
    {
        if (others.Count + 1 >= MergeSearch.SmallestGroup && !entity.hasInitiateMergeCmd)
        {
            entity.AddInitiateMergeCmd([.. others]);
        }
    }

    /// <summary>
    /// Whether the object is there to be used by a merge, a machine or a sale: not gone, put away, in the player's hand or
    /// part of a merge that is under way.
    /// </summary>
    public static bool IsFree(GameEntity entity) =>
        entity is { isEnabled: true, isDestroyed: false, hasBubbled: false, hasCarried: false, isPickUp: false } && !IsMerging(entity);

    /// <summary>Whether a merge has taken the object; it exists only until the merge is complete.</summary>
    public static bool IsMerging(GameEntity entity)
    {
        if (entity.hasProcessMerge)
        {
            return true;
        }

        var merges = Contexts.sharedInstance.game.GetGroup(GameMatcher.ProcessMerge);
        if (merges.Count == 0)
        {
            return false;
        }

        foreach (var merge in merges)
        {
            if (merge.processMerge.removedObjects.Contains(entity))
            {
                return true;
            }
        }

        return false;
    }
}
