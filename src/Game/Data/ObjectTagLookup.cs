namespace Quorvel.Shadeforge;

/// <summary>Finds game data by tag.</summary>
public static class ObjectTagLookup
{
    private static readonly Dictionary<string, List<ConfigEntity>> index = [];

    /// <summary>Call it when all game data is loaded.</summary>
    public static void Initialize()
    {
        index.Clear();
        foreach (var entity in ConfigManager.GetConfigEntities(ConfigMatcher.ObjectTag))
        {
            foreach (var tag in entity.objectTag.tags)
            {
                Add(tag, entity);
            }
        }
    }

    public static void Add(string tag, ConfigEntity entity)
    {
        if (!index.TryGetValue(tag, out var entities))
        {
            index.Add(tag, entities = []);
        }

        entities.Add(entity);
    }

    public static bool HasTag(this ConfigEntity? config, string tag) => config is { hasObjectTag: true } && config.objectTag.tags.Contains(tag);

    /// <summary>Null when nothing carries the tag.</summary>
    public static IReadOnlyList<ConfigEntity>? GetEntitiesWithTag(string tag) => index.GetValueOrDefault(tag);

    /// <summary>The same for callers that hold a context; there is only one with game data.</summary>
    public static IReadOnlyList<ConfigEntity>? GetEntitiesWithTag(ConfigContext context, string tag) => GetEntitiesWithTag(tag);
}
