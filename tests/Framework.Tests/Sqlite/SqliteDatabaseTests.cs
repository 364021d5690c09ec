/*
 * Runs SqliteDatabase on a real file in a temporary folder and checks table text, stored types,
 * undoing of failed writes, deletes, closing and schema messages. Things describes the shared
 * table, Row builds a row that fits it, and Open connects to the same path each time, so that a
 * second Open in a test sees what the first has written. Writes and deletes return a number of
 * rows, or -1 when they are refused.
 */
using Microsoft.Data.Sqlite;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Framework.Tests.Sqlite;

public sealed class SqliteDatabaseTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly SqliteDatabaseInfo info;

    /// <summary>
    /// Runs after the field initializers, so the folder already exists when the path is taken from
    /// it.
    /// </summary>
    public SqliteDatabaseTests() => info = SqliteDatabaseInfo.FromPath(folder.File("test.db"));

    public void Dispose() => folder.Dispose();

    [Fact]
    public void TableTextNamesKeyAndNullability()
    {
        // The key column carries PRIMARY KEY in place of a rule about null; the other columns
        // state theirs.
        Assert.Equal("CREATE TABLE IF NOT EXISTS 'things' ('id' TEXT PRIMARY KEY, 'size' INTEGER NOT NULL, 'note' TEXT NULL);",
            Things().GetCreateCommand());
        Assert.Equal("CREATE TABLE IF NOT EXISTS 't' ('k' REAL PRIMARY KEY);",
            new SqliteTable("t", "k", SqliteFieldType.Float).GetCreateCommand());
    }

    [Fact]
    public void RowsOutliveTheConnectionAndComeBackWithTheirTypes()
    {
        // The block ends the first connection, so the rows read below must come from the file.
        using (var database = Open())
        {
            Assert.Equal(2, database.ReplaceRowsInTable("things", [Row("O'Brien; DROP TABLE things", 1, "grün"), Row("b", 2, null)]));
            // Key "b" exists already, so this overwrites that row and the table still has two. The
            // largest long shows that no digits are lost.
            Assert.Equal(1, database.ReplaceRowInTable("things", Row("b", long.MaxValue, "new")));
        }

        using var reopened = Open();
        var rows = reopened.Query(new SqliteQuery("things") { orderByFieldName = "size" })!.rows;
        // The casts check the types as well: unboxing to long fails for any other number type,
        // although 1 was passed in as an int.
        Assert.Equal([("O'Brien; DROP TABLE things", 1L, "grün"), ("b", long.MaxValue, "new")],
            rows.Select(row => ((string)row.GetValue("id")!, (long)row.GetValue("size")!, (string)row.GetValue("note")!)));
        Assert.Equal(SqliteFieldType.Int, rows[0].fields.GetAt(1).Key.type);
    }

    [Fact]
    public void OneBadRowUndoesAllRowsOfTheCall()
    {
        using var database = Open();
        // Row "b" breaks the NOT NULL rule of size. Row "a" was good and came first, yet it must
        // be gone too.
        Assert.Equal(-1, database.ReplaceRowsInTable("things", [Row("a", 1, null), Row("b", null, null), Row("c", 3, null)]));
        Assert.Empty(database.Query("SELECT * FROM things;")!.rows);
        // An empty list counts as a refused call and not as zero rows written.
        Assert.Equal(-1, database.ReplaceRowsInTable("things", []));
        // The failure must not leave a transaction behind.
        Assert.Equal(2, database.ReplaceRowsInTable("things", [Row("a", 1, null), Row("b", 2, null)]));
    }

    [Fact]
    public void DeletesByKey()
    {
        using var database = Open();
        database.ReplaceRowInTable("things", Row("a", 1, null));
        Assert.Equal(1, database.DeleteRowInTable("things", new SqliteField("id", SqliteFieldType.String, "a")));
        // No match gives 0, while a key field without a value, as in the next line, gives -1.
        // Callers can tell the two apart.
        Assert.Equal(0, database.DeleteRowInTable("things", new SqliteField("id", SqliteFieldType.String, "a")));
        Assert.Equal(-1, database.DeleteRowInTable("things", new SqliteField("id", SqliteFieldType.String)));
    }

    [Fact]
    public void ClosedDatabaseRefusesWorkAndReleasesItsFiles()
    {
        using var database = Open();
        database.ReplaceRowInTable("things", Row("a", 1, null));
        // On an open database a faulty statement throws. Once it is closed, the calls below return
        // -1 or null instead.
        Assert.Throws<SqliteException>(() => database.Query("SELECT * FROM missing;"));
        Assert.True(database.TryCloseConnection());
        // Closing a second time does nothing and says so. The dispose at the end of the test also
        // meets a closed database.
        Assert.False(database.TryCloseConnection());
        Assert.Equal(-1, database.ReplaceRowInTable("things", Row("b", 1, null)));
        Assert.Null(database.Query("SELECT * FROM things;"));

        SqliteUtilities.DeleteDatabaseFile(info);
        // The folder must be empty, so any side files that SQLite keeps next to the database have
        // to go with it.
        Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(info.dbPath)!));
        // Deleting what is already gone must not throw.
        SqliteUtilities.DeleteDatabaseFile(info);
    }

    [Fact]
    public void SchemaNamesWhatIsWrongWithARow()
    {
        var things = Things();
        // Null means that the row fits; otherwise the result is a message naming the field and
        // what is wrong with it.
        Assert.Null(things.ValidateSchema(Row("a", 1, null)));
        Assert.Contains("field colour not found", things.ValidateSchema([new SqliteField("colour", SqliteFieldType.Int)]));
        Assert.Contains("type Float for field size in table things does not match expected type Int",
            things.ValidateSchema([new SqliteField("size", SqliteFieldType.Float)]));
        Assert.Contains("index size does not match primary key id", things.ValidatePrimaryKey(new SqliteField("size", SqliteFieldType.Int)));
    }

    private static SqliteTable Things()
    {
        var table = new SqliteTable("things", "id", SqliteFieldType.String);
        table.AddField("size", SqliteFieldType.Int);
        table.AddField("note", SqliteFieldType.String, isNullable: true);
        return table;
    }

    /// <summary>
    /// The size is an object so that tests can pass an int, a long or a forbidden null.
    /// </summary>
    private static SqliteField[] Row(string id, object? size, string? note) =>
    [
        new("id", SqliteFieldType.String, id),
        new("size", SqliteFieldType.Int, size),
        new("note", SqliteFieldType.String, note),
    ];

    /// <summary>
    /// The caller owns the returned database and has to dispose it before the folder goes.
    /// </summary>
    private SqliteDatabase Open() => new(new SqliteSchema(info, Things()));
}
