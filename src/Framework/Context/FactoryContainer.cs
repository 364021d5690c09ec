namespace Quorvel.Framework;

/// <summary>
/// Named factories of the whole program, for modules that hand out objects by key. A place where a plugged-in module
/// can leave what it makes; the game itself asks its services.
/// </summary>
public static class FactoryContainer
{
    private static readonly Dictionary<string, IFactory> factoryMap = [];

    public static bool Register(string? key, IFactory? factory, bool overrideExisting = true)
    {
        if (string.IsNullOrEmpty(key) || factory == null || (!overrideExisting && factoryMap.ContainsKey(key)))
        {
            return false;
        }

        factoryMap[key] = factory;
        return true;
    }

    public static IFactory? Get(string? key) => key == null ? null : factoryMap.GetValueOrDefault(key);

    public static void Remove(string? key, bool destroy)
    {
        if (key != null && factoryMap.Remove(key, out var factory) && destroy)
        {
            factory.Destroy();
        }
    }

    /// <summary>Takes the factory out, still whole.</summary>
    public static IFactory Remove(string key)
    {
        var factory = factoryMap[key];
        factoryMap.Remove(key);
        return factory;
    }

    public static void Clear() => factoryMap.Clear();

    public static int Size() => factoryMap.Count;
}

public interface IFactory
{
    bool Init(bool singletonFactory);
    bool Destroy();
    bool IsInitialized();
}

/// <summary>Keeps its products by key; the first one of a key stays.</summary>
public abstract class AbstractFactory<K, V> : IFactory where K : notnull
{
    private KeyValueContainer<K, V>? factoryDataMap;

    protected bool storeAsSingleton { get; private set; }

    /// <summary>What it hands out are finished objects.</summary>
    protected bool instanceFactory { get; init; }

    /// <summary>Where they come from.</summary>
    protected IFactoryInitalizer<V>? initializer { get; init; }

    public int Count => factoryDataMap?.Count ?? 0;

    public virtual bool Init(bool storeAsSingleton)
    {
        factoryDataMap = new KeyValueContainer<K, V>();
        this.storeAsSingleton = storeAsSingleton;
        return true;
    }

    public virtual bool Destroy() => true;

    public virtual bool IsInitialized() => factoryDataMap != null;

    public void Add(K key, V value) => factoryDataMap?.Put(key, value, i_updateIfExists: false);

    public V? Get(K? key) => factoryDataMap is { } map ? map.Get(key) : default;

    public void Remove(K? key) => factoryDataMap?.Remove(key);

    public bool Contains(K? key) => factoryDataMap?.Contains(key) == true;
}

/// <summary>Hands out objects that name their own key. The initializer must be ready before.</summary>
public class SingletonFactory : AbstractFactory<string, ISingletonInstance>
{
    public SingletonFactory(IFactoryInitalizer<ISingletonInstance> initializer)
    {
        this.initializer = initializer;
        instanceFactory = true;
    }

    public override bool Init(bool storeAsSingleton)
    {
        base.Init(storeAsSingleton);
        foreach (var instance in initializer!.GetAllData())
        {
            Add(instance.GetSingletonKey(), instance);
        }

        return true;
    }
}

public interface IFactoryInitalizer<V>
{
    void Init();
    List<V> GetAllData();
}

public interface ISingletonInstance
{
    string GetSingletonKey();
}
