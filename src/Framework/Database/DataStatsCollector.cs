using Quorvel.Framework.Logger;
using DataType = Quorvel.Framework.Database.SqlitePrefsAdapter.DataType;

namespace Quorvel.Framework.Database;

/// <summary>Remembers what this run has written, and complains when the first read afterwards gives something else.</summary>
public sealed class DataStatsCollector(LogWriter logger)
{
    private readonly Dictionary<object, DataCollection> storage = [];

    public void SetValue(object key, object? value, DataType type)
    {
        logger.Debug($"[DataStatsCollector]: Setting value for Key{(storage.ContainsKey(key) ? "" : " (FIRST TIME)")}: {key}");
        storage[key] = new DataCollection(value, type, IsFresh: true);
    }

    public void Forget(object key) => storage.Remove(key);

    public void ForgetAll() => storage.Clear();

    /// <param name="key">The key that was read.</param>
    /// <param name="requested">As what it was asked for.</param>
    /// <param name="value">What the database holds.</param>
    /// <param name="stored">As what it holds that; null when there is no such row.</param>
    public void CheckValue(object key, DataType requested, object? value, DataType? stored)
    {
        if (!storage.TryGetValue(key, out var written))
        {
            return;
        }

        if (requested != DataType.Object && requested != written.Type)
        {
            logger.Critical(
                $"[DataStatsCollector]: Value Data Type is not matching with the database value for Key: {key} Requested DataType: {requested}");
        }
        else if (written.IsFresh && !Equals(written.Value, value))
        {
            logger.Critical($"[DataStatsCollector]: Value is not matching with the database value for Key: {key}" +
                $" FinalValue: {Masked(value)} FinalValueType: {value?.GetType().Name ?? "NULL"} -> CompareValue: {Masked(written.Value)}");
        }

        storage[key] = new DataCollection(value, stored ?? written.Type, IsFresh: false);
    }

    public void FillPayload(object key, Dictionary<string, object> payload)
    {
        if (!storage.TryGetValue(key, out var written))
        {
            payload["data"] = "N/A";
            return;
        }

        payload["data"] = written.Value?.ToString() ?? "NULL";
        payload["data_type"] = written.Value?.GetType().Name ?? "NULL";
        payload["sqlite_field_name"] = SqlitePrefsAdapter.GetFieldName(written.Type);
        payload["sqlite_field_type"] = SqlitePrefsAdapter.ConvertDataTypeToSqliteFieldType(written.Type).ToString();
        payload["data_revision"] = SqlitePrefsAdapter.REVISION.ToString();
    }

    /// <summary>Stored texts can be personal, and logs may leave the device.</summary>
    private static string Masked(object? value) => value is string text ? $"({text.Length} characters)" : value?.ToString() ?? "NULL";

    private sealed record DataCollection(object? Value, DataType Type, bool IsFresh);
}
