using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Json;
using Quorvel.Framework.Core;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// The saved game as JSON texts by key. Reads come from memory; changes go to the file in the background,
/// all that changed since the last write in one transaction. Call it from the main thread.
/// </summary>
public sealed class SQLiteDB : IDisposable
{
    private readonly SqliteDatabaseInfo info;
    private readonly Dictionary<string, DBData> persistData = [];
    private readonly HashSet<string> changedKeys = [];
    private readonly HashSet<string> failedKeys = [];
    private readonly SqliteDatabase? sqlDatabase;
    private readonly FileStream? claim;
    private Task writing = Task.CompletedTask;

    /// <summary>Raises "Failed to open database." when the file is there but may not be used, for example while another program holds it.</summary>
    public SQLiteDB(string folder)
    {
        info = SqliteDatabaseInfo.FromPath(Path.Combine(folder, Constants.App.DB_NAME + ".db"));
        try
        {
            // Two games on one file would each write over what the other has saved.
            claim = new FileStream(info.dbPath + ".lock", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
            sqlDatabase = SaveFile.Open(info, persistData, out var isRestored);
            if (isRestored)
            {
                changedKeys.UnionWith(persistData.Keys);
                Flush();
            }
        }
        catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
        {
            claim?.Dispose();
            EngineLog.Error("Failed to open database.", exception);
            throw new SqliteException("Failed to open database.", (exception as SqliteException)?.SqliteErrorCode ?? SQLitePCL.raw.SQLITE_CANTOPEN);
        }
    }

    private SQLiteDB()
    {
    }

    /// <summary>Comes before every write, so that whatever belongs together can be set together.</summary>
    public event Action? BeforeWriting;

    /// <summary>The last write did not reach the disk, which is full, locked or read-only.</summary>
    public bool HasFailed
    {
        get
        {
            lock (failedKeys)
            {
                return failedKeys.Count > 0;
            }
        }
    }

    /// <summary>A store that keeps nothing, for playing on when the file cannot be opened.</summary>
    public static SQLiteDB WithoutFile() => new();

    /// <summary>The default when the key is absent. A text that is no such value is set aside under another key.</summary>
    public T Get<T>(string key, T defaultValue)
    {
        if (!persistData.TryGetValue(key, out var data))
        {
            return defaultValue;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(data.value, DataJson.Options) ?? defaultValue;
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"The saved '{key}' is no {typeof(T).Name}", exception);
            SetAside(key);
            return defaultValue;
        }
    }

    /// <param name="key">Replaced when it exists.</param>
    /// <param name="value">JSON text.</param>
    /// <param name="flush">Starts writing at once, without waiting for the disk.</param>
    public void Set(string key, string value, bool flush = false)
    {
        persistData[key] = new DBData(value, TimeUtils.GetCurrentDate());
        changedKeys.Add(key);
        if (flush)
        {
            StartWriting();
        }
    }

    /// <summary>Returns when everything is on disk; false when it could not be written. The next write tries again.</summary>
    public bool Flush()
    {
        StartWriting();
        writing.Wait();
        return !HasFailed;
    }

    /// <summary>Writes what has changed, away from the calling thread.</summary>
    public void StartWriting()
    {
        BeforeWriting?.Invoke();
        if (sqlDatabase?.IsConnectionOpen() != true)
        {
            return;
        }

        lock (failedKeys)
        {
            changedKeys.UnionWith(failedKeys);
            failedKeys.Clear();
        }

        if (changedKeys.Count == 0)
        {
            return;
        }

        var rows = new List<SqliteField[]>();
        var deletedKeys = new List<string>();
        foreach (var key in changedKeys)
        {
            if (persistData.TryGetValue(key, out var data))
            {
                rows.Add(CreateRow(key, data));
            }
            else
            {
                deletedKeys.Add(key);
            }
        }

        changedKeys.Clear();
        Enqueue(() => Write(sqlDatabase, rows, deletedKeys));
    }

    public void Delete(string key)
    {
        if (persistData.Remove(key))
        {
            changedKeys.Add(key);
        }
    }

    public void DeleteAll()
    {
        changedKeys.UnionWith(persistData.Keys);
        persistData.Clear();
    }

    public bool HasKey(string key) => persistData.ContainsKey(key);

    /// <summary>Now when the key is absent: no time has passed.</summary>
    public DateTime GetWriteTime(string key) => persistData.TryGetValue(key, out var data) ? data.writeDate : TimeUtils.GetCurrentDate();

    /// <summary>Takes a value that the game cannot use out of its way without losing it.</summary>
    public void SetAside(string key)
    {
        if (!persistData.TryGetValue(key, out var data))
        {
            return;
        }

        Delete(key);
        Set(key + "_damaged", data.value);
    }

    /// <summary>Copies the file in the background. The copy takes over when the file is found damaged at a later start.</summary>
    public void BackupDatabase()
    {
        if (sqlDatabase?.IsConnectionOpen() == true)
        {
            Enqueue(() => Backup(sqlDatabase, SaveFile.BackupOf(info).dbPath));
        }
    }

    /// <summary>Forgets everything and deletes every file of the saved game. The store keeps nothing from then on.</summary>
    public void Erase()
    {
        persistData.Clear();
        changedKeys.Clear();
        Dispose();
        if (sqlDatabase != null)
        {
            SaveFile.Delete(info);
        }
    }

    /// <summary>Ends running writes and releases the file. It does not write what has changed since.</summary>
    public void Dispose()
    {
        writing.Wait();
        sqlDatabase?.Dispose();
        claim?.Dispose();
    }

    private static SqliteField[] CreateRow(string key, DBData data) =>
    [
        new(SaveFile.Key, SqliteFieldType.String, key),
        new(SaveFile.Value, SqliteFieldType.String, data.value),
        new(SaveFile.WriteDate, SqliteFieldType.String, data.writeDate),
    ];

    private static void Backup(SqliteDatabase database, string path)
    {
        try
        {
            database.CopyTo(path);
            EngineLog.Info("Backed up the save to " + path);
        }
        catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The save could not be backed up", exception);
        }
    }

    /// <summary>Work on the file runs one after the other.</summary>
    private void Enqueue(Action work) =>
        writing = writing.ContinueWith(_ => work(), TaskScheduler.Default);

    private void Write(SqliteDatabase database, List<SqliteField[]> rows, List<string> deletedKeys)
    {
        var isWritten = database.InTransaction(() =>
            (rows.Count == 0 || database.ReplaceRowsInTable(SaveFile.Table, rows) == rows.Count)
            && deletedKeys.All(key => database.DeleteRowInTable(SaveFile.Table, new SqliteField(SaveFile.Key, SqliteFieldType.String, key)) >= 0));
        if (isWritten)
        {
            return;
        }

        lock (failedKeys)
        {
            failedKeys.UnionWith(rows.Select(row => (string)row[0].value!));
            failedKeys.UnionWith(deletedKeys);
        }
    }
}
