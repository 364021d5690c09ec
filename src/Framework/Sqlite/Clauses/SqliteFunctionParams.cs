namespace Quorvel.Framework.Sqlite;

/// <summary>Waits for the column or value that a function is given.</summary>
/// <param name="parent">Where the query goes on.</param>
/// <param name="values">Keeps the values of the query.</param>
/// <param name="apply">Takes the argument and the name of the result.</param>
public class SqliteFunctionParams<T>(T parent, QueryValues values, Action<string, string?> apply)
{
    protected T Parent => parent;

    protected QueryValues Values => values;

    protected Action<string, string?> Taker => apply;

    public T SetField(string fieldName, string? asAlias = null) => Apply(fieldName, asAlias);

    public T SetField(string? fieldAlias, string fieldName, string? asAlias) =>
        Apply(Helper.ApplyFieldAlias(fieldName, fieldAlias), asAlias);

    public T SetExpr<V>(V value, string? asAlias = null) => Apply(values.Add(value), asAlias);

    private T Apply(string argument, string? asAlias)
    {
        apply(argument, asAlias);
        return parent;
    }
}

/// <summary>The same for the functions of a field list, which may put another column in place of an absent value.</summary>
public sealed class SqliteAggregateFunctionParams<T>(T parent, QueryValues values, Action<string, string?> apply)
    : SqliteFunctionParams<T>(parent, values, Once(apply))
{
    public SqliteAggregateFunctionParamsScopeNullOpr<T> IfNull(string leftValueFieldName) => IfNull(null, leftValueFieldName);
    public SqliteAggregateFunctionParamsScopeNullOpr<T> IfNull(string? leftValueFieldAlias, string leftValueFieldName) =>
        Wrap("IFNULL", leftValueFieldAlias, leftValueFieldName);

    public SqliteAggregateFunctionParamsScopeNullOpr<T> NullIf(string leftValueFieldName) => NullIf(null, leftValueFieldName);
    public SqliteAggregateFunctionParamsScopeNullOpr<T> NullIf(string? leftValueFieldAlias, string leftValueFieldName) =>
        Wrap("NULLIF", leftValueFieldAlias, leftValueFieldName);

    public T End() => Parent;

    private static Action<string, string?> Once(Action<string, string?> apply)
    {
        var isUsed = false;
        return (argument, asAlias) =>
        {
            if (isUsed)
            {
                throw new InvalidOperationException("This method is already used.");
            }

            apply(argument, asAlias);
            isUsed = true;
        };
    }

    private SqliteAggregateFunctionParamsScopeNullOpr<T> Wrap(string nullOpr, string? alias, string fieldName) =>
        new(Parent, Values, Taker, nullOpr, Helper.ApplyFieldAlias(fieldName, alias));
}

/// <summary>Waits for what takes the place of an absent value, or for the value that counts as absent.</summary>
public sealed class SqliteAggregateFunctionParamsScopeNullOpr<T>(
    T parent, QueryValues values, Action<string, string?> apply, string nullOpr, string field)
    : SqliteFunctionParams<T>(parent, values, (argument, asAlias) => apply($"{nullOpr}({field}, {argument})", asAlias));
