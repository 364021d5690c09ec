namespace Quorvel.Framework.Sqlite;

/// <summary>
/// One comparison of a column. Naming the other side ends it and leads back to where it was opened.
/// <see cref="Not"/> and <see cref="EqualsOr"/> touch only =, &lt;, &gt; and IS NULL.
/// </summary>
/// <param name="parent">Where the query goes on.</param>
/// <param name="values">Keeps the values of the query.</param>
/// <param name="apply">Takes the finished text.</param>
/// <param name="field">The column.</param>
/// <param name="aggregate">A function round the column, such as COUNT.</param>
public sealed class Expr<T>(T parent, QueryValues values, Action<string> apply, string field, string? aggregate = null)
{
    private readonly string value = aggregate == null ? field : $"{aggregate}({field})";
    private bool isNot;
    private bool isEqualsOr;

    private string Greater => isNot ? isEqualsOr ? "<" : "<=" : isEqualsOr ? ">=" : ">";
    private string Lower => isNot ? isEqualsOr ? ">" : ">=" : isEqualsOr ? "<=" : "<";

    public Expr<T> Not()
    {
        isNot = true;
        return this;
    }

    public Expr<T> EqualsOr()
    {
        isEqualsOr = true;
        return this;
    }

    public T Equals<V>(V other) => Compare(isNot ? "!=" : "=", values.Add(other));
    public T GreaterThan<V>(V other) where V : struct => Compare(Greater, values.Add(other));
    public T LowerThan<V>(V other) where V : struct => Compare(Lower, values.Add(other));

    public T Equals(string? alias, string fieldName) => Compare(isNot ? "!=" : "=", Helper.ApplyFieldAlias(fieldName, alias));
    public T GreaterThan(string? alias, string fieldName) => Compare(Greater, Helper.ApplyFieldAlias(fieldName, alias));
    public T LowerThan(string? alias, string fieldName) => Compare(Lower, Helper.ApplyFieldAlias(fieldName, alias));

    public T In<V>(params IEnumerable<V> others) => Compare("IN", $"({values.AddList(others)})");
    public SqliteSubQueryBuilder<T> In() => new(parent, values, apply, "IN", field);

    public T Like(string wildcard) => Compare("LIKE", values.Add(wildcard));
    public T Glob(string unixWildcard) => Compare("GLOB", values.Add(unixWildcard));

    public T Between<V>(V from, V to) where V : struct =>
        Compare("BETWEEN", $"{values.Add(from)} AND {values.Add(to)}");

    public T EqualsToNull() => Apply($"{field} IS {(isNot ? "NOT " : "")}NULL");

    private T Compare(string operation, string other) => Apply($"{value} {operation} {other}");

    private T Apply(string text)
    {
        apply(text);
        return parent;
    }
}
