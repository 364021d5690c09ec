using System.Runtime.CompilerServices;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>Turns game data into config entities, one for each id, and finds them again.</summary>
public static class ConfigManager
{
    private static readonly ConditionalWeakTable<Group<ConfigEntity>, ConfigEntity[]> arrays = [];

    private static ConfigContext Context => Contexts.sharedInstance.config;

    public static void LoadFile(string path) => Load(GameDataFile.Read(TextAssets.Shipped, path));

    public static void LoadJSON(string data) => Load(GameDataFile.Parse(data, "Game data"));

    /// <summary>Adds to what is there: several files may describe the same id.</summary>
    public static void Load(GameDataFile file)
    {
        if (!Context.hasConfig)
        {
            Context.SetConfig([]);
        }

        var entities = Context.config.entities;
        foreach (var id in file.Ids)
        {
            if (!entities.ContainsKey(id))
            {
                var entity = Context.CreateEntity();
                entity.AddId(id);
                entities.Add(id, entity);
            }
        }

        foreach (var (id, index, component) in file.Entries)
        {
            var entity = entities[id];
            if (entity.HasComponent(index))
            {
                EngineLog.Error($"{ConfigComponentsLookup.componentNames[index]} component is already added to {id} config!");
            }
            else
            {
                entity.AddComponent(index, component);
            }
        }
    }

    public static bool ConfigEntityExists(string id) => Context.hasConfig && Context.config.entities.ContainsKey(id);

    /// <summary>Null, and a report, when the data does not have the id.</summary>
    public static ConfigEntity? GetConfigEntity(string? id)
    {
        if (!string.IsNullOrEmpty(id) && Context.hasConfig && Context.config.entities.TryGetValue(id, out var entity))
        {
            return entity;
        }

        ErrorReporting.RecordException("Invalid config entity id", "Cannot find config entity for '" + id + "'");
        return null;
    }

    /// <summary>The data behind an object of the game, which must carry an id.</summary>
    public static ConfigEntity? GetConfigEntity(GameEntity entity) => GetConfigEntity(entity.id.value);

    /// <summary>The data of a thing that must be there.</summary>
    /// <exception cref="KeyNotFoundException">The data does not have the id.</exception>
    public static ConfigEntity Of(string? id) => GetConfigEntity(id) ?? throw new KeyNotFoundException($"The game data has no '{id}'.");

    public static ConfigEntity Of(GameEntity entity) => Of(entity.id.value);

    /// <summary>All that match, in the order of the data. The array is shared: do not change it.</summary>
    public static ConfigEntity[] GetConfigEntities(Matcher<ConfigEntity> matcher)
    {
        var group = Context.GetGroup(matcher);
        // The data only grows, so an array of the group's size is up to date.
        if (!arrays.TryGetValue(group, out var array) || array.Length != group.Count)
        {
            arrays.AddOrUpdate(group, array = [.. group]);
        }

        return array;
    }
}
