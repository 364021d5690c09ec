using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Database;

/// <summary>Answers from memory; the first back-end fills the memory at the start, every write goes to all of them.</summary>
public sealed class PersistencyService : AbstractService, IPersistencyService
{
    private readonly OrderedDictionary<Type, OrderedDictionary<object, object?>> localCache = [];
    private readonly List<IDataStoreAdapter> adapters = [];
    private readonly ShadowStoreCheck shadowStores;

    public PersistencyService(params IDataStoreAdapter[] backEndDBs)
    {
        adapters.AddRange(backEndDBs);
        shadowStores = new ShadowStoreCheck([.. backEndDBs.OfType<IDataStoreAdapterFuture>()], Warn);
        CreateCache();
    }

    /// <summary>Whether a back-end on trial agrees with the answer just given.</summary>
    public delegate bool DataInconsistencyDelegate(IDataStoreAdapterFuture store);

    public EventBroadcaster<object> Broadcaster { get; } = new();

    public object? this[object key, object? defaultValue = null]
    {
        get => GetTypeForKey(key) is { } type ? localCache[type][key] : defaultValue;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            Remember(value.GetType(), key, value);
            Tell(adapter => adapter[key] = value);
            Broadcaster.FireListeners(key, value);
        }
    }

    public void Wake() => SyncDatabases();
    public void Start() => logger.Info("Databases set up and ready!");
    public void Destroy() => SyncDatabases();

    public void AddDatabase(IDataStoreAdapter toAdd)
    {
        if (adapters.Contains(toAdd))
        {
            return;
        }

        adapters.Add(toAdd);
        SyncDatabases();
    }

    public void RemoveDatabase(IDataStoreAdapter toRemove)
    {
        if (adapters.Remove(toRemove))
        {
            SyncDatabases();
        }
    }

    public void SetFloat(object key, float valueToSet, bool flush = false) =>
        Write(key, valueToSet, adapter => adapter.SetFloat(key, valueToSet, flush));

    public void SetLong(object key, long valueToSet, bool flush = false) =>
        Write(key, valueToSet, adapter => adapter.SetLong(key, valueToSet, flush));

    public void SetInt(object key, int valueToSet, bool flush = false) =>
        Write(key, valueToSet, adapter => adapter.SetInt(key, valueToSet, flush));

    public void SetString(object key, string? valueToSet, bool flush = false) =>
        Write(key, valueToSet, adapter => adapter.SetString(key, valueToSet, flush));

    public void SetBool(object key, bool valueToSet, bool flush = false) =>
        Write(key, valueToSet, adapter => adapter.SetBool(key, valueToSet, flush));

    public float GetFloat(object key, float def = 0) => Read(key, def, store => store.GetFloat(key, def));
    public long GetLong(object key, long def = 0) => Read(key, def, store => store.GetLong(key, def));
    public int GetInt(object key, int def = 0) => Read(key, def, store => store.GetInt(key, def));
    public bool GetBool(object key, bool def = false) => Read(key, def, store => store.GetBool(key, def));

    [return: NotNullIfNotNull(nameof(def))]
    public string? GetString(object key, string? def = null) => Read(key, def, store => store.GetString(key, def));

    public bool HasKey(object key) => GetTypeForKey(key) != null;

    public object[] GetKeys() => [.. localCache.Values.SelectMany(map => map.Keys)];

    public void Remove(object key)
    {
        if (GetTypeForKey(key) is { } type)
        {
            localCache[type].Remove(key);
        }

        Tell(adapter => adapter.Remove(key));
    }

    public void DeleteAll()
    {
        CreateCache();
        Tell(adapter => adapter.DeleteAll());
    }

    public void PersistData() => Tell(adapter => adapter.PersistData());

    private void CreateCache()
    {
        localCache.Clear();
        foreach (var type in new[] { typeof(int), typeof(long), typeof(float), typeof(string), typeof(bool) })
        {
            MapOf(type);
        }
    }

    private OrderedDictionary<object, object?> MapOf(Type type)
    {
        if (!localCache.TryGetValue(type, out var map))
        {
            localCache.Add(type, map = []);
        }

        return map;
    }

    /// <summary>A key has one type, that of its last value.</summary>
    private void Remember(Type type, object key, object? value)
    {
        if (GetTypeForKey(key) is { } earlier && earlier != type)
        {
            localCache[earlier].Remove(key);
        }

        MapOf(type)[key] = value;
    }

    private Type? GetTypeForKey(object key)
    {
        foreach (var (type, map) in localCache)
        {
            if (map.ContainsKey(key))
            {
                return type;
            }
        }

        return null;
    }

    private void Write<T>(object key, T value, Action<IDataStoreAdapter> write)
    {
        Remember(typeof(T), key, value);
        Tell(write);
        Broadcaster.FireListeners(key, value);
    }

    private T Read<T>(object key, T def, Func<IDataStoreAdapterFuture, T> readFromShadow)
    {
        var value = def;
        if (GetTypeForKey(key) is { } heldType)
        {
            if (heldType != typeof(T))
            {
                logger?.Debug($"Key Type verification failed for {key}. Actual Type: {heldType.Name} Wanted Type: {typeof(T).Name}");
                return def;
            }

            if (localCache[heldType][key] is T held)
            {
                value = held;
            }
            else
            {
                logger?.Warning($"Data casting failed with following error: {key} holds no value Trace: {Environment.StackTrace}");
            }
        }

        shadowStores.Compare(key, value, store => ShadowStoreCheck.Agree(readFromShadow(store), value));
        return value;
    }

    /// <summary>Brings memory and back-ends to the same content. One back-end's fault does not keep the others from loading.</summary>
    private void SyncDatabases()
    {
        logger?.Info("Syncing databases!");
        Tell(LocalToForeignSync);
        foreach (var adapter in adapters.ToArray())
        {
            if (adapter is not IDataStoreAdapterFuture)
            {
                ExecDbMethod(adapter, ForeignToLocalSync);
            }
        }
    }

    /// <summary>Writes what a read answers, so that this is compared with the back-ends on trial as well.</summary>
    private void LocalToForeignSync(IDataStoreAdapter adapter)
    {
        foreach (var key in GetKeys())
        {
            switch (this[key])
            {
                case int: adapter.SetInt(key, GetInt(key)); break;
                case long: adapter.SetLong(key, GetLong(key)); break;
                case float: adapter.SetFloat(key, GetFloat(key)); break;
                case bool: adapter.SetBool(key, GetBool(key)); break;
                case null or string: adapter.SetString(key, GetString(key, "")); break;
                case var other: adapter[key] = other; break;
            }
        }

        adapter.PersistData();
    }

    private void ForeignToLocalSync(IDataStoreAdapter adapter)
    {
        foreach (var key in adapter.GetKeys())
        {
            if (adapter[key] is { } value)
            {
                this[key] = value;
            }
        }
    }

    private void Tell(Action<IDataStoreAdapter> operation)
    {
        foreach (var adapter in adapters)
        {
            ExecDbMethod(adapter, operation);
        }
    }

    private void ExecDbMethod(IDataStoreAdapter adapter, Action<IDataStoreAdapter> operation)
    {
        try
        {
            operation(adapter);
        }
        catch (Exception exception)
        {
            Warn("writing", adapter, exception);
        }
    }

    private void Warn(string doing, IDataStoreAdapter adapter, Exception exception) => logger?.Warning(string.Create(
        CultureInfo.InvariantCulture,
        $"Future adapter got exception while {doing}: '{exception.Message}' when execution a command. Adapter: {adapter} Trace: {exception.StackTrace}"));
}
