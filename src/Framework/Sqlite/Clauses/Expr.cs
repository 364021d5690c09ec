namespace Quorvel.Framework.Sqlite;

/// <summary>
/// One comparison of a column. Naming the other side ends it and leads back to where it was opened.
/// <see cref="Not"/> and <see cref="EqualsOr"/> touch only =, &lt;, &gt; and IS NULL.
/// </summary>
/// <param name="parent">Where the query goes on.</param>
/// <param name="values">Keeps the values of the query.</param>
/// <param name="apply">Takes the finished text.</param>
/// <param name="column">The column.</param>
public class Expr<T>(T parent, QueryValues values, Action<string> apply, string column)
{
    private bool isEqualsOr;

    protected string Column => column;

    protected bool IsNot { get; private set; }

    private string Equal => IsNot ? "!=" : "=";
    private string Greater => IsNot ? isEqualsOr ? "<" : "<=" : isEqualsOr ? ">=" : ">";
    private string Lower => IsNot ? isEqualsOr ? ">" : ">=" : isEqualsOr ? "<=" : "<";

    public virtual Expr<T> Not()
    {
        IsNot = true;
        return this;
    }

    public virtual Expr<T> EqualsOr()
    {
        isEqualsOr = true;
        return this;
    }

    public T Equals<V>(V other) => ApplyPartialToken(column, $"{Equal} {values.Add(other)}");
    public T GreaterThan<V>(V other) where V : struct => ApplyPartialToken(column, $"{Greater} {values.Add(other)}");
    public T LowerThan<V>(V other) where V : struct => ApplyPartialToken(column, $"{Lower} {values.Add(other)}");

    public T Equals(string? alias, string fieldName) => ApplyPartialToken(column, $"{Equal} {Helper.ApplyFieldAlias(fieldName, alias)}");
    public T GreaterThan(string? alias, string fieldName) => ApplyPartialToken(column, $"{Greater} {Helper.ApplyFieldAlias(fieldName, alias)}");
    public T LowerThan(string? alias, string fieldName) => ApplyPartialToken(column, $"{Lower} {Helper.ApplyFieldAlias(fieldName, alias)}");

    public T In<V>(params IEnumerable<V> others) => ApplyPartialToken(column, $"IN ({values.AddList(others)})");

    /// <summary>One text, not the list of its letters.</summary>
    public T In(string other) => In<string>(other);

    public SqliteSubQueryBuilder<T> In() => new(parent, values, apply, "IN", column);

    public T Like(string wildcard) => ApplyPartialToken(column, "LIKE " + values.Add(wildcard));
    public T Glob(string unixWildcard) => ApplyPartialToken(column, "GLOB " + values.Add(unixWildcard));

    public T Between<V>(V from, V to) where V : struct =>
        ApplyPartialToken(column, $"BETWEEN {values.Add(from)} AND {values.Add(to)}");

    protected virtual T ApplyPartialToken(string valuePart, string rest) => ApplyToken($"{valuePart} {rest}");

    protected T ApplyToken(string token)
    {
        apply(token);
        return parent;
    }
}

/// <summary>A comparison in a condition, where a column may also hold nothing.</summary>
public class ConditionalExpr<T>(T parent, QueryValues values, Action<string> apply, string column) : Expr<T>(parent, values, apply, column)
{
    public override ConditionalExpr<T> Not() => (ConditionalExpr<T>)base.Not();
    public override ConditionalExpr<T> EqualsOr() => (ConditionalExpr<T>)base.EqualsOr();

    public T EqualsToNull() => ApplyToken($"{Column} IS {(IsNot ? "NOT " : "")}NULL");
}

/// <summary>A comparison in a HAVING: of the column, or of what a function such as COUNT makes of it.</summary>
public sealed class HavingExpr<T>(T parent, QueryValues values, Action<string> apply, string column, string? commandName = null)
    : ConditionalExpr<T>(parent, values, apply, column)
{
    protected override T ApplyPartialToken(string valuePart, string rest) =>
        base.ApplyPartialToken(commandName == null ? valuePart : $"{commandName}({valuePart})", rest);
}
