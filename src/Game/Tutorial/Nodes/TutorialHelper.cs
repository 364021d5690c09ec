namespace Quorvel.Shadeforge;

/// <summary>Tells whether an object is the one that a line of the tutorial means: by id, else by chain, else by tag, else any.</summary>
public static class TutorialHelper
{
    public static bool CheckObjectDefinition(string currentId, string? objectId, string? chainId, string? tag)
    {
        if (!string.IsNullOrEmpty(objectId))
        {
            return CheckObjectId(currentId, objectId);
        }

        var config = ConfigManager.GetConfigEntity(currentId);
        return !string.IsNullOrEmpty(chainId) ? config is { hasObjectChain: true } && CheckChainId(config.objectChain.id, chainId)
            : string.IsNullOrEmpty(tag) || (config is { hasObjectTag: true } && CheckTag(config.objectTag.tags, tag));
    }

    public static bool CheckObjectId(string currentId, string objectId) => currentId == objectId;

    public static bool CheckChainId(string currentChainId, string chainId) => currentChainId == chainId;

    public static bool CheckTag(IEnumerable<string> currentTags, string tag) => currentTags.Contains(tag);
}
