namespace Quorvel.Framework.Sqlite;

public enum SqliteOrderType
{
    Ascending = 0,
    Descending = 1,
}

/// <summary>All rows of one table, if wanted filtered, ordered and limited.</summary>
public struct SqliteQuery(string tblName) : ISqliteCommandBuilder
{
    public string tableName = tblName;
    public string orderByFieldName = "";
    public SqliteOrderType orderType = SqliteOrderType.Ascending;
    public int limit = 0;

    /// <summary>Goes into the text as it is: for values there is <see cref="SqliteQueryBuilder"/>.</summary>
    public string? condition = null;

    public readonly string sqliteOrderType => orderType switch
    {
        SqliteOrderType.Ascending => "ASC",
        SqliteOrderType.Descending => "DESC",
        _ => "UNDEFINED",
    };

    public readonly string GetCommandText()
    {
        var text = "SELECT * FROM " + tableName;
        if (!string.IsNullOrEmpty(condition))
        {
            text += " WHERE " + condition;
        }

        if (!string.IsNullOrEmpty(orderByFieldName))
        {
            text += $" ORDER BY {orderByFieldName} {sqliteOrderType}";
        }

        if (limit > 0)
        {
            text += FormattableString.Invariant($" LIMIT {limit}");
        }

        return text + ";";
    }
}
