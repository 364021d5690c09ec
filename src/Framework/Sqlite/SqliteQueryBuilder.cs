/*
 * Gathers the parts of a SELECT in any order of calls and writes them in the order SQL demands.
 * Each clause has its own token list, filled directly by a method with arguments or through a
 * scope object that hands back finished text. Write reads these lists without changing them;
 * GetCommandText then writes the values out, while GetCommand returns them beside the text.
 * Combined queries and subqueries share the QueryValues of the query they belong to, so one
 * parameter list serves the whole command.
 */
using System.Globalization;
using System.Text;

namespace Quorvel.Framework.Sqlite;

/// <summary>
/// The member names themselves are written into ORDER BY, so renaming one changes the SQL.
/// </summary>
public enum OrderType
{
    ASC = 0,
    DESC = 1,
}

/// <summary>
/// Collects the clauses of one SELECT and writes its text. Names and expressions go into the text as they are: a value
/// from outside belongs into a comparison or function, which hands it over as a parameter.
/// </summary>
public abstract class SelectBuilder<TSelf>(QueryValues values) : ISelect<TSelf> where TSelf : SelectBuilder<TSelf>
{
    private readonly List<string> fieldsTokens = [];
    private readonly List<string> joinTokens = [];
    private readonly List<string> whereTokens = [];
    private readonly List<string> orderByTokens = [];
    private readonly List<string> groupByTokens = [];
    private readonly List<string> havingTokens = [];
    private string selectTableToken = "";
    /// <summary>
    /// Null means no LIMIT clause, so Limit(0) still writes LIMIT 0.
    /// </summary>
    private int? limitFirst;
    private int? limitSkip;
    private ICombinedQuery? combineQuery;

    /// <summary>
    /// The cast holds as long as a derived class names itself as TSelf, as the builders below do;
    /// the constraint alone does not enforce that.
    /// </summary>
    private TSelf Self => (TSelf)this;

    public TSelf Select(string tableName, string? asAlias = null)
    {
        // Assigned, not added: a second call replaces the table, whereas fields, joins and
        // conditions pile up.
        selectTableToken = Helper.ApplyTableAlias(tableName, asAlias);
        return Self;
    }

    public TSelf Fields(params IEnumerable<string> fields) => Add(fieldsTokens, fields);

    public SelectFields<TSelf> Fields() => new(Self, values, tokens => fieldsTokens.AddRange(tokens));

    public TSelf LeftJoin(string tableName, string? asAlias, string expression) =>
        Join("LEFT JOIN", tableName, asAlias, expression);

    public JoinOrSubQueryExprScope<TSelf> LeftJoin(string tableName, string? asAlias = null) => Join("LEFT JOIN", tableName, asAlias);

    public TSelf RightJoin(string tableName, string? asAlias, string expression) =>
        Join("RIGHT JOIN", tableName, asAlias, expression);

    public JoinOrSubQueryExprScope<TSelf> RightJoin(string tableName, string? asAlias = null) => Join("RIGHT JOIN", tableName, asAlias);

    public TSelf InnerJoin(string tableName, string? asAlias, string expression) =>
        Join("INNER JOIN", tableName, asAlias, expression);

    public JoinOrSubQueryExprScope<TSelf> InnerJoin(string tableName, string? asAlias = null) => Join("INNER JOIN", tableName, asAlias);

    public TSelf CrossJoin(string tableName, string? asAlias, string expression) =>
        Join("CROSS JOIN", tableName, asAlias, expression);

    public JoinOrSubQueryExprScope<TSelf> CrossJoin(string tableName, string? asAlias = null) => Join("CROSS JOIN", tableName, asAlias);

    public TSelf FullOuterJoin(string tableName, string? asAlias, string expression) =>
        Join("FULL OUTER JOIN", tableName, asAlias, expression);

    public JoinOrSubQueryExprScope<TSelf> FullOuterJoin(string tableName, string? asAlias = null) => Join("FULL OUTER JOIN", tableName, asAlias);

    /// <summary>
    /// Every expression gets an AND, the first included, because Write strips the leading
    /// connective: "a = 1", "b = 2" ends as a = 1 AND b = 2. The expressions are not put in
    /// brackets, so one containing OR needs its own.
    /// </summary>
    public TSelf Where(params IEnumerable<string> expressions) =>
        Add(whereTokens, expressions.Select(expression => "AND " + expression));

    public ConditionalExprScope<TSelf> Where() => new(Self, values, text => Connect(whereTokens, text));

    public TSelf OrderBy(string fieldName, OrderType orderType) => OrderBy(null, fieldName, orderType);

    public TSelf OrderBy(string? fieldAlias, string fieldName, OrderType orderType) =>
        Add(orderByTokens, [Helper.ApplyFieldAlias(fieldName, fieldAlias) + " " + orderType]);

    public SelectOrderBy<TSelf> OrderBy() => new(Self, orderByTokens.Add);

    public TSelf GroupBy(string fieldName) => GroupBy(null, fieldName);

    public TSelf GroupBy(string? fieldAlias, string fieldName) =>
        Add(groupByTokens, [Helper.ApplyFieldAlias(fieldName, fieldAlias)]);

    public SelectGroupBy<TSelf> GroupBy() => new(Self, groupByTokens.Add);

    /// <summary>
    /// Tokens are joined by whitespace alone, so from the second expression on each must bring its
    /// AND or OR.
    /// </summary>
    public TSelf Having(params IEnumerable<string> expressions) => Add(havingTokens, expressions);

    public HavingExprScope<TSelf> Having() => new(Self, values, text => Connect(havingTokens, text));

    public TSelf Limit(int first, int skip = 0)
    {
        limitFirst = first;
        limitSkip = skip;
        return Self;
    }

    public SqliteCombineQueryBuilder<TSelf> Union() => Combine("UNION");
    public SqliteCombineQueryBuilder<TSelf> UnionAll() => Combine("UNION ALL");
    public SqliteCombineQueryBuilder<TSelf> Except() => Combine("EXCEPT");
    public SqliteCombineQueryBuilder<TSelf> Intercept() => Combine("INTERSECT");

    /// <summary>
    /// Meant for reading or running without parameters; the text comes from the same Write as in
    /// GetCommand.
    /// </summary>
    public string GetCommandText() => values.WriteOut(Write());

    public (string Text, IReadOnlyList<SqliteField> Parameters) GetCommand() => (Write(), values.Parameters);

    /// <summary>The text, in which the values are only named.</summary>
    internal string Write()
    {
        // Clause order is fixed here, whatever the order of calls. As nothing is consumed, the
        // text can be written repeatedly and reflects clauses added in between.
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
            // SQLite's two-number form puts the skipped rows first: Limit(10, 20) gives LIMIT 20,
            // 10, and Limit(10) gives LIMIT 10.
            if (limitSkip >= 1)
            {
                text.Append(CultureInfo.InvariantCulture, $"{limitSkip}, ");
            }

            text.Append(CultureInfo.InvariantCulture, $"{limitFirst}");
        }

        text.Append('\n');
        // The second query writes itself with this same method, so one that is combined in turn
        // appends its own successor.
        if (combineQuery != null)
        {
            text.Append(combineQuery.CombineKeyword).Append('\n').Append(combineQuery.Write());
        }

        return text.Append('\n').ToString();
    }

    /// <summary>
    /// Trimming happens after joining, so just the connective before the first condition goes and
    /// those between conditions stay.
    /// </summary>
    private static string Conditions(List<string> tokens) => Helper.LeftLogicalOprTrim(string.Join("\n\t", tokens));

    private TSelf Join(string word, string tableName, string? asAlias, string expression) =>
        Add(joinTokens, [$"{word} {Helper.ApplyTableAlias(tableName, asAlias)} ON ({expression})"]);

    private JoinOrSubQueryExprScope<TSelf> Join(string word, string tableName, string? asAlias) =>
        new(Self, values, joinTokens.Add, tableName, asAlias, word);

    /// <summary>Two groups of conditions in a row hang together with AND, unless the second says otherwise.</summary>
    private static void Connect(List<string> tokens, string text)
    {
        // An empty text is dropped, so a scope without conditions does not bring forth a clause.
        if (text.Length > 0)
        {
            // Trimming changes the text exactly when it starts with a connective. After an earlier
            // token "b = 2" becomes "AND b = 2", while "OR b = 2" stays; the first token is kept
            // as it is, since Write trims it.
            tokens.Add(tokens.Count == 0 || Helper.LeftLogicalOprTrim(text) != text.Trim() ? text : "AND " + text);
        }
    }

    private TSelf Add(List<string> tokens, IEnumerable<string> added)
    {
        tokens.AddRange(added);
        return Self;
    }

    private SqliteCombineQueryBuilder<TSelf> Combine(string keyword)
    {
        // One builder holds one successor. A third query has to be combined from the second
        // builder, before its End.
        if (combineQuery != null)
        {
            throw new InvalidOperationException("Cannot use combined Query second time.");
        }

        var second = new SqliteCombineQueryBuilder<TSelf>(Self, values, keyword);
        // Attached at once, not at End, so clauses added to the second query later still reach the
        // text.
        combineQuery = second;
        return second;
    }
}

/// <summary>A query of its own.</summary>
public sealed class SqliteQueryBuilder() : SelectBuilder<SqliteQueryBuilder>(new QueryValues());

/// <summary>The second query of a UNION and its kind; the first query writes its text.</summary>
public sealed class SqliteCombineQueryBuilder<T>(T parent, QueryValues values, string combineKeyword)
    : SelectBuilder<SqliteCombineQueryBuilder<T>>(values), ICombinedQuery
{
    public string CombineKeyword => combineKeyword;

    /// <summary>
    /// Explicit because the inherited Write is internal and cannot implement an interface member
    /// implicitly.
    /// </summary>
    string ICombinedQuery.Write() => Write();

    public T End() => parent;
}

internal interface ICombinedQuery
{
    string CombineKeyword { get; }

    string Write();
}

/// <summary>A query inside a condition, such as <c>id IN (SELECT ...)</c>.</summary>
public sealed class SqliteSubQueryBuilder<T>(T parent, QueryValues values, Action<string> apply, string keyword, string field = "")
    : SelectBuilder<SqliteSubQueryBuilder<T>>(values)
{
    public T End()
    {
        // The text is fixed at this moment, so clauses added after End do not reach the condition.
        // Field "id" with keyword "IN" gives id IN (SELECT ...); without a field the text starts
        // at the keyword.
        apply($"{(field == "" ? "" : field + " ")}{keyword} ({Write()}) ");
        return parent;
    }
}
