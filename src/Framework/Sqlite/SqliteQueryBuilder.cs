using System.Globalization;
using System.Text;

namespace Quorvel.Framework.Sqlite;

public enum OrderType
{
    ASC = 0,
    DESC = 1,
}

/// <summary>
/// Collects the clauses of one SELECT and writes its text. Names and expressions go into the text as
/// they are: values from outside belong into <see cref="Helper.ApplyLiteral"/> first.
/// </summary>
public class SqliteQueryBuilder : ISqliteCommandBuilder
{
    private readonly List<string> fieldsTokens = [];
    private readonly List<string> joinTokens = [];
    private readonly List<string> whereTokens = [];
    private readonly List<string> orderByTokens = [];
    private readonly List<string> groupByTokens = [];
    private readonly List<string> havingTokens = [];
    private string selectTableToken = "";
    private int? limitFirst;
    private int? limitSkip;
    private SqliteCombineQueryBuilder? combineQuery;

    public SqliteQueryBuilder Select(string tableName, string? asAlias = null)
    {
        selectTableToken = Helper.ApplyTableAlias(tableName, asAlias);
        return this;
    }

    public SqliteQueryBuilder Fields(params IEnumerable<string> fields) => Add(fieldsTokens, fields);

    public SqliteQueryBuilder LeftJoin(string tableName, string? asAlias, string expression) =>
        Join("LEFT JOIN", tableName, asAlias, expression);

    public SqliteQueryBuilder RightJoin(string tableName, string? asAlias, string expression) =>
        Join("RIGHT JOIN", tableName, asAlias, expression);

    public SqliteQueryBuilder InnerJoin(string tableName, string? asAlias, string expression) =>
        Join("INNER JOIN", tableName, asAlias, expression);

    public SqliteQueryBuilder CrossJoin(string tableName, string? asAlias, string expression) =>
        Join("CROSS JOIN", tableName, asAlias, expression);

    public SqliteQueryBuilder FullOuterJoin(string tableName, string? asAlias, string expression) =>
        Join("FULL OUTER JOIN", tableName, asAlias, expression);

    public SqliteQueryBuilder Where(params IEnumerable<string> expressions) =>
        Add(whereTokens, expressions.Select(expression => "AND " + expression));

    public SqliteQueryBuilder OrderBy(string fieldName, OrderType orderType) => OrderBy(null, fieldName, orderType);

    public SqliteQueryBuilder OrderBy(string? fieldAlias, string fieldName, OrderType orderType) =>
        Add(orderByTokens, [Helper.ApplyFieldAlias(fieldName, fieldAlias) + " " + orderType]);

    public SqliteQueryBuilder GroupBy(string fieldName) => GroupBy(null, fieldName);

    public SqliteQueryBuilder GroupBy(string? fieldAlias, string fieldName) =>
        Add(groupByTokens, [Helper.ApplyFieldAlias(fieldName, fieldAlias)]);

    /// <summary>Unlike <see cref="Where"/>, the connective between two expressions is the caller's.</summary>
    public SqliteQueryBuilder Having(params IEnumerable<string> expressions) => Add(havingTokens, expressions);

    public SqliteQueryBuilder Limit(int first, int skip = 0)
    {
        limitFirst = first;
        limitSkip = skip;
        return this;
    }

    public SqliteCombineQueryBuilder Union() => Combine("UNION");
    public SqliteCombineQueryBuilder UnionAll() => Combine("UNION ALL");
    public SqliteCombineQueryBuilder Except() => Combine("EXCEPT");
    public SqliteCombineQueryBuilder Intercept() => Combine("INTERSECT");

    public string GetCommandText()
    {
        var text = new StringBuilder("SELECT ");
        text.Append(fieldsTokens.Count > 0 ? string.Join(", ", fieldsTokens) : "* ");
        text.Append("\nFROM ").Append(selectTableToken);
        foreach (var join in joinTokens)
        {
            text.Append('\n').Append(join).Append(' ');
        }

        if (whereTokens.Count > 0)
        {
            text.Append("\nWHERE \n\t").Append(Conditions(whereTokens)).Append(' ');
        }

        if (groupByTokens.Count > 0)
        {
            text.Append("\nGROUP BY \n\t").AppendJoin(", ", groupByTokens).Append("\n ");
        }

        if (havingTokens.Count > 0)
        {
            text.Append("\nHAVING \n\t").Append(Conditions(havingTokens)).Append(' ');
        }

        if (orderByTokens.Count > 0)
        {
            text.Append("\nORDER BY \n\t").AppendJoin(", ", orderByTokens).Append(' ');
        }

        if (limitFirst != null)
        {
            text.Append("\nLIMIT ");
            if (limitSkip >= 1)
            {
                text.Append(CultureInfo.InvariantCulture, $"{limitSkip}, ");
            }

            text.Append(CultureInfo.InvariantCulture, $"{limitFirst}");
        }

        text.Append('\n');
        if (combineQuery != null)
        {
            text.Append(combineQuery.CombineKeyword).Append('\n').Append(combineQuery.GetCommandText());
        }

        return text.Append('\n').ToString();
    }

    private static string Conditions(List<string> tokens) => Helper.LeftLogicalOprTrim(string.Join("\n\t", tokens));

    private SqliteQueryBuilder Join(string word, string tableName, string? asAlias, string expression) =>
        Add(joinTokens, [$"{word} {Helper.ApplyTableAlias(tableName, asAlias)} ON ({expression})"]);

    private SqliteQueryBuilder Add(List<string> tokens, IEnumerable<string> added)
    {
        tokens.AddRange(added);
        return this;
    }

    private SqliteCombineQueryBuilder Combine(string keyword)
    {
        if (combineQuery != null)
        {
            throw new InvalidOperationException("Cannot use combined Query second time.");
        }

        return combineQuery = new SqliteCombineQueryBuilder(this, keyword);
    }
}

/// <summary>The second query of a UNION and its kind; the first query writes its text.</summary>
public class SqliteCombineQueryBuilder(SqliteQueryBuilder parent, string combineKeyword) : SqliteQueryBuilder
{
    public string CombineKeyword => combineKeyword;

    public SqliteQueryBuilder End() => parent;
}
