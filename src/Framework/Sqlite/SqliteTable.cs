/*
 * Holds the columns of one table and uses them for two things: to write the command that creates
 * the table, and to check rows and delete keys before they reach the database. The constructor
 * sets the key, and AddField appends the other columns in the order they will have in the table.
 * The checks return a message instead of throwing, so the caller has to look at the result.
 */
using System.Text;

namespace Quorvel.Framework.Sqlite;

/// <summary>The description of one table. The primary key is always the first field.</summary>
public class SqliteTable
{
    public string name;
    public SqliteField primaryKey;
    public List<SqliteField> fields;
    /// <summary>
    /// Names, not fields: GetCreateCommand looks a column up here to choose between NULL and NOT
    /// NULL.
    /// </summary>
    public List<string> nullables = [];

    public SqliteTable(string tableName, string primaryKeyName, SqliteFieldType primaryKeyType)
    {
        name = tableName;
        primaryKey = new SqliteField(primaryKeyName, primaryKeyType);
        fields = [primaryKey];
    }

    /// <summary>Copies names and types for validation; which columns are nullable is not kept.</summary>
    public SqliteTable(SqliteTable other)
        : this(other.name, other.primaryKey.name, other.primaryKey.type)
    {
        foreach (var field in other.fields)
        {
            // The chained constructor has already put the key first; adding it again would list
            // that column twice.
            if (field != other.primaryKey)
            {
                AddField(field.name, field.type);
            }
        }
    }

    public void AddField(string fieldName, SqliteFieldType fieldType, bool isNullable = false)
    {
        fields.Add(new SqliteField(fieldName, fieldType));
        if (isNullable)
        {
            nullables.Add(fieldName);
        }
    }

    public SqliteField? GetField(string fieldName) => fields.Find(field => field.name == fieldName);

    public string GetCreateCommand()
    {
        // With native types INTEGER and TEXT, a key id and a nullable note in table items give:
        // CREATE TABLE IF NOT EXISTS 'items' ('id' INTEGER PRIMARY KEY, 'note' TEXT NULL); A table
        // that already exists is left as it is, so a column added here later does not reach it.
        var text = new StringBuilder("CREATE TABLE IF NOT EXISTS ");
        text.Append($"'{name}' ('{primaryKey.name}' {primaryKey.sqliteNativeType} PRIMARY KEY");
        foreach (var field in fields)
        {
            if (field.name != primaryKey.name)
            {
                text.Append($", '{field.name}' {field.sqliteNativeType} {(nullables.Contains(field.name) ? "NULL" : "NOT NULL")}");
            }
        }

        return text.Append(");").ToString();
    }

    /// <summary>The first thing wrong with a row to write, or null.</summary>
    public string? ValidateSchema(IEnumerable<SqliteField?> row)
    {
        // Only the fields passed in are looked at: a column the row leaves out is not reported,
        // and an empty row passes.
        foreach (var field in row)
        {
            if (field == null)
            {
                return $"[SQLITE] schema validation failed in table {name}";
            }

            var column = GetField(field.name);
            if (column == null)
            {
                return $"[SQLITE] schema validation failed in table {name}: field {field.name} not found";
            }

            if (column.type != field.type)
            {
                return $"[SQLITE] type {field.type} for field {field.name} in table {name} does not match expected type {column.type}";
            }
        }

        return null;
    }

    /// <summary>What is wrong with the key of a delete, or null.</summary>
    public string? ValidatePrimaryKey(SqliteField index)
    {
        // The name is compared first, so a wrong column is reported as such and not as a wrong
        // type.
        if (index.name != primaryKey.name)
        {
            return $"[SQLITE] schema validation failed in table {name}: index {index.name} does not match primary key {primaryKey.name}";
        }

        if (index.type != primaryKey.type)
        {
            return $"[SQLITE] schema validation failed in table {name}: index type {index.type} does not match primary key type {primaryKey.type}";
        }

        return null;
    }
}
