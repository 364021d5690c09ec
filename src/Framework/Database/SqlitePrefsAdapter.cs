/*
 * Stores typed values by key in one SQLite table and reads them back. The setters end in Write and
 * the getters in Read; both put the prefix before the key and reach the database through Try,
 * which logs a failure instead of passing it on. Each row records in its type field which value
 * column holds the data, so a read goes by the stored type first and the requested type second.
 * Stats is told of writes and reads, and the subclass on trial hands what it collected to
 * ShadowStoreCheck.
 */
using System.Globalization;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Framework.Database;

/// <summary>
/// Keeps the key-value store as rows of an SQLite table, each in the column of its type. Where the database does not
/// open, nothing is kept and every read gives the default.
/// </summary>
public class SqlitePrefsAdapter : IDataStoreAdapter, IDataStoreAdapterMigration, IDisposable
{
    public const string DB_NAME = "_DevicePrefs";
    public const string TABLE_NAME = "KeyValuePair";
    /// <summary>
    /// Set in the store that was copied from, not in this one, so each source carries its own mark.
    /// </summary>
    public const string MIGRATION_COMPLETED_KEY = "_migration_completed";
    public const int REVISION = 1;

    private readonly LogWriter logger = QVLogger.GetLogWriter<SqlitePrefsAdapter>();
    private readonly string prefix;
    private readonly SqliteDatabase? database;

    public SqlitePrefsAdapter(string prefix = "")
    {
        this.prefix = prefix;
        // Created before the database is opened, because Read reports to Stats even where the
        // opening failed.
        Stats = new DataStatsCollector(logger);
        try
        {
            database = new SqliteDatabase(new SqliteSchema(DB_NAME, CreateTable()));
        }
        catch (Exception exception)
        {
            // The database field stays null after this, and Try takes that as the sign to refuse
            // work.
            Fail("Initializing of SQLite Database is failed with following error: ", exception);
        }
    }

    /// <summary>How a value lies in its row. <see cref="Object"/> only asks for whatever is there.</summary>
    public enum DataType
    {
        /// <summary>
        /// These numbers are saved in the type column of each row. Renumbering a member would make
        /// rows already stored read from the wrong column.
        /// </summary>
        Int = 0,
        Float = 1,
        String = 2,
        Bool = 3,
        Long = 4,
        Object = 5,
    }

    public EventBroadcaster<object> Broadcaster { get; } = new();

    protected DataStatsCollector Stats { get; }

    public object? this[object key, object? defaultValue = null]
    {
        get
        {
            var value = Read(key, defaultValue, DataType.Object);
            // A stored bool comes out as the int 1 or 0, and so does a bool given as the default.
            // Setting that result through the indexer again makes an Int row, not a Bool row.
            return value is bool flag ? (flag ? 1 : 0) : value;
        }

        set
        {
            switch (value)
            {
                case int number: SetInt(key, number); break;
                case float number: SetFloat(key, number); break;
                case bool flag: SetBool(key, flag); break;
                case long number: SetLong(key, number); break;
                // Null is kept as a String row with an empty cell. HasKey then finds the key,
                // while a read gives the caller's default.
                case null or string: SetString(key, value as string); break;
                default: throw new ArgumentException($"A {value.GetType().Name} cannot be stored.", nameof(value));
            }
        }
    }

    /// <summary>
    /// In these setters flush changes nothing, since a write does not wait for PersistData.
    /// </summary>
    public void SetInt(object key, int valueToSet, bool flush = false) => Write(key, valueToSet, DataType.Int);
    public void SetFloat(object key, float valueToSet, bool flush = false) => Write(key, valueToSet, DataType.Float);
    public void SetString(object key, string? valueToSet, bool flush = false) => Write(key, valueToSet, DataType.String);
    public void SetBool(object key, bool valueToSet, bool flush = false) => Write(key, valueToSet, DataType.Bool);
    public void SetLong(object key, long valueToSet, bool flush = false) => Write(key, valueToSet, DataType.Long);

    public int GetInt(object key, int def = 0) => Read(key, def, DataType.Int);
    public float GetFloat(object key, float def = 0) => Read(key, def, DataType.Float);
    public string? GetString(object key, string? def = null) => Read(key, def, DataType.String) ?? def;
    public bool GetBool(object key, bool def = false) => Read(key, def, DataType.Bool);
    public long GetLong(object key, long def = 0) => Read(key, def, DataType.Long);

    /// <summary>
    /// Query gives null without a database or after a failure, and that counts as an absent key
    /// here.
    /// </summary>
    public bool HasKey(object key) => Query(Row(key).Fields("key"), "Querying data") is { Count: > 0 };

    /// <summary>
    /// Lists the rows of the whole table, not only those under this prefix; without a database the
    /// array is empty.
    /// </summary>
    public object[] GetKeys() =>
        (Query(new SqliteQueryBuilder().Select(TABLE_NAME).Fields("key"), "Querying data") ?? []).ConvertAll(WithoutPrefix).ToArray();

    public void Remove(object key) => Try(
        found => found.DeleteRowInTable(TABLE_NAME, new SqliteField("key", SqliteFieldType.String, Name(key))),
        "Removing value from SQLite is failed with following error: ");

    /// <summary>
    /// Empties the whole table, including rows written under another prefix.
    /// </summary>
    public void DeleteAll() =>
        Try(found => found.Execute("DELETE FROM " + TABLE_NAME), "Deleting all data from SQLite is failed with following error: ");

    /// <summary>Every write is in the database at once.</summary>
    public void PersistData()
    {
    }

    /// <summary>Copies another back-end, which then remembers that it was copied.</summary>
    public void MigrateFrom(IDataStoreAdapter dataStoreAdapter, bool force)
    {
        if (!force && dataStoreAdapter.HasKey(MIGRATION_COMPLETED_KEY))
        {
            logger.Warning("This adapter already migrated.");
            return;
        }

        // The keys are listed before the mark is set, so a first migration does not copy the mark
        // itself.
        var keys = dataStoreAdapter.GetKeys();
        // An empty source is left unmarked, so a later call can still copy it once it has data.
        if (keys.Length == 0)
        {
            logger.Warning("There is no data to migrate from: " + dataStoreAdapter);
            return;
        }

        logger.Debug("Starting migration process: " + dataStoreAdapter);
        foreach (var key in keys)
        {
            // The setter picks the row type from the value's runtime type and replaces what this
            // store held under the key. A type it does not support throws here, before the source
            // is marked, so the next call starts over.
            this[key] = dataStoreAdapter[key];
        }

        logger.Debug("Marking adapter as migrated.");
        dataStoreAdapter.SetBool(MIGRATION_COMPLETED_KEY, true);
        // SetBool was called without flush, so the source is told to write the mark out now.
        dataStoreAdapter.PersistData();
    }

    public void Dispose()
    {
        database?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Int and Long share a column; only the type field tells them apart when the cell is read
    /// back.
    /// </summary>
    internal static string GetFieldName(DataType type) => type switch
    {
        DataType.Int or DataType.Long => "intValue",
        DataType.Float => "floatValue",
        DataType.Bool => "boolValue",
        DataType.String => "stringValue",
        _ => Unknown(type, LogLevel.Warning, "field name", "stringValue"),
    };

    /// <summary>
    /// A Bool has a column of its own but is declared as an integer there, which is why Unbox
    /// accepts both a number and a text for it.
    /// </summary>
    internal static SqliteFieldType ConvertDataTypeToSqliteFieldType(DataType type) => type switch
    {
        DataType.Int or DataType.Long or DataType.Bool => SqliteFieldType.Int,
        DataType.Float => SqliteFieldType.Float,
        DataType.String => SqliteFieldType.String,
        _ => Unknown(type, LogLevel.Debug, "SqlFieldType", SqliteFieldType.String),
    };

    internal static Type GetFieldType(DataType type) => type switch
    {
        DataType.Int => typeof(int),
        DataType.Float => typeof(float),
        DataType.String => typeof(string),
        DataType.Bool => typeof(bool),
        DataType.Long => typeof(long),
        _ => Unknown(type, LogLevel.Warning, "field type", typeof(string)),
    };

    /// <summary>A row that something else wrote is read as a text.</summary>
    private static T Unknown<T>(DataType type, LogLevel level, string what, T text)
    {
        QVLogger.GetLogWriter<SqlitePrefsAdapter>().Log(level, $"DataType is not known for {what}: {type}");
        return text;
    }

    /// <summary>
    /// A row fills just the value column that fits its type, so the four value columns are
    /// nullable. The others are not, and Write has to supply them each time.
    /// </summary>
    private static SqliteTable CreateTable()
    {
        var table = new SqliteTable(TABLE_NAME, "key", SqliteFieldType.String);
        table.AddField("type", SqliteFieldType.Int);
        table.AddField("stringValue", SqliteFieldType.String, isNullable: true);
        table.AddField("intValue", SqliteFieldType.Int, isNullable: true);
        table.AddField("boolValue", SqliteFieldType.Int, isNullable: true);
        table.AddField("floatValue", SqliteFieldType.Float, isNullable: true);
        table.AddField("updatedAt", SqliteFieldType.Int);
        table.AddField("revision", SqliteFieldType.Int);
        return table;
    }

    /// <summary>The cell as a value of the type it was written with.</summary>
    private static object? Unbox(object? cell, DataType stored) => cell == null ? null : stored switch
    {
        DataType.Int => Convert.ToInt32(cell, CultureInfo.InvariantCulture),
        DataType.Long => Convert.ToInt64(cell, CultureInfo.InvariantCulture),
        DataType.Float => Convert.ToSingle(cell, CultureInfo.InvariantCulture),
        DataType.Bool => cell is string text && bool.TryParse(text, out var flag) ? flag : Convert.ToInt64(cell, CultureInfo.InvariantCulture) != 0,
        _ => Convert.ToString(cell, CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// Replaces the row of the key with one that holds the value in the column of its type. The
    /// type check stands outside Try, so a mismatch reaches the caller as an exception, unlike a
    /// database failure.
    /// </summary>
    private void Write<T>(object key, T value, DataType type)
    {
        CheckForCorrectDataType<T>(type);
        var row = new List<SqliteField>
        {
            new("key", SqliteFieldType.String, Name(key)),
            new("type", SqliteFieldType.Int, (int)type),
            new(GetFieldName(type), ConvertDataTypeToSqliteFieldType(type), value),
            new("updatedAt", SqliteFieldType.Int, DateTimeOffset.UtcNow.ToUnixTimeSeconds()),
            new("revision", SqliteFieldType.Int, REVISION),
        };
        if (Try(found => found.ReplaceRowInTable(TABLE_NAME, row), "Writing value to SQLite is failed with following error: "))
        {
            // Reached also when the replacement failed and was logged, since Try returns false
            // only without a database.
            Stats.SetValue(key, value, type);
        }
    }

    /// <summary>
    /// Finds the row, turns its cell into the type it was stored with, then fits that to T.
    /// Whatever goes wrong with the conversion, the caller gets the default. Number types are not
    /// converted into each other: after SetInt(key, 5), GetLong(key, 9) logs an error and gives 9.
    /// </summary>
    private T Read<T>(object key, T def, DataType requested)
    {
        CheckForCorrectDataType<T>(requested);
        // The pattern fails for null as well as for an empty list, so a failed query and a missing
        // key both give the default.
        if (Query(Row(key), "Getting value") is not [var row, ..])
        {
            Stats.CheckValue(key, requested, def, new DataStatsCollector.Cell());
            return def;
        }

        var cell = new DataStatsCollector.Cell();
        var result = def;
        try
        {
            // The cell is filled step by step, so that after an exception Stats still sees what
            // was read up to then.
            cell.Type = (DataType)Convert.ToInt32(row.GetValue("type"), CultureInfo.InvariantCulture);
            cell.Column = GetFieldName(cell.Type);
            // Value starts as the raw cell and keeps it if Unbox throws.
            cell.Raw = cell.Value = row.GetValue(cell.Column);
            cell.Value = Unbox(cell.Raw, cell.Type);
            switch (cell.Value)
            {
                // With DataType.Object, T is object and this case takes any value but null. A null
                // cell matches no case and leaves the default.
                case T same:
                    result = same;
                    break;
                // Only a text can hold a value of another type.
                case string text when requested != DataType.Object:
                    // A stored "7" asked for by GetInt gives 7; "seven" throws a FormatException,
                    // which is caught below and leaves the default.
                    result = (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
                    break;
                case not null:
                    logger.Critical($"Prefs key '{key}' cannot be converted to {typeof(T).Name} from {GetFieldType(cell.Type).Name}.");
                    break;
            }
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
        {
            // The exception would quote the stored text.
            logger.Critical("Converter failed.");
            EngineLog.Error($"Prefs key '{key}' holds no {typeof(T).Name}.");
        }

        Stats.CheckValue(key, requested, result, cell);
        return result;
    }

    /// <summary>
    /// Ties the generic type to the DataType, because Read and Write take them separately. Object
    /// is handled before GetFieldType, which would log it as unknown and give string.
    /// </summary>
    private static void CheckForCorrectDataType<T>(DataType type)
    {
        if (typeof(T) != (type == DataType.Object ? typeof(object) : GetFieldType(type)))
        {
            throw new ArgumentException("Invalid T generic type for DataType: " + type);
        }
    }

    private SqliteQueryBuilder Row(object key) => new SqliteQueryBuilder().Select(TABLE_NAME).Where().Expr("key").Equals(Name(key)).End();

    private List<SqliteQueryResultRow>? Query(SqliteQueryBuilder query, string doing)
    {
        List<SqliteQueryResultRow>? rows = null;
        // The rows leave the lambda through the captured variable, which stays null if the work
        // never ran or threw.
        Try(found => rows = found.Query(query)?.rows, doing + " from SQLite is failed with following error: ");
        return rows;
    }

    private object WithoutPrefix(SqliteQueryResultRow row)
    {
        var key = (string)row.GetValue("key")!;
        // With the prefix "a_" the row "a_x" gives "x"; a row that lacks the prefix keeps its full
        // name. The comparison is ordinal, so culture rules cannot change the match.
        key = key.StartsWith(prefix, StringComparison.Ordinal) ? key[prefix.Length..] : key;
        logger.Debug("Getting Key Name: " + key);
        return key;
    }

    private string Name(object key) => prefix + key;

    /// <returns>False where there is no database; a failure is logged and goes no further.</returns>
    private bool Try(Action<SqliteDatabase> work, string fault)
    {
        if (database == null)
        {
            logger.Warning("Cannot use Set, Get nor Delete APIs from SQLitePrefsAdapter because SQLDatabase couldn't initialized.");
            return false;
        }

        try
        {
            work(database);
        }
        catch (Exception exception)
        {
            Fail(fault, exception);
        }

        // True means that a database was there, not that the work succeeded.
        return true;
    }

    private void Fail(string fault, Exception exception)
    {
        // The adapter's log gets the message alone, the engine's log the whole exception with its
        // stack trace.
        logger.Critical(fault + exception.Message);
        EngineLog.Error(exception.ToString());
    }
}

/// <summary>The same table on trial: written like the other back-ends and only compared with them.</summary>
public sealed class SqlitePrefsAdapterFuture : SqlitePrefsAdapter, IDataStoreAdapterFuture
{
    /// <summary>
    /// ShadowStoreCheck sends this as the "adapter" entry of its failure event.
    /// </summary>
    public string Name => "Sqlite";

    /// <summary>
    /// Called once a difference was found, to add what Stats holds on the key to the event's
    /// payload.
    /// </summary>
    public void FillPayloadForKey(object forKey, Dictionary<string, object> payload) => Stats.FillPayload(forKey, payload);
}
