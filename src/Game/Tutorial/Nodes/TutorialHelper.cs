namespace Quorvel.Shadeforge;

/// <summary>Tells whether an object is the one that a line of the tutorial means: by id, else by chain, else by tag, else any.</summary>
public static class TutorialHelper
{
    public static bool CheckObjectDefinition(string currentId, string? objectId, string? chainId, string? tag)
    {
        if (!string.IsNullOrEmpty(objectId))
        {
            return currentId == objectId;
        }

        var config = ConfigManager.GetConfigEntity(currentId);
        return !string.IsNullOrEmpty(chainId) ? config is { hasObjectChain: true } && config.objectChain.id == chainId
            : string.IsNullOrEmpty(tag) || config.HasTag(tag);
    }

    /// <summary>Grey ones and those in bubbles count.</summary>
    public static bool IsInCamp(string objectId)
    {
        foreach (var entity in Contexts.sharedInstance.game.GetEntitiesWithId(objectId))
        {
            if (!entity.isDestroyed)
            {
                return true;
            }
        }

        return false;
    }
}
