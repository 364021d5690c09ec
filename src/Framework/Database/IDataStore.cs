using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Framework.Database;

/// <summary>The writing half of a store of typed values. <c>flush</c> asks for the write to be durable at once.</summary>
public interface IWDataStore
{
    void SetFloat(object key, float valueToSet, bool flush = false);
    void SetLong(object key, long valueToSet, bool flush = false);
    void SetInt(object key, int valueToSet, bool flush = false);
    void SetString(object key, string? valueToSet, bool flush = false);
    void SetBool(object key, bool valueToSet, bool flush = false);
    void Remove(object key);
    void DeleteAll();
    object[] GetKeys();

    /// <summary>Makes every pending write durable.</summary>
    void PersistData();
}

/// <summary>The reading half: an absent key gives the default.</summary>
public interface IRDataStore
{
    bool HasKey(object key);
    float GetFloat(object key, float def = 0);
    long GetLong(object key, long def = 0);
    int GetInt(object key, int def = 0);

    [return: NotNullIfNotNull(nameof(def))]
    string? GetString(object key, string? def = null);

    bool GetBool(object key, bool def = false);
}
