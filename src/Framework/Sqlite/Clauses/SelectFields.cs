namespace Quorvel.Framework.Sqlite;

/// <summary>The columns, functions and cases that a query gives back.</summary>
public sealed class SelectFields<T>(T parent, QueryValues values, Action<List<string>> apply)
{
    /// <summary>
    /// End passes on this very list, not a copy, so a column added afterwards would show up
    /// wherever the list is kept.
    /// </summary>
    private readonly List<string> tokens = [];

    /// <summary>
    /// Two texts mean field and result name: Count("id", "n") counts id as n. To give a table
    /// alias, use the form with three arguments and pass null for a result name that is not wanted.
    /// </summary>
    public SelectFields<T> Count(string fieldName, string? asAlias = null) => Call("COUNT", null, fieldName, asAlias);
    public SelectFields<T> Count(string? fieldAlias, string fieldName, string? asAlias) => Call("COUNT", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Count() => Function("COUNT");
    public SelectFields<T> Sum(string fieldName, string? asAlias = null) => Call("SUM", null, fieldName, asAlias);
    public SelectFields<T> Sum(string? fieldAlias, string fieldName, string? asAlias) => Call("SUM", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Sum() => Function("SUM");
    /// <summary>
    /// SQL reads DISTINCT as a keyword before the column, not as a function: it must come before
    /// the other columns and applies to the whole row.
    /// </summary>
    public SelectFields<T> Distinct(string fieldName, string? asAlias = null) => Call("DISTINCT", null, fieldName, asAlias);
    public SelectFields<T> Distinct(string? fieldAlias, string fieldName, string? asAlias) => Call("DISTINCT", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Distinct() => Function("DISTINCT");
    public SelectFields<T> Avg(string fieldName, string? asAlias = null) => Call("AVG", null, fieldName, asAlias);
    public SelectFields<T> Avg(string? fieldAlias, string fieldName, string? asAlias) => Call("AVG", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Avg() => Function("AVG");
    public SelectFields<T> Max(string fieldName, string? asAlias = null) => Call("MAX", null, fieldName, asAlias);
    public SelectFields<T> Max(string? fieldAlias, string fieldName, string? asAlias) => Call("MAX", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Max() => Function("MAX");
    public SelectFields<T> Min(string fieldName, string? asAlias = null) => Call("MIN", null, fieldName, asAlias);
    public SelectFields<T> Min(string? fieldAlias, string fieldName, string? asAlias) => Call("MIN", fieldAlias, fieldName, asAlias);
    public SqliteAggregateFunctionParams<SelectFields<T>> Min() => Function("MIN");

    public SelectFields<T> GroupConcat(string fieldName, string? separator, string? asAlias) => GroupConcat(null, fieldName, separator, asAlias);

    public SelectFields<T> GroupConcat(string? fieldAlias, string fieldName, string? separator, string? asAlias)
    {
        var end = string.IsNullOrEmpty(separator) ? "" : ", " + values.Add(separator);
        return Add($"GROUP_CONCAT({Helper.ApplyFieldAlias(fieldName, fieldAlias)}{end})", asAlias);
    }

    public SqliteAggregateFunctionParams<SelectFields<T>> GroupConcat(string separator) => Function("GROUP_CONCAT", separator);
    /// <summary>
    /// SQLite counts characters from 1, so Substr(2, 3) on "abcdef" gives "bcd".
    /// </summary>
    public SqliteAggregateFunctionParams<SelectFields<T>> Substr(int start, int length) => Function("SUBSTR", start, length);
    public SqliteAggregateFunctionParams<SelectFields<T>> Trim(string chars) => Function("TRIM", chars);
    public SqliteAggregateFunctionParams<SelectFields<T>> Ltrim(string chars) => Function("LTRIM", chars);
    public SqliteAggregateFunctionParams<SelectFields<T>> Rtrim(string chars) => Function("RTRIM", chars);
    public SqliteAggregateFunctionParams<SelectFields<T>> Length() => Function("LENGTH");
    public SqliteAggregateFunctionParams<SelectFields<T>> Upper() => Function("UPPER");
    public SqliteAggregateFunctionParams<SelectFields<T>> Lower() => Function("LOWER");
    public SqliteAggregateFunctionParams<SelectFields<T>> Abs() => Function("Abs");
    public SqliteAggregateFunctionParams<SelectFields<T>> Round(int precision) => Function("Round", precision);
    public SqliteAggregateFunctionParams<SelectFields<T>> Replace(string pattern, string replacement) => Function("REPLACE", pattern, replacement);
    public SqliteAggregateFunctionParams<SelectFields<T>> Instr(string substr) => Function("INSTR", substr);
    /// <summary>
    /// The expressions are bound as values, so a column name given here is compared as plain text.
    /// SQLite wants at least two arguments for COALESCE, so pass at least one beside the column.
    /// </summary>
    public SqliteAggregateFunctionParams<SelectFields<T>> Coalesce(params object[] expressions) => Function("COALESCE", expressions);
    public SqliteAggregateFunctionParams<SelectFields<T>> IfNull(object rightExpression) => Function("IFNULL", rightExpression);
    public SqliteAggregateFunctionParams<SelectFields<T>> NullIf(object rightExpression) => Function("NULLIF", rightExpression);
    /// <summary>
    /// The string array converts to object[], so each modifier becomes an argument of its own, in
    /// the given order; SQLite applies them from left to right.
    /// </summary>
    public SqliteAggregateFunctionParams<SelectFields<T>> Date(params string[] modifiers) => Function("DATE", modifiers);
    public SqliteAggregateFunctionParams<SelectFields<T>> Time(params string[] modifiers) => Function("TIME", modifiers);
    public SqliteAggregateFunctionParams<SelectFields<T>> DateTime(params string[] modifiers) => Function("DATETIME", modifiers);

    /// <summary>The one function that takes the column second.</summary>
    public SqliteAggregateFunctionParams<SelectFields<T>> Strftime(string format, params string[] modifiers) =>
        new(this, values, (argument, asAlias) => Add($"STRFTIME({values.Add(format)}, {argument}{Further(modifiers)})", asAlias));

    public SelectFields<T> JulianDay(string? asAlias = null) => Add("JulianDay()", asAlias);
    public SelectFields<T> Random(string? asAlias = null) => Add("Random()", asAlias);

    /// <summary>
    /// The name goes into the text as given, without Helper.ApplyFieldAlias, and a second text is
    /// the result name, not a table alias.
    /// </summary>
    public SelectFields<T> Field(string fieldName, string? asAlias = null) => Add(fieldName, asAlias);
    public SelectFields<T> Field(string? fieldAlias, string fieldName, string? asAlias) =>
        Add(Helper.ApplyFieldAlias(fieldName, fieldAlias), asAlias);

    /// <summary>Several columns of one table.</summary>
    public SelectFields<T> Batch(string? fieldAlias, params IEnumerable<string> fieldNames)
    {
        // The first argument of Batch is always the table alias; pass null for none, or the first
        // column would be taken for it. These columns get no result names, so they bypass Add.
        tokens.AddRange(fieldNames.Select(name => Helper.ApplyFieldAlias(name, fieldAlias)));
        return this;
    }

    /// <summary>A column or value without a function.</summary>
    public SqliteAggregateFunctionParams<SelectFields<T>> Expr() => new(this, values, (argument, asAlias) => Add(argument, asAlias));

    public SelectCaseWhenThen<SelectFields<T>, K> Case<K>(string fieldName, string? asAlias = null) => Case<K>(null, fieldName, asAlias);

    /// <summary>
    /// K cannot be inferred from the arguments and must be written out. The result name is kept in
    /// the callback until the case is finished.
    /// </summary>
    public SelectCaseWhenThen<SelectFields<T>, K> Case<K>(string? fieldAlias, string fieldName, string? asAlias) =>
        new(this, values, text => Add(text, asAlias), Helper.ApplyFieldAlias(fieldName, fieldAlias));

    public T End()
    {
        apply(tokens);
        return parent;
    }

    private string Further(IEnumerable<object> further) => string.Concat(further.Select(value => ", " + values.Add(value)));

    private SelectFields<T> Call(string word, string? fieldAlias, string fieldName, string? asAlias) =>
        Add($"{word}({Helper.ApplyFieldAlias(fieldName, fieldAlias)})", asAlias);

    /// <summary>
    /// Both the column and its further values are added only when the returned builder calls back,
    /// so a function left unfinished leaves no trace in the query. Because values are found by
    /// name, the order in which they are stored need not match the text.
    /// </summary>
    private SqliteAggregateFunctionParams<SelectFields<T>> Function(string word, params object[] further) =>
        new(this, values, (argument, asAlias) => Add($"{word}({argument}{Further(further)})", asAlias));

    private SelectFields<T> Add(string text, string? asAlias)
    {
        tokens.Add(Helper.ApplyAsAlias(text, asAlias));
        return this;
    }
}
