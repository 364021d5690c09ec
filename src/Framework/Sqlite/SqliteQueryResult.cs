namespace Quorvel.Framework.Sqlite;

/// <summary>The rows of a query, in the order the database gave them.</summary>
public class SqliteQueryResult
{
    public List<SqliteQueryResultRow> rows = [];
}

/// <summary>One row: column to value in column order. A column is found by the name of its key.</summary>
public class SqliteQueryResultRow
{
    public OrderedDictionary<SqliteField, object> fields = [];

    /// <summary>The value of the first column of that name; null when there is none or it holds none.</summary>
    public object? GetValue(string columnName)
    {
        foreach (var (field, value) in fields)
        {
            if (field.name == columnName)
            {
                return value is DBNull ? null : value;
            }
        }

        return null;
    }
}
