/*
 * Describes a database by its path, its name and the tables it must have, and turns the tables
 * into the SQL that creates them. SqliteDatabaseInfo derives the name from a path or the path from
 * a name. A SqliteSchema made with the empty constructor has neither until info is set.
 */
namespace Quorvel.Framework.Sqlite;

/// <summary>Where a database lies and what it is called.</summary>
public struct SqliteDatabaseInfo
{
    public string dbPath;
    public string dbName;

    /// <summary>
    /// "data/slot1.db" gives the name "slot1"; the path is kept as it was passed.
    /// </summary>
    public static SqliteDatabaseInfo FromPath(string path) =>
        new() { dbPath = path, dbName = Path.GetFileNameWithoutExtension(path) };

    public static SqliteDatabaseInfo FromName(string name) =>
        new() { dbPath = SqliteUtilities.GetPathToDatabaseFile(name), dbName = name };
}

/// <summary>A database and the tables it must have.</summary>
public class SqliteSchema
{
    public SqliteDatabaseInfo info;
    public List<SqliteTable> tables = [];

    public SqliteSchema()
    {
    }

    public SqliteSchema(string dbName)
        : this(SqliteDatabaseInfo.FromName(dbName))
    {
    }

    public SqliteSchema(string dbName, SqliteTable table)
        : this(SqliteDatabaseInfo.FromName(dbName), table)
    {
    }

    public SqliteSchema(SqliteDatabaseInfo info) => this.info = info;

    public SqliteSchema(SqliteDatabaseInfo info, SqliteTable table)
        : this(info) => AddTable(table);

    /// <summary>
    /// Tables are rebuilt, not shared, so a column added to the copy does not show up in the
    /// source.
    /// </summary>
    public SqliteSchema(SqliteSchema copySchema)
        : this(copySchema.info) => tables.AddRange(copySchema.tables.Select(table => new SqliteTable(table)));

    public void AddTable(SqliteTable table) => tables.Add(table);

    public SqliteTable? GetTable(string tableName) => tables.Find(table => table.name == tableName);

    public List<string> GetCreateCommands() => tables.ConvertAll(table => table.GetCreateCommand());
}
