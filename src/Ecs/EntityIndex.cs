namespace Quorvel.Ecs;

/// <summary>Finds the entities of a context by a value in one of their components.</summary>
public abstract class EntityIndex<TEntity>(string name, int componentIndex)
    where TEntity : Entity
{
    public string Name { get; } = name;

    public int ComponentIndex { get; } = componentIndex;

    /// <summary>Throws when the entity must not hold this component, before anything has changed.</summary>
    internal abstract void Check(TEntity entity, IComponent component);

    internal abstract void Add(TEntity entity, IComponent component);

    internal abstract void Remove(TEntity entity, IComponent component);
}

/// <summary>An index whose key any number of entities may share.</summary>
public sealed class SharedIndex<TEntity, TKey>(string name, int componentIndex, Func<IComponent, TKey> keyOf)
    : EntityIndex<TEntity>(name, componentIndex)
    where TEntity : Entity
    where TKey : notnull
{
    private readonly Dictionary<TKey, EntitySet<TEntity>> sets = [];

    /// <summary>The live set of the key, the same object at each call, empty while no entity has the key.</summary>
    public EntitySet<TEntity> GetEntities(TKey key)
    {
        if (!sets.TryGetValue(key, out var set))
        {
            set = new EntitySet<TEntity>();
            sets.Add(key, set);
        }

        return set;
    }

    internal override void Check(TEntity entity, IComponent component) => ArgumentNullException.ThrowIfNull(keyOf(component), Name);

    internal override void Add(TEntity entity, IComponent component) => GetEntities(keyOf(component)).Join(entity);

    internal override void Remove(TEntity entity, IComponent component) => GetEntities(keyOf(component)).Leave(entity);
}

/// <summary>An index whose key at most one entity may have.</summary>
public sealed class UniqueIndex<TEntity, TKey>(string name, int componentIndex, Func<IComponent, TKey> keyOf)
    : EntityIndex<TEntity>(name, componentIndex)
    where TEntity : Entity
    where TKey : notnull
{
    private readonly Dictionary<TKey, TEntity> entities = [];

    public TEntity? GetEntity(TKey key) => entities.GetValueOrDefault(key);

    internal override void Check(TEntity entity, IComponent component)
    {
        var key = keyOf(component);
        ArgumentNullException.ThrowIfNull(key, Name);
        if (entities.TryGetValue(key, out var holder) && holder != entity)
        {
            throw new EcsException(
                $"Two entities cannot have the {Name} '{key}': {holder} has it already!",
                $"Each {Name} names one entity of its context.");
        }
    }

    internal override void Add(TEntity entity, IComponent component) => entities[keyOf(component)] = entity;

    internal override void Remove(TEntity entity, IComponent component)
    {
        var key = keyOf(component);
        if (entities.TryGetValue(key, out var holder) && holder == entity)
        {
            entities.Remove(key);
        }
    }
}
