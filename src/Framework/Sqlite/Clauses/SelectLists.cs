/*
 * Builds the texts of ORDER BY, GROUP BY and CASE step by step on behalf of a query. Each step
 * adds a token to a private list and returns the same object, so calls chain in the order the text
 * will have. The query learns of the tokens when End joins them, passes the text to apply and
 * returns the parent; a chain left without End adds nothing.
 */
namespace Quorvel.Framework.Sqlite;

/// <summary>The columns to order by.</summary>
public sealed class SelectOrderBy<T>(T parent, Action<string> apply)
{
    private readonly List<string> tokens = [];

    public SelectOrderBy<T> Asc(string fieldName) => Asc(null, fieldName);
    public SelectOrderBy<T> Asc(string? fieldAlias, string fieldName) => Add(Helper.ApplyFieldAlias(fieldName, fieldAlias) + " ASC");
    public SelectOrderBy<T> Desc(string fieldName) => Desc(null, fieldName);
    public SelectOrderBy<T> Desc(string? fieldAlias, string fieldName) => Add(Helper.ApplyFieldAlias(fieldName, fieldAlias) + " DESC");
    public SelectOrderBy<T> Random() => Add("RANDOM()");

    public T End()
    {
        // Runs apply on every call, so a second End would hand the same tokens over again.
        apply(string.Join(", ", tokens));
        return parent;
    }

    private SelectOrderBy<T> Add(string token)
    {
        tokens.Add(token);
        return this;
    }
}

/// <summary>The columns to group by.</summary>
public sealed class SelectGroupBy<T>(T parent, Action<string> apply)
{
    private readonly List<string> tokens = [];

    public SelectGroupBy<T> SetField(string fieldName) => SetField(null, fieldName);

    public SelectGroupBy<T> SetField(string? fieldAlias, string fieldName)
    {
        tokens.Add(Helper.ApplyFieldAlias(fieldName, fieldAlias));
        return this;
    }

    public T End()
    {
        apply(string.Join(", ", tokens));
        return parent;
    }
}

/// <summary>A CASE among the fields.</summary>
/// <typeparam name="T">Where the query goes on.</typeparam>
/// <typeparam name="K">The type of the values given.</typeparam>
public sealed class SelectCaseWhenThen<T, K>(T parent, QueryValues values, Action<string> apply, string field)
{
    private readonly List<string> whenTokens = [];

    public SelectCaseWhenThen<T, K> When<V>(V value, K thenValue)
    {
        // The leading space lets End concatenate the tokens without a separator, giving CASE field
        // WHEN .. THEN .. WHEN .. THEN .. END.
        whenTokens.Add($" WHEN {values.Add(value)} THEN {values.Add(thenValue)}");
        return this;
    }

    public T Else(K value) => End($" ELSE {values.Add(value)}");

    public T End() => End("");

    private T End(string elseToken)
    {
        apply($"CASE {field}{string.Concat(whenTokens)}{elseToken} END");
        return parent;
    }
}
