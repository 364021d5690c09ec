namespace Quorvel.Framework.Sqlite;

/// <summary>Collects conditions that hang together with AND, until <see cref="End"/> leads back to the query.</summary>
public abstract class ConditionScope<TSelf, T>(T parent, QueryValues values, Action<string> apply) where TSelf : ConditionScope<TSelf, T>
{
    private readonly List<string> tokens = [];

    protected QueryValues Values => values;

    /// <summary>
    /// The constraint does not prove this cast: a subclass must name itself as TSelf, or the cast
    /// throws at run time.
    /// </summary>
    private TSelf Self => (TSelf)this;

    /// <summary>
    /// Takes finished SQL that does not pass through QueryValues: "a" and "b" become "AND a AND b".
    /// A call without arguments picks the parameterless And and opens a group instead.
    /// </summary>
    public TSelf And(params IEnumerable<string> expressions) => Add("AND " + string.Join(" AND ", expressions));
    public TSelf Or(params IEnumerable<string> expressions) => Add("OR " + string.Join(" OR ", expressions));

    /// <summary>A group whose conditions all join what stands before them with the same word.</summary>
    public virtual ConditionalExprInnerScope<TSelf> And() => new(Self, values, AddGroup, "AND");
    /// <summary>
    /// With conditions a and b the group adds "OR a OR b", without parentheses; Batch is the way to
    /// get those.
    /// </summary>
    public virtual ConditionalExprInnerScope<TSelf> Or() => new(Self, values, AddGroup, "OR");

    public ConditionalExpr<TSelf> Expr(string fieldName) => Expr(null, fieldName);

    public virtual ConditionalExpr<TSelf> Expr(string? fieldAlias, string fieldName) =>
        new(Self, values, Connect, Helper.ApplyFieldAlias(fieldName, fieldAlias));

    /// <summary>
    /// Without conditions the callback gets an empty text, which is how a join knows to leave out
    /// its ON. The tokens are not cleared, so a second call would apply the same text again.
    /// </summary>
    public T End()
    {
        apply(string.Join(" ", tokens));
        return parent;
    }

    /// <summary>
    /// Add returns the scope and so cannot serve as an Action&lt;string&gt;; this wrapper drops the
    /// result. The group's text brings its own AND or OR, hence no Connect.
    /// </summary>
    protected void AddGroup(string text) => Add(text);

    /// <summary>A group in parentheses.</summary>
    protected void AddBatch(string text)
    {
        // An empty batch adds nothing, since "AND ()" is not valid SQL.
        if (text.Length > 0)
        {
            // The inner text may itself start with AND or OR, when its first piece was a group,
            // and that word may not follow the opening parenthesis. Conditions a and "OR b" become
            // "AND (a OR b)".
            Add($"AND ({Helper.LeftLogicalOprTrim(text)})");
        }
    }

    /// <summary>
    /// Only the first condition stands without a word: a, then b, gives "a AND b".
    /// </summary>
    protected void Connect(string text) => Add(tokens.Count == 0 ? text : "AND " + text);

    private TSelf Add(string token)
    {
        tokens.Add(token);
        return Self;
    }
}

/// <summary>The conditions of a WHERE.</summary>
public class ConditionalExprScope<T>(T parent, QueryValues values, Action<string> apply)
    : ConditionScope<ConditionalExprScope<T>, T>(parent, values, apply)
{
    /// <summary>
    /// The inner scope shares Values, so the numbering of the names runs on and none occurs twice
    /// in the query.
    /// </summary>
    public ConditionalExprScope<ConditionalExprScope<T>> Batch() => new(this, Values, AddBatch);

    public SqliteSubQueryBuilder<ConditionalExprScope<T>> Exists() => new(this, Values, Connect, "EXISTS");
}

/// <summary>The conditions in the ON of a join. Without any the join has no ON.</summary>
public sealed class JoinOrSubQueryExprScope<T>(
    T parent, QueryValues values, Action<string> apply, string tableName, string? tableAlias, string joinOpr)
    : ConditionalExprScope<T>(parent, values, text => apply(
        $"{joinOpr} {Helper.ApplyTableAlias(tableName, tableAlias)}{(text.Length > 0 ? $" ON ({Helper.LeftLogicalOprTrim(text)}) " : "")}"));

/// <summary>The conditions of a HAVING, which may also compare what was counted or summed.</summary>
public sealed class HavingExprScope<T>(T parent, QueryValues values, Action<string> apply)
    : ConditionScope<HavingExprScope<T>, T>(parent, values, apply)
{
    public HavingExprScope<HavingExprScope<T>> Batch() => new(this, Values, AddBatch);

    public SqliteSubQueryBuilder<HavingExprScope<T>> Exists() => new(this, Values, Connect, "EXISTS");

    public override HavingExprInnerScope<HavingExprScope<T>> And() => new(this, Values, AddGroup, "AND");
    public override HavingExprInnerScope<HavingExprScope<T>> Or() => new(this, Values, AddGroup, "OR");

    public override HavingExpr<HavingExprScope<T>> Expr(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, null);

    public HavingExpr<HavingExprScope<T>> Count(string fieldName) => Count(null, fieldName);
    public HavingExpr<HavingExprScope<T>> Count(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, "COUNT");
    public HavingExpr<HavingExprScope<T>> Sum(string fieldName) => Sum(null, fieldName);
    public HavingExpr<HavingExprScope<T>> Sum(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, "SUM");
    public HavingExpr<HavingExprScope<T>> Avg(string fieldName) => Avg(null, fieldName);
    public HavingExpr<HavingExprScope<T>> Avg(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, "AVG");
    public HavingExpr<HavingExprScope<T>> Max(string fieldName) => Max(null, fieldName);
    public HavingExpr<HavingExprScope<T>> Max(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, "MAX");
    public HavingExpr<HavingExprScope<T>> Min(string fieldName) => Min(null, fieldName);
    public HavingExpr<HavingExprScope<T>> Min(string? fieldAlias, string fieldName) => Compare(fieldAlias, fieldName, "MIN");

    private HavingExpr<HavingExprScope<T>> Compare(string? fieldAlias, string fieldName, string? commandName) =>
        new(this, Values, Connect, Helper.ApplyFieldAlias(fieldName, fieldAlias), commandName);
}

/// <summary>Conditions that all hang together with one word.</summary>
public class ConditionalExprInnerScope<T>(T parent, QueryValues values, Action<string> apply, string groupOpr)
{
    /// <summary>
    /// Holds bare conditions, unlike the tokens of ConditionScope; the joining word is added in
    /// End.
    /// </summary>
    private readonly List<string> tokens = [];

    public ConditionalExpr<ConditionalExprInnerScope<T>> Expr(string fieldName) => Expr(null, fieldName);

    public ConditionalExpr<ConditionalExprInnerScope<T>> Expr(string? fieldAlias, string fieldName) =>
        new(this, values, tokens.Add, Helper.ApplyFieldAlias(fieldName, fieldAlias));

    public T End()
    {
        if (tokens.Count > 0)
        {
            // The word also goes in front, to join the group to what precedes it: a and b with OR
            // give "OR a OR b". An empty group applies nothing, so no stray word is left.
            apply($"{groupOpr} {string.Join($" {groupOpr} ", tokens)}");
        }

        return parent;
    }
}

/// <summary>The same in a HAVING.</summary>
public sealed class HavingExprInnerScope<T>(T parent, QueryValues values, Action<string> apply, string groupOpr)
    : ConditionalExprInnerScope<T>(parent, values, apply, groupOpr);

/// <summary>A single expression; of several the last one holds.</summary>
public sealed class ExprScope<T>(T parent, QueryValues values, Action<string> apply)
{
    private string scopeToken = "";

    public Expr<ExprScope<T>> Expr(string fieldName) => Expr(null, fieldName);

    /// <summary>
    /// Each finished expression replaces the one before, and End passes on an empty text if there
    /// was none.
    /// </summary>
    public Expr<ExprScope<T>> Expr(string? fieldAlias, string fieldName) =>
        new(this, values, token => scopeToken = token, Helper.ApplyFieldAlias(fieldName, fieldAlias));

    public T End()
    {
        apply(scopeToken);
        return parent;
    }
}
