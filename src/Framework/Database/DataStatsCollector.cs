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
        storage[key] = new DataCollection
        {
            key = key,
            value = value,
            valueType = value?.GetType(),
            dataType = type,
            sqliteFieldName = SqlitePrefsAdapter.GetFieldName(type),
            sqliteFieldType = SqlitePrefsAdapter.ConvertDataTypeToSqliteFieldType(type),
            filteredValue = value,
            filteredValueType = value?.GetType(),
        };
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

        if (requested != DataType.Object && requested != known.dataType)
        {
            logger.Critical(
                $"[DataStatsCollector]: Value Data Type is not matching with the database value for Key: {key} Requested DataType: {requested}");
        }
        else if (known.filteredValueType != null && !Equals(known.filteredValue, result))
        {
            logger.Critical($"[DataStatsCollector]: Value is not matching with the database value for Key: {key}" +
                $" FinalValue: {Masked(result)} FinalValueType: {result?.GetType().Name ?? "NULL"} -> CompareValue: {Masked(known.filteredValue)}");
        }

        // Once compared, a value is trusted until it is written anew or read as another type.
        var isConverted = cell.Column != null && requested != DataType.Object && requested != cell.Type;
        known.filteredValue = cell.Value;
        known.filteredValueType = isConverted ? SqlitePrefsAdapter.GetFieldType(cell.Type) : null;
        known.value = cell.Raw;
        known.valueType = cell.Raw?.GetType();
        known.dataType = cell.Type;
        known.sqliteFieldName = cell.Column;
    }

    public void FillPayload(object key, Dictionary<string, object> payload)
    {
        if (!storage.TryGetValue(key, out var known))
        {
            payload["data"] = "N/A";
            return;
        }

        payload["data"] = known.value == null ? "NULL" : Convert.ToString(known.value, CultureInfo.InvariantCulture)!;
        payload["data_type"] = known.valueType?.Name ?? "NULL";
        payload["sqlite_field_name"] = known.sqliteFieldName ?? "NULL";
        payload["sqlite_field_type"] = known.sqliteFieldType.ToString();
        payload["data_revision"] = known.revision.ToString();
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
    public sealed class DataCollection
    {
        public required object key;
        public object? value;
        public Type? valueType;
        public DataType dataType;
        public string? sqliteFieldName;
        public SqliteFieldType sqliteFieldType;

        /// <summary>What a read should give.</summary>
        public object? filteredValue;

        /// <summary>Absent, the next read is not compared.</summary>
        public Type? filteredValueType;

        public int revision = SqlitePrefsAdapter.REVISION;

        /// <summary>The place to write a record out while looking for a difference. It stays silent otherwise: values can be personal.</summary>
        public void Dump()
        {
        }
    }
}
