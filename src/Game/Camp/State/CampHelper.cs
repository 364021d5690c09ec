namespace Quorvel.Shadeforge;

/// <summary>What the rest of the game asks about the camp.</summary>
public static class CampHelper
{
    /// <summary>The highest land that is open or may be opened; 0 while there is none. Levels are chosen by it.</summary>
    public static int GetLastUnlockedZoneIndex()
    {
        var lands = Contexts.sharedInstance.player.PlayerData().unlockedLands;
        return lands.indices.Concat(lands.unlockableIndices).DefaultIfEmpty().Max();
    }

    /// <summary>Whether the player could merge the two from afar.</summary>
    public static bool CanMergeWith(this GameEntity entity, GameEntity other) =>
        entity != other
        && entity.id.value == other.id.value
        && !entity.isDeadObject && !other.isDeadObject
        && MergeRules.IsFree(entity) && MergeRules.IsFree(other)
        && MergeRules.CanMerge(entity);
}
