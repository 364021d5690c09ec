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
    public const string DB_PRIMARY_KEY = "file";
    public const string DB_TABLE_NAME = "storage";
    public const string DB_DATA_FIELD = "data";
    public const string DB_WRITE_DATE_FIELD = "writeDate";

    /// <summary>Ends the key of a value that was set aside.</summary>
    public const string Damaged = "_damaged";

    // What systems answer to a second wish for the same file.
    private const int SharingViolation = 32;
    private const int WouldBlock = 11;
    private const int WouldBlockOnMac = 35;

    private readonly SqliteDatabaseInfo info;
    private readonly Dictionary<string, DBData> persistData = [];
    private readonly HashSet<string> changedKeys = [];
    private readonly HashSet<string> failedKeys = [];
    private readonly SaveBackups? backups;
    private readonly SqliteDatabase? sqlDatabase;
    private readonly FileStream? claim;
    private SaveDamage? damage;
    private Task writing = Task.CompletedTask;

    /// <summary>
    /// Raises "Failed to open database." when the file is there but may not be used. The error code is SQLITE_BUSY while
    /// another game plays on it, SQLITE_LOCKED while another program uses it, SQLITE_FULL when the disk has no room.
    /// </summary>
    public SQLiteDB(string folder)
    {
        info = FindIn(folder);
        backups = new SaveBackups(info);
        try
        {
            // Two games on one file would each write over what the other has saved.
            claim = new FileStream(info.dbPath + ".lock", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
            sqlDatabase = SaveFile.Open(info, backups, persistData, out var isRepaired, out damage);
            IsRepaired = isRepaired;
            if (isRepaired)
            {
                changedKeys.UnionWith(persistData.Keys);
                Flush();
            }
        }
        catch (Exception exception)
        {
            var isInUse = claim == null && exception is IOException { HResult: var code } && (code & 0xffff) is SharingViolation or WouldBlock or WouldBlockOnMac;
            claim?.Dispose();
            EngineLog.Error("Failed to open database.", exception);
            throw new SqliteException("Failed to open database.", isInUse ? SQLitePCL.raw.SQLITE_BUSY : SaveFile.GetReason(info, exception));
        }
    }

    private SQLiteDB(SqliteDatabaseInfo info) => this.info = info;

    /// <summary>False for a store that keeps everything only until the program ends.</summary>
    public bool HasFile => sqlDatabase != null;

    /// <summary>The file was damaged. What it holds now was put together anew.</summary>
    public bool IsRepaired { get; }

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

    /// <summary>A store that keeps nothing, for playing on when the file in this folder cannot be opened.</summary>
    public static SQLiteDB WithoutFile(string folder) => new(FindIn(folder));

    /// <summary>What the player has lost because the file was damaged, to be told once; null when that is nothing.</summary>
    public SaveDamage? TakeDamage()
    {
        var taken = damage;
        damage = null;
        return taken;
    }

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

        var rows = new List<(string Key, DBData Data)>();
        var deletedKeys = new List<string>();
        foreach (var key in changedKeys)
        {
            if (persistData.TryGetValue(key, out var data))
            {
                rows.Add((key, data));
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
        Set(key + Damaged, data.value);
    }

    /// <summary>Keeps a copy of a value of which the game could use only a part, and tells the player.</summary>
    public void KeepDamaged(string key)
    {
        if (persistData.TryGetValue(key, out var data))
        {
            Set(key + Damaged, data.value);
            damage ??= new SaveDamage(GoesOnFrom: null);
        }
    }

    /// <summary>Copies the file in the background. The copy takes over when the file is found damaged at a later start.</summary>
    public void BackupDatabase()
    {
        if (sqlDatabase?.IsConnectionOpen() == true)
        {
            Enqueue(() => Backup(sqlDatabase));
        }
    }

    /// <summary>
    /// Forgets everything and deletes every file of the saved game, also one that could not be opened. The store keeps nothing
    /// from then on.
    /// </summary>
    public void Erase()
    {
        persistData.Clear();
        changedKeys.Clear();
        Dispose();
        SaveFile.Delete(info);
    }

    /// <summary>Moves the file aside, so that the next start takes the last backup. The store keeps nothing from then on.</summary>
    public void GiveUp()
    {
        Dispose();
        if (sqlDatabase != null)
        {
            SaveFile.SetAside(info);
        }
    }

    /// <summary>Ends running writes and releases the file. It does not write what has changed since.</summary>
    public void Dispose()
    {
        writing.Wait();
        sqlDatabase?.Dispose();
        claim?.Dispose();
    }

    private static SqliteDatabaseInfo FindIn(string folder) => SqliteDatabaseInfo.FromPath(Path.Combine(folder, Constants.App.DB_NAME + ".db"));

    private void Backup(SqliteDatabase database)
    {
        try
        {
            backups!.Make(database);
        }
        catch (Exception exception)
        {
            EngineLog.Error("The save could not be backed up", exception);
        }
    }

    /// <summary>Work on the file runs one after the other.</summary>
    private void Enqueue(Action work) =>
        writing = writing.ContinueWith(_ => work(), TaskScheduler.Default);

    private static bool DeleteRow(SqliteDatabase database, string key)
    {
        var count = database.DeleteRowInTable(DB_TABLE_NAME, new SqliteField(DB_PRIMARY_KEY, SqliteFieldType.String, key));
        if (count < 1)
        {
            EngineLog.Error((count == 0 ? "Could not find database field to delete " : "Failed to delete database field ") + key);
        }

        return count >= 0;
    }

    private void Write(SqliteDatabase database, List<(string Key, DBData Data)> rows, List<string> deletedKeys)
    {
        var isWritten = database.InTransaction(() =>
        {
            SaveFile.AddChecksums(database);
            return rows.TrueForAll(row => database.ReplaceRowInTable(DB_TABLE_NAME, SaveContent.CreateRow(row.Key, row.Data)) == 1)
                && deletedKeys.TrueForAll(key => DeleteRow(database, key));
        });
        if (isWritten)
        {
            return;
        }

        lock (failedKeys)
        {
            failedKeys.UnionWith(rows.Select(row => row.Key));
            failedKeys.UnionWith(deletedKeys);
        }
    }
}
