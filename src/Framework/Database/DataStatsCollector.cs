using System.Globalization;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Sqlite;
using DataType = Quorvel.Framework.Database.SqlitePrefsAdapter.DataType;

namespace Quorvel.Framework.Database;

/// <summary>Remembers what this run has written, and complains when the first read afterwards gives something else.</summary>
public sealed class DataStatsCollector(LogWriter logger)
{
    private readonly Dictionary<object, DataCollection> storage = [];

    public void SetValue(object key, object? value, DataType type)
    {
        logger.Debug($"[DataStatsCollector]: Setting value for Key{(storage.ContainsKey(key) ? "" : " (FIRST TIME)")}: {key}");
        storage[key] = new DataCollection(
            value, type, SqlitePrefsAdapter.GetFieldName(type), SqlitePrefsAdapter.ConvertDataTypeToSqliteFieldType(type), value, value != null);
    }

    /// <param name="key">The key that was read.</param>
    /// <param name="requested">As what it was asked for.</param>
    /// <param name="result">The answer.</param>
    /// <param name="cell">What the database holds.</param>
    public void CheckValue(object key, DataType requested, object? result, Cell cell)
    {
        if (!storage.TryGetValue(key, out var known))
        {
            return;
        }

        if (requested != DataType.Object && requested != known.Type)
        {
            logger.Critical(
                $"[DataStatsCollector]: Value Data Type is not matching with the database value for Key: {key} Requested DataType: {requested}");
        }
        else if (known.IsCompared && !Equals(known.CompareValue, result))
        {
            logger.Critical($"[DataStatsCollector]: Value is not matching with the database value for Key: {key}" +
                $" FinalValue: {Masked(result)} FinalValueType: {result?.GetType().Name ?? "NULL"} -> CompareValue: {Masked(known.CompareValue)}");
        }

        // Once compared, a value is trusted until it is written anew or read as another type.
        var isConverted = cell.Column != null && requested != DataType.Object && requested != cell.Type;
        storage[key] = new DataCollection(cell.Raw, cell.Type, cell.Column, known.ColumnType, cell.Value, isConverted);
    }

    public void FillPayload(object key, Dictionary<string, object> payload)
    {
        if (!storage.TryGetValue(key, out var known))
        {
            payload["data"] = "N/A";
            return;
        }

        payload["data"] = known.Value == null ? "NULL" : Convert.ToString(known.Value, CultureInfo.InvariantCulture)!;
        payload["data_type"] = known.Value?.GetType().Name ?? "NULL";
        payload["sqlite_field_name"] = known.Column ?? "NULL";
        payload["sqlite_field_type"] = known.ColumnType.ToString();
        payload["data_revision"] = SqlitePrefsAdapter.REVISION.ToString();
    }

    /// <summary>Stored texts can be personal, and logs may leave the device.</summary>
    private static string Masked(object? value) => value is string text ? $"({text.Length} characters)" : value?.ToString() ?? "NULL";

    /// <summary>What a read found; as it stands when there is no row.</summary>
    public struct Cell
    {
        public DataType Type;
        public string? Column;
        public object? Raw;

        /// <summary>The same as a value of its type.</summary>
        public object? Value;
    }

    /// <summary>The latest write or read of a key, and what the next read is compared with.</summary>
    private sealed record DataCollection(
        object? Value, DataType Type, string? Column, SqliteFieldType ColumnType, object? CompareValue, bool IsCompared);
}
