using System.Data;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;

namespace Quorvel.Framework.Sqlite;

/// <summary>
/// One SQLite file, open from construction to closing and never reopened. Writes and deletes report
/// a failure by -1 and a log line; opening and queries let the library's error through. Use it from
/// one thread at a time.
/// </summary>
public sealed class SqliteDatabase : IDisposable
{
    /// <summary>Checks rows and keys against the schema before any SQL runs.</summary>
    public static bool EnableSchemaValidation;

    private readonly string connectionString;
    private readonly SqliteSchema schema;
    private readonly bool isAlone;
    private SqliteConnection? connection;
    private SqliteTransaction? transaction;

    /// <param name="schema">Where the file lies and which tables it gets.</param>
    /// <param name="isAlone">Nobody else may read the file meanwhile. Then it also opens on a full disk.</param>
    public SqliteDatabase(SqliteSchema schema, bool isAlone = false)
    {
        this.isAlone = isAlone;
        connectionString = SqliteUtilities.GetConnectionString(schema.info);
        this.schema = new SqliteSchema(schema);
        try
        {
            OpenConnection();
            foreach (var command in schema.GetCreateCommands())
            {
                Execute(command);
            }
        }
        catch
        {
            // Nobody gets this object, so nobody else could release the file.
            CloseConnectionImmediately();
            throw;
        }
    }

    public SqliteConnection? Connection => connection;

    public ConnectionState GetConnectionState() => connection?.State ?? ConnectionState.Closed;

    [MemberNotNullWhen(true, nameof(connection))]
    public bool IsConnectionOpen() => connection != null && connection.State != ConnectionState.Closed;

    public void OpenConnection()
    {
        var options = new SqliteConnectionStringBuilder
        {
            DataSource = schema.info.dbPath,
            // A pooled connection would keep the file open after closing.
            Pooling = false,
            // Seconds to wait for another program's lock.
            DefaultTimeout = 1,
        };
        if (Path.GetDirectoryName(schema.info.dbPath) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }

        connection = new SqliteConnection(options.ConnectionString);
        connection.Open();
        if (isAlone)
        {
            Execute("PRAGMA locking_mode=EXCLUSIVE;");
        }

        UseWriteAheadLog();
        EngineLog.Info("[SQLITE] opened connection to database: " + connectionString);
    }

    public bool TryCloseConnection()
    {
        if (GetConnectionState() is not (ConnectionState.Open or ConnectionState.Broken))
        {
            return false;
        }

        CloseConnectionImmediately();
        return true;
    }

    public void CloseConnectionImmediately()
    {
        connection?.Dispose();
        connection = null;
    }

    public void Dispose() => CloseConnectionImmediately();

    /// <summary>Writes or replaces one row by its key: 1, or -1 on any failure.</summary>
    public int ReplaceRowInTable(string tableName, IReadOnlyList<SqliteField>? row)
    {
        if (!IsConnectionOpen())
        {
            return Fail($"[SQLITE] tried to replace row in table {tableName} but database connection is closed");
        }

        if (row == null || row.Count == 0)
        {
            return Fail($"[SQLITE] tried to replace row in table {tableName} but no data was provided");
        }

        if (EnableSchemaValidation && ValidateSchemaTable(tableName, row) is { } fault)
        {
            return Fail("[SQLITE] INSERT OR REPLACE single row failed -- validation error: " + fault);
        }

        var names = string.Join(", ", row.Select(field => field.name));
        var placeholders = string.Join(", ", row.Select(field => "@" + field.name));
        var command = $"INSERT OR REPLACE INTO {tableName} ({names}) VALUES ({placeholders});";
        try
        {
            var changed = Execute(command, row);
            return changed == 1 ? 1 : Fail($"[SQLITE] Tried to update a row in table {tableName} but got unexpected result={changed}");
        }
        catch (Exception exception)
        {
            return Fail($"[SQLITE] INSERT command failed, reason={exception.Message}, command={command}", exception);
        }
    }

    /// <summary>Writes all rows or none: their number, or -1.</summary>
    public int ReplaceRowsInTable(string tableName, IReadOnlyList<IReadOnlyList<SqliteField>> rows)
    {
        if (!IsConnectionOpen())
        {
            return Fail($"[SQLITE] tried to replace rows in table {tableName} but database connection is closed");
        }

        if (rows.Count == 0)
        {
            return Fail($"[SQLITE] tried to replace rows in table {tableName} but no data was provided");
        }

        if (rows.Count == 1)
        {
            return ReplaceRowInTable(tableName, rows[0]);
        }

        if (EnableSchemaValidation)
        {
            foreach (var row in rows)
            {
                if (ValidateSchemaTable(tableName, row) is { } fault)
                {
                    return Fail("[SQLITE] INSERT OR REPLACE multiple rows failed -- validation error: " + fault);
                }
            }
        }

        return InTransaction(() => rows.All(row => ReplaceRowInTable(tableName, row) == 1)) ? rows.Count : -1;
    }

    /// <summary>The number of rows deleted (0 or 1), or -1 on any failure.</summary>
    public int DeleteRowInTable(string tableName, SqliteField index)
    {
        if (!IsConnectionOpen())
        {
            return Fail($"[SQLITE] tried to delete rows in table {tableName} but database connection is closed");
        }

        if (index.value == null)
        {
            EngineLog.Warning($"[SQLITE]  tried to delete rows in table {tableName} but no data was provided");
            return -1;
        }

        if (EnableSchemaValidation && ValidateSchemaPrimaryKey(tableName, index) is { } fault)
        {
            return Fail("[SQLITE] DELETE command failed -- validation error: " + fault);
        }

        var command = $"DELETE FROM {tableName} WHERE {index.name} = @{index.name};";
        try
        {
            var changed = Execute(command, [index]);
            return changed is 0 or 1 ? changed : Fail($"[SQLITE] Tried to DELETE a row in table {tableName} but got unexpected result={changed}");
        }
        catch (Exception exception)
        {
            return Fail($"[SQLITE] DELETE command failed, reason='{exception.Message}', command={command}", exception);
        }
    }

    /// <summary>
    /// Keeps what the work wrote only when it returns true; otherwise, and on an error, everything is
    /// undone and the result is false. Calls may be nested: the outermost decides.
    /// </summary>
    public bool InTransaction(Func<bool> work)
    {
        if (transaction != null)
        {
            return work();
        }

        var isKept = false;
        try
        {
            transaction = connection!.BeginTransaction();
            if (work())
            {
                transaction.Commit();
                isKept = true;
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error("SQLITE] INSERT OR REPLACE multiple rows failed with exception: " + exception.Message, exception);
        }

        if (!isKept && transaction != null)
        {
            RollBack(transaction);
        }

        transaction = null;
        return isKept;
    }

    public SqliteQueryResult? Query(ISqliteCommandBuilder builder)
    {
        var (text, parameters) = builder.GetCommand();
        return Query(text, parameters);
    }

    public SqliteQueryResult? QueryTable(ISqliteCommandBuilder builder) => Query(builder);

    /// <summary>Null when the database is closed.</summary>
    public SqliteQueryResult? Query(string text, IReadOnlyList<SqliteField>? parameters = null)
    {
        if (!IsConnectionOpen())
        {
            return null;
        }

        var result = new SqliteQueryResult();
        using var command = CreateCommand(text, parameters);
        using var reader = command.ExecuteReader();
        while (reader.Read())
        {
            var row = new SqliteQueryResultRow();
            for (var i = 0; i < reader.FieldCount; i++)
            {
                row.fields.Add(new SqliteField(reader.GetName(i), reader.GetDataTypeName(i)), reader.GetValue(i));
            }

            result.rows.Add(row);
        }

        return result;
    }

    /// <summary>Runs plain SQL without rows and gives the number of changed rows.</summary>
    public int Execute(string text, IReadOnlyList<SqliteField>? parameters = null)
    {
        using var command = CreateCommand(text, parameters);
        return command.ExecuteNonQuery();
    }

    /// <summary>
    /// Copies the database as it stands, the write-ahead log included. An older copy is replaced only by a whole new one.
    /// </summary>
    public void CopyTo(string path)
    {
        var unfinished = path + ".new";
        File.Delete(unfinished);
        using (var copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = unfinished, Pooling = false }.ConnectionString))
        {
            connection!.BackupDatabase(copy);
        }

        SqliteUtilities.DeleteSideFiles(path);
        File.Move(unfinished, path, overwrite: true);
    }

    private static int Fail(string message, Exception? exception = null)
    {
        EngineLog.Error(message, exception);
        return -1;
    }

    private static void RollBack(SqliteTransaction failed)
    {
        EngineLog.Error("[SQLITE] Transaction failed -- rolling back");
        try
        {
            using (failed)
            {
                failed.Rollback();
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error("[SQLITE] Rollback failed with exception: " + exception.Message, exception);
        }
    }

    /// <summary>Numbers, texts, times and bytes as they are, anything else as its text.</summary>
    private static object ToCell(object? value) => value switch
    {
        null => DBNull.Value,
        IConvertible or byte[] => value,
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    private SqliteCommand CreateCommand(string text, IReadOnlyList<SqliteField>? parameters)
    {
        var command = connection!.CreateCommand();
        command.CommandText = text;
        command.Transaction = transaction;
        foreach (var field in parameters ?? [])
        {
            command.Parameters.AddWithValue(field.name, ToCell(field.value));
        }

        return command;
    }

    /// <summary>Makes a commit several times cheaper. A file that can only be read stays as it is.</summary>
    private void UseWriteAheadLog()
    {
        try
        {
            Execute("PRAGMA journal_mode=WAL;");
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode == SQLitePCL.raw.SQLITE_READONLY)
        {
            EngineLog.Warning("[SQLITE] the database can only be read: " + schema.info.dbPath);
        }
    }

    private string? ValidateSchemaTable(string tableName, IEnumerable<SqliteField> fields) =>
        schema.GetTable(tableName) is { } table ? table.ValidateSchema(fields) : UnknownTable(tableName);

    private string? ValidateSchemaPrimaryKey(string tableName, SqliteField index) =>
        schema.GetTable(tableName) is { } table ? table.ValidatePrimaryKey(index) : UnknownTable(tableName);

    private string UnknownTable(string tableName) =>
        $"[SQLITE] schema validation failed: table {tableName} not found in database {schema.info.dbName}";
}
