using System.Globalization;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// Opens the file behind the save store. A damaged file is moved aside, never overwritten, and its place
/// is taken by the last backup, or by what can still be read where there is none.
/// </summary>
internal static class SaveFile
{
    public const string Table = "storage";
    public const string Key = "file";
    public const string Value = "data";
    public const string WriteDate = "writeDate";

    /// <summary>Fills the rows; <paramref name="isRestored"/> says that they are not in the file yet.</summary>
    public static SqliteDatabase Open(SqliteDatabaseInfo info, Dictionary<string, DBData> rows, out bool isRestored)
    {
        var database = TryOpen(info, rows);
        isRestored = database == null;
        if (database != null)
        {
            return database;
        }

        var aside = FreeName(info);
        SqliteUtilities.MoveDatabaseFile(info, aside);
        EngineLog.Error($"The save is damaged. It now lies in '{aside}'.");
        RestoreBackup(BackupOf(info), rows);
        return new SqliteDatabase(CreateSchema(info));
    }

    public static SqliteDatabaseInfo BackupOf(SqliteDatabaseInfo info) => SqliteDatabaseInfo.FromPath(Beside(info, "_backup"));

    /// <summary>Deletes the save, its backup and every damaged save that was moved aside.</summary>
    public static void Delete(SqliteDatabaseInfo info)
    {
        SqliteUtilities.DeleteDatabaseFile(info);
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(info.dbPath)!, info.dbName + "_*"))
        {
            File.Delete(file);
        }
    }

    private static string Beside(SqliteDatabaseInfo info, string ending) =>
        Path.Combine(Path.GetDirectoryName(info.dbPath)!, info.dbName + ending + ".db");

    private static SqliteSchema CreateSchema(SqliteDatabaseInfo info)
    {
        var table = new SqliteTable(Table, Key, SqliteFieldType.String);
        table.AddField(Value, SqliteFieldType.String);
        table.AddField(WriteDate, SqliteFieldType.String);
        return new SqliteSchema(info, table);
    }

    private static string FreeName(SqliteDatabaseInfo info)
    {
        for (var number = 1; ; number++)
        {
            var path = Beside(info, "_damaged" + number);
            if (!File.Exists(path))
            {
                return path;
            }
        }
    }

    private static void RestoreBackup(SqliteDatabaseInfo backup, Dictionary<string, DBData> rows)
    {
        var saved = new Dictionary<string, DBData>();
        using var database = File.Exists(backup.dbPath) ? TryOpen(backup, saved) : null;
        if (database == null)
        {
            EngineLog.Warning($"No backup can be read; {rows.Count} parts of the damaged save go on.");
            return;
        }

        EngineLog.Warning("The game goes on from the last backup.");
        rows.Clear();
        foreach (var (key, data) in saved)
        {
            rows.Add(key, data);
        }
    }

    /// <summary>Null when the file is damaged; the rows then hold what could be read.</summary>
    private static SqliteDatabase? TryOpen(SqliteDatabaseInfo info, Dictionary<string, DBData> rows)
    {
        SqliteDatabase? database = null;
        try
        {
            database = new SqliteDatabase(CreateSchema(info));
            if (ReadRows(database, rows) && (string?)database.Query("PRAGMA quick_check(1);")!.rows[0].fields.GetAt(0).Value == "ok")
            {
                return database;
            }
        }
        catch (SqliteException exception) when (IsDamage(exception))
        {
            EngineLog.Error("[SQLITE] damaged database: " + info.dbPath, exception);
        }

        database?.Dispose();
        return null;
    }

    /// <summary>False when some row cannot be read or holds no JSON.</summary>
    private static bool ReadRows(SqliteDatabase database, Dictionary<string, DBData> rows)
    {
        var isWhole = true;
        foreach (var keyRow in database.Query($"SELECT {Key} FROM {Table};")!.rows)
        {
            var key = (string)keyRow.GetValue(Key)!;
            try
            {
                // One by one, so that a damaged row does not take the others with it.
                var row = database.QueryTable(new SqliteQuery(Table) { condition = Key + " = " + Helper.ApplyLiteral(key) })!.rows[0];
                var value = (string)row.GetValue(Value)!;
                using (JsonDocument.Parse(value))
                {
                    rows.Add(key, new DBData(value, ParseDate((string?)row.GetValue(WriteDate))));
                }
            }
            catch (Exception exception) when (exception is JsonException || (exception is SqliteException damage && IsDamage(damage)))
            {
                EngineLog.Error($"The saved '{key}' cannot be read.");
                isWhole = false;
            }
        }

        return isWhole;
    }

    private static bool IsDamage(SqliteException exception) =>
        exception.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB;

    private static DateTime ParseDate(string? text) => DateTime.TryParse(
        text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
        ? date
        : TimeUtils.GetCurrentDate();
}
