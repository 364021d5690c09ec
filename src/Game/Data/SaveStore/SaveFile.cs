using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// Opens the file behind the save store. A damaged file is moved aside, never overwritten. In its place comes the
/// newest whole camp among it and its backups, with whatever else can still be read.
/// </summary>
internal static class SaveFile
{
    /// <summary>Less room than this on the disk explains why nothing can be saved.</summary>
    private const long SmallestRoom = 1_000_000;

    /// <param name="info">The file; it is made when there is none.</param>
    /// <param name="backups">Where to look when it is damaged, empty or gone.</param>
    /// <param name="rows">Gets all that is saved.</param>
    /// <param name="isRepaired">The rows are not in the file yet.</param>
    /// <param name="damage">What that has cost the player.</param>
    public static SqliteDatabase Open(SqliteDatabaseInfo info, SaveBackups backups, Dictionary<string, DBData> rows, out bool isRepaired, out SaveDamage? damage)
    {
        var hasContent = new FileInfo(info.dbPath) is { Exists: true, Length: > 0 };
        var save = new SaveContent();
        var database = OpenAlsoOnAFullDisk(save, info);
        damage = null;
        isRepaired = false;
        var copies = save is { IsWhole: true, HasCamp: true } ? [] : backups.Read();
        if (database != null && !copies.Exists(static copy => copy.HasCamp))
        {
            // Whole, or of a player who has not come to a camp yet.
            Take(rows, save, []);
            return database;
        }

        database?.Dispose();
        if (hasContent)
        {
            SetAside(info);
        }
        else
        {
            SqliteUtilities.DeleteDatabaseFile(info);
        }

        isRepaired = true;
        damage = Repair(rows, save, copies);
        return new SqliteDatabase(SaveContent.CreateSchema(info));
    }

    public static SqliteDatabaseInfo Beside(SqliteDatabaseInfo info, string ending) =>
        SqliteDatabaseInfo.FromPath(Path.Combine(Path.GetDirectoryName(info.dbPath)!, info.dbName + ending + ".db"));

    /// <summary>Saves of earlier versions have none.</summary>
    public static void AddChecksums(SqliteDatabase database)
    {
        if (database.Query($"SELECT name FROM pragma_table_info('{SQLiteDB.DB_TABLE_NAME}') WHERE name = '{SaveContent.Checksum}';")!.rows.Count == 0)
        {
            database.Execute($"ALTER TABLE {SQLiteDB.DB_TABLE_NAME} ADD COLUMN {SaveContent.Checksum} TEXT;");
        }
    }

    public static void SetAside(SqliteDatabaseInfo info)
    {
        var number = 1;
        while (File.Exists(Beside(info, "_damaged" + number).dbPath))
        {
            number++;
        }

        var aside = Beside(info, "_damaged" + number).dbPath;
        SqliteUtilities.MoveDatabaseFile(info, aside);
        EngineLog.Error($"The save is damaged. It now lies in '{aside}'.");
    }

    /// <summary>Deletes the save, its backups and every damaged save that was moved aside.</summary>
    public static void Delete(SqliteDatabaseInfo info)
    {
        try
        {
            SqliteUtilities.DeleteDatabaseFile(info);
        }
        finally
        {
            PlayerFolder.Delete(Directory.EnumerateFiles(Path.GetDirectoryName(info.dbPath)!, info.dbName + "_*"));
        }
    }

    /// <summary>The error code that says best why the file cannot be used.</summary>
    public static int GetReason(SqliteDatabaseInfo info, Exception exception) =>
        IsDiskFull(Path.GetDirectoryName(info.dbPath)!) ? SQLitePCL.raw.SQLITE_FULL
        : exception is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_BUSY } ? SQLitePCL.raw.SQLITE_LOCKED
        : SQLitePCL.raw.SQLITE_CANTOPEN;

    public static bool IsDiskFull(string folder)
    {
        try
        {
            return new DriveInfo(folder).AvailableFreeSpace < SmallestRoom;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Usually others may look at the file meanwhile. That takes a little room on the disk.</summary>
    private static SqliteDatabase? OpenAlsoOnAFullDisk(SaveContent save, SqliteDatabaseInfo info)
    {
        try
        {
            return save.Open(info, isAlone: false);
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is SQLitePCL.raw.SQLITE_IOERR or SQLitePCL.raw.SQLITE_FULL)
        {
            return save.Open(info, isAlone: true);
        }
    }

    private static SaveDamage? Repair(Dictionary<string, DBData> rows, SaveContent save, List<SaveContent> copies)
    {
        var copy = save.HasCamp ? null : copies.Find(static copy => copy.HasCamp);
        if (copy == null)
        {
            Take(rows, save, copies);
            EngineLog.Warning($"{rows.Count} parts of the damaged save go on.");
            return save.HasLost ? new SaveDamage(GoesOnFrom: null) : null;
        }

        Take(rows, copy, [save, .. copies]);
        var date = copy.Rows[DataService.PLAYER_DATA].writeDate;
        EngineLog.Warning($"The game goes on from a backup of {date:u}.");
        return new SaveDamage(date);
    }

    /// <summary>All of the first, and of the others what it lacks; but rewards on their way belong to their own camp.</summary>
    private static void Take(Dictionary<string, DBData> rows, SaveContent first, List<SaveContent> others)
    {
        foreach (var (key, data) in first.Rows.Concat(others.SelectMany(static other => other.Rows).Where(static row => row.Key != DataService.CAMP_REWARDS)))
        {
            rows.TryAdd(key, data);
        }
    }
}
