using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Framework;

/// <summary>A named collection of values by key, in which the first value written wins unless an update is asked for.</summary>
public sealed class KeyValueContainer<K, V> where K : notnull
{
    private readonly Dictionary<K, DataObject> dataMap = [];

    public KeyValueContainer()
    {
    }

    public KeyValueContainer(K containerKey) => ContainerKey = containerKey;

    public K? ContainerKey { get; }

    public int Count => dataMap.Count;

    public V? Get(K? key) => Contains(key) ? dataMap[key].Value : default;

    public void Put(K? key, V value, bool i_updateIfExists)
    {
        if (key is null)
        {
            return;
        }

        if (!dataMap.TryGetValue(key, out var entry))
        {
            dataMap.Add(key, new DataObject(key, value));
        }
        else if (i_updateIfExists)
        {
            entry.Value = value;
        }
    }

    public void Remove(K? key)
    {
        if (key is not null)
        {
            dataMap.Remove(key);
        }
    }

    public bool Contains([NotNullWhen(true)] K? key) => key is not null && dataMap.ContainsKey(key);

    public void Clear() => dataMap.Clear();

    public sealed class DataObject(K key, V value)
    {
        public K Key { get; set; } = key;
        public V Value { get; set; } = value;
    }
}
