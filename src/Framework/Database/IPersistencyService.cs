namespace Quorvel.Framework.Database;

/// <summary>
/// The typed key-value store for small settings. Reads come from memory and never fail: a key that
/// is absent, or held under another type, gives the default. Writes reach every back-end and notify
/// the listeners of the key; <c>flush</c> asks for the write to be durable at once.
/// </summary>
public interface IPersistencyService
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

    bool HasKey(object key);
    float GetFloat(object key, float def = 0);
    long GetLong(object key, long def = 0);
    int GetInt(object key, int def = 0);
    string? GetString(object key, string? def = null);
    bool GetBool(object key, bool def = false);
}
