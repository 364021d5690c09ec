using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Sqlite;
using static Quorvel.Shadeforge.SQLiteDB;

namespace Quorvel.Shadeforge;

/// <summary>What can be read of one file of a saved game.</summary>
internal sealed class SaveContent
{
    public const string Checksum = "checksum";

    /// <summary>They tell of one moment. From two moments, something would be there twice or be paid for and gone.</summary>
    private static readonly string[] camp = [DataService.OBJECTS, DataService.UNLOCKED_TILES, DataService.DEAD_TILES, DataService.PLAYER_DATA];

    private readonly HashSet<string> damagedKeys = [];
    private bool hasChecksums;

    public Dictionary<string, DBData> Rows { get; } = [];

    /// <summary>Every row of the file was read as it was written.</summary>
    public bool IsWhole { get; private set; } = true;

    /// <summary>Whether there is a player with a camp, and all of it.</summary>
    public bool HasCamp => Array.TrueForAll(camp, Rows.ContainsKey) && !damagedKeys.Contains(DataService.CAMP_REWARDS);

    /// <summary>The damage took something that a player would miss.</summary>
    public bool HasLost => !IsWhole && (!HasCamp || damagedKeys.Contains(DataService.QUESTS) || damagedKeys.Contains(SQLiteTutorialPersistency.KEY));

    /// <summary>Grows as long as a game goes on; -1 when there is none.</summary>
    public int Progress
    {
        get
        {
            if (!HasCamp)
            {
                return -1;
            }

            using var player = JsonDocument.Parse(Rows[DataService.PLAYER_DATA].value);
            return player.RootElement.ValueKind == JsonValueKind.Object && player.RootElement.TryGetProperty("Xp", out var xp)
                && xp.ValueKind == JsonValueKind.Object && xp.TryGetProperty("point", out var point) && point.TryGetInt32(out var value)
                ? value
                : 0;
        }
    }

    /// <summary>Reads a file that nobody has open.</summary>
    public static SaveContent Read(SqliteDatabaseInfo info)
    {
        var content = new SaveContent();
        content.Open(info, isAlone: true)?.Dispose();
        return content;
    }

    public static SqliteSchema CreateSchema(SqliteDatabaseInfo info)
    {
        var table = new SqliteTable(DB_TABLE_NAME, DB_PRIMARY_KEY, SqliteFieldType.String);
        table.AddField(DB_DATA_FIELD, SqliteFieldType.String);
        table.AddField(DB_WRITE_DATE_FIELD, SqliteFieldType.String);
        table.AddField(Checksum, SqliteFieldType.String, isNullable: true);
        return new SqliteSchema(info, table);
    }

    public static List<SqliteField> CreateRow(string key, DBData data) =>
    [
        new(DB_PRIMARY_KEY, SqliteFieldType.String, key),
        new(DB_DATA_FIELD, SqliteFieldType.String, data.value),
        new(DB_WRITE_DATE_FIELD, SqliteFieldType.String, data.writeDate),
        new(Checksum, SqliteFieldType.String, GetChecksum(key, data.value)),
    ];

    /// <summary>Null when the file is damaged; what could be read is here all the same. Raises what is no damage: a full disk, for example.</summary>
    public SqliteDatabase? Open(SqliteDatabaseInfo info, bool isAlone)
    {
        SqliteDatabase? database = null;
        try
        {
            database = new SqliteDatabase(CreateSchema(info), isAlone);
            foreach (var key in ReadKeys(database))
            {
                ReadRow(database, key);
            }

            // Nor may the file hold commands of its own: a trigger could undo all that is written.
            IsWhole &= (string?)database.Query("PRAGMA quick_check(1);")!.rows[0].fields.GetAt(0).Value == "ok"
                && database.Query("SELECT name FROM sqlite_master WHERE type NOT IN ('table', 'index');")!.rows.Count == 0;
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            EngineLog.Error("[SQLITE] damaged database: " + info.dbPath, exception);
            IsWhole = false;
        }
        catch
        {
            database?.Dispose();
            throw;
        }

        if (HasCamp && !Rows.ContainsKey(DataService.QUESTS))
        {
            // They are always saved with the camp.
            damagedKeys.Add(DataService.QUESTS);
            IsWhole = false;
        }

        if (hasChecksums && !Rows.ContainsKey(DataService.VERSION))
        {
            // It must not pass for one of the oldest saves, which knew neither and are not continued.
            Rows.TryAdd(DataService.VERSION + SQLiteDB.Damaged, new DBData("null", TimeUtils.GetCurrentDate()));
        }

        if (IsWhole)
        {
            return database;
        }

        database?.Dispose();
        return null;
    }

    /// <summary>Where the list of them is damaged, the most important rows may still be found by name.</summary>
    private List<string> ReadKeys(SqliteDatabase database)
    {
        try
        {
            return database.Query($"SELECT {DB_PRIMARY_KEY} FROM {DB_TABLE_NAME};")!.rows.ConvertAll(static row => row.GetValue(DB_PRIMARY_KEY) as string ?? "");
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            IsWhole = false;
            return [.. camp, DataService.CAMP_REWARDS, DataService.QUESTS, SQLiteTutorialPersistency.KEY];
        }
    }

    /// <summary>One by one, so that a damaged row does not take the others with it.</summary>
    private void ReadRow(SqliteDatabase database, string key)
    {
        try
        {
            if (database.QueryTable(new SqliteQueryBuilder().Select(DB_TABLE_NAME).Where().Expr(DB_PRIMARY_KEY).Equals(key).End())!.rows is not [var row])
            {
                IsWhole = false;
                return;
            }

            var value = (string)row.GetValue(DB_DATA_FIELD)!;

            // Rows from before there were checksums, and those that somebody has edited by hand, go without.
            if (row.GetValue(Checksum) is string checksum)
            {
                hasChecksums = true;
                if (checksum != GetChecksum(key, value))
                {
                    throw new InvalidDataException("It is not what was written.");
                }
            }

            using (JsonDocument.Parse(value))
            {
                Rows[key] = new DBData(value, ParseDate(row.GetValue(DB_WRITE_DATE_FIELD) as string));
            }
        }
        catch (Exception exception) when (IsDamage(exception))
        {
            EngineLog.Error($"The saved '{key}' cannot be read: {exception.Message}");
            damagedKeys.Add(key);
            IsWhole = false;
        }
    }

    /// <summary>Whatever the content of a file can lead to. The rest comes from the disk, from rights or from other programs.</summary>
    private static bool IsDamage(Exception exception) => exception switch
    {
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_IOERR } error =>
            error.SqliteExtendedErrorCode is SQLitePCL.raw.SQLITE_IOERR_READ or SQLitePCL.raw.SQLITE_IOERR_SHORT_READ,
        SqliteException error => error.SqliteErrorCode is not (
            SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_LOCKED or SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_CANTOPEN
            or SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_PERM or SQLitePCL.raw.SQLITE_AUTH or SQLitePCL.raw.SQLITE_NOMEM),
        _ => exception is not (IOException or UnauthorizedAccessException or OutOfMemoryException),
    };

    private static string GetChecksum(string key, string value)
    {
        var sum = 0u;
        foreach (var part in Encoding.UTF8.GetBytes(key + value))
        {
            sum = BitOperations.Crc32C(sum, part);
        }

        return sum.ToString("x8", CultureInfo.InvariantCulture);
    }

    private static DateTime ParseDate(string? text) => DateTime.TryParse(
        text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
        ? date
        : TimeUtils.GetCurrentDate();
}
