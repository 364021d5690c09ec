using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Database;

/// <summary>
/// Keeps the key-value store in the engine's stored settings. Those cannot list their names, so the
/// keys of each type are kept there too, as one text a type; the lists are written on a flush.
/// </summary>
public sealed class DevicePrefsAdapter : IDataStoreAdapter
{
    private const string DELIMETER = "||";

    private static readonly OrderedDictionary<Type, string> KEYSTORAGE_KEYS = new()
    {
        [typeof(float)] = "database_float_Keys",
        [typeof(int)] = "database_int_Keys",
        [typeof(string)] = "database_string_Keys",
        [typeof(bool)] = "database_bool_Keys",
        [typeof(long)] = "database_long_Keys",
    };

    private readonly StoredSettings settings;
    private readonly bool onlyUseStrings;
    private readonly string prefix;
    private readonly OrderedDictionary<Type, List<string>> keys = [];
    private readonly Dictionary<string, Type> typeLookupTable = [];

    /// <param name="settings">Where the values lie.</param>
    /// <param name="onlyUseStrings">Stores numbers and truth values as texts too.</param>
    /// <param name="prefix">Stands before every stored name.</param>
    public DevicePrefsAdapter(StoredSettings settings, bool onlyUseStrings = false, string prefix = "")
    {
        this.settings = settings;
        this.onlyUseStrings = onlyUseStrings;
        this.prefix = prefix;
        ClearKeys();
        Wake();
    }

    public EventBroadcaster<object> Broadcaster { get; } = new();

    public object? this[object key, object? defaultValue = null]
    {
        get => HasKey(key) ? GetValue(key, defaultValue) : defaultValue;
        set
        {
            switch (value)
            {
                case null: throw new ArgumentNullException(nameof(value));
                case int number: SetInt(key, number); break;
                case float number: SetFloat(key, number); break;
                case bool flag: SetBool(key, flag); break;
                case string text: SetString(key, text); break;
                default: SetText(key, TaggedText.SerializeObject(value), flush: false); break;
            }
        }
    }

    public void SetInt(object key, int valueToSet, bool flush = false) =>
        Set(key, valueToSet, flush, name => settings.SetInt(name, valueToSet));

    public void SetFloat(object key, float valueToSet, bool flush = false) =>
        Set(key, valueToSet, flush, name => settings.SetFloat(name, valueToSet));

    public void SetBool(object key, bool valueToSet, bool flush = false) =>
        Set(key, valueToSet, flush, name => settings.SetInt(name, valueToSet ? 1 : 0));

    public void SetLong(object key, long valueToSet, bool flush = false) =>
        SetText(key, TaggedText.SerializeObject(valueToSet), flush);

    /// <summary>A text that holds the type mark is tagged as a text itself, or it would be taken for something else.</summary>
    public void SetString(object key, string? valueToSet, bool flush = false) =>
        SetText(key, TaggedText.IsTagged(valueToSet) ? TaggedText.SerializeObject(valueToSet) : valueToSet ?? "", flush, told: valueToSet);

    /// <summary>Learns of keys that were stored from outside.</summary>
    public void Wake()
    {
        foreach (var (type, listName) in KEYSTORAGE_KEYS)
        {
            foreach (var entry in settings.GetText(prefix + listName).Split(DELIMETER, StringSplitOptions.RemoveEmptyEntries))
            {
                // Entries whose value is gone are dropped here.
                if (KeyOf(entry) is not { } key || !HasKey(key) || keys.Values.Any(list => list.Contains(entry)))
                {
                    continue;
                }

                typeLookupTable[TaggedText.ConvertObjectToString(key)] = type;
                keys[type].Add(entry);
            }
        }
    }

    /// <summary>Nothing to do: the settings are ready from the first moment to the last.</summary>
    public void Start()
    {
    }

    /// <summary>Nothing to do either; <see cref="PersistData"/> keeps what was written.</summary>
    public void Destroy()
    {
    }

    public int GetInt(object key, int def = 0)
    {
        if (!HasKey(key))
        {
            return def;
        }

        return onlyUseStrings ? int.Parse(StoredText(key), CultureInfo.InvariantCulture) : settings.GetInt(NameOf(key));
    }

    public float GetFloat(object key, float def = 0)
    {
        if (!HasKey(key))
        {
            return def;
        }

        return onlyUseStrings ? float.Parse(StoredText(key), CultureInfo.InvariantCulture) : settings.GetFloat(NameOf(key));
    }

    public bool GetBool(object key, bool def = false)
    {
        if (!HasKey(key))
        {
            return def;
        }

        return onlyUseStrings ? StoredText(key) == bool.TrueString : settings.GetInt(NameOf(key)) == 1;
    }

    public long GetLong(object key, long def = 0) => (long)this[key, def]!;

    [return: NotNullIfNotNull(nameof(def))]
    public string? GetString(object key, string? def = null)
    {
        if (!HasKey(key))
        {
            return def;
        }

        var text = StoredText(key);
        return TaggedText.IsTagged(text) && TaggedText.DeserializeObject(text) is string plain ? plain : text;
    }

    public bool HasKey(object key) => settings.Has(NameOf(key));

    /// <summary>The keys whose entries can still be read.</summary>
    public object[] GetKeys() =>
        [.. keys.Values.SelectMany(list => list).Select(KeyOf).Where(key => key != null).Select(key => key!)];

    public void Remove(object key)
    {
        var entry = EntryOf(key);
        foreach (var list in keys.Values)
        {
            list.Remove(entry);
        }

        settings.Delete(NameOf(key));
    }

    /// <summary>Deletes every stored setting, also those that other parts of the program wrote.</summary>
    public void DeleteAll()
    {
        ClearKeys();
        typeLookupTable.Clear();
        settings.DeleteAll();
    }

    public void PersistData()
    {
        WriteKeys();
        settings.Save();
    }

    private static object? KeyOf(string entry) => TaggedText.IsTagged(entry) ? TaggedText.DeserializeObject(entry) : entry;

    private static string EntryOf(object key) => key as string ?? TaggedText.SerializeObject(key);

    private string NameOf(object key) => prefix + TaggedText.ConvertObjectToString(key);

    private string StoredText(object key) => settings.GetText(NameOf(key));

    private object? GetValue(object key, object? defaultValue)
    {
        var type = GetTypeForKey(key);
        if (type == typeof(int))
        {
            return GetInt(key);
        }

        if (type == typeof(float))
        {
            return GetFloat(key);
        }

        if (type == typeof(bool))
        {
            return GetBool(key);
        }

        var text = StoredText(key);
        var value = TaggedText.IsTagged(text) ? TaggedText.DeserializeObject(text) : text;
        if (type != typeof(long) || value is long)
        {
            return value;
        }

        // Listed among the long ones by somebody else, who may have written the bare number.
        return long.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;
    }

    private Type? GetTypeForKey(object key) => typeLookupTable.GetValueOrDefault(TaggedText.ConvertObjectToString(key));

    private void Set<T>(object key, T value, bool flush, Action<string> store) where T : notnull
    {
        if (onlyUseStrings)
        {
            AddKey(typeof(string), key);
            settings.SetText(NameOf(key), TaggedText.ConvertObjectToString(value));
        }
        else
        {
            AddKey(typeof(T), key);
            store(NameOf(key));
        }

        Finish(key, value, flush);
    }

    private void SetText(object key, string text, bool flush, string? told = null)
    {
        AddKey(typeof(string), key);
        settings.SetText(NameOf(key), text);
        Finish(key, told ?? text, flush);
    }

    private void Finish(object key, object value, bool flush)
    {
        Broadcaster.FireListeners(key, value);
        if (flush)
        {
            PersistData();
        }
    }

    private void AddKey(Type dataType, object key)
    {
        var entry = EntryOf(key);
        Debug.Assert(!entry.Contains(DELIMETER, StringComparison.Ordinal), "A key with this mark would be lost at the next start.");
        if (keys[dataType].Contains(entry))
        {
            return;
        }

        foreach (var list in keys.Values)
        {
            list.Remove(entry);
        }

        keys[dataType].Add(entry);
        typeLookupTable[TaggedText.ConvertObjectToString(key)] = dataType;
    }

    private void ClearKeys()
    {
        foreach (var type in new[] { typeof(int), typeof(long), typeof(float), typeof(string), typeof(bool) })
        {
            keys[type] = [];
        }
    }

    private void WriteKeys()
    {
        foreach (var (type, listName) in KEYSTORAGE_KEYS)
        {
            if (keys[type].Count == 0)
            {
                settings.Delete(prefix + listName);
            }
            else
            {
                settings.SetText(prefix + listName, string.Join(DELIMETER, keys[type]));
            }
        }
    }
}
