namespace Quorvel.Framework.Sqlite;

/// <summary>
/// The clauses of one SELECT, be it a query of its own, the second one of a UNION or one inside a condition. Those without
/// arguments are written step by step, until their End leads back.
/// </summary>
public interface ISelect<TSelf> : ISqliteCommandBuilder
{
    TSelf Select(string tableName, string? asAlias = null);

    TSelf Fields(params IEnumerable<string> fields);
    SelectFields<TSelf> Fields();

    TSelf LeftJoin(string tableName, string? asAlias, string expression);
    JoinOrSubQueryExprScope<TSelf> LeftJoin(string tableName, string? asAlias = null);
    TSelf RightJoin(string tableName, string? asAlias, string expression);
    JoinOrSubQueryExprScope<TSelf> RightJoin(string tableName, string? asAlias = null);
    TSelf InnerJoin(string tableName, string? asAlias, string expression);
    JoinOrSubQueryExprScope<TSelf> InnerJoin(string tableName, string? asAlias = null);
    TSelf CrossJoin(string tableName, string? asAlias, string expression);
    JoinOrSubQueryExprScope<TSelf> CrossJoin(string tableName, string? asAlias = null);
    TSelf FullOuterJoin(string tableName, string? asAlias, string expression);
    JoinOrSubQueryExprScope<TSelf> FullOuterJoin(string tableName, string? asAlias = null);

    TSelf Where(params IEnumerable<string> expressions);
    ConditionalExprScope<TSelf> Where();

    TSelf OrderBy(string fieldName, OrderType orderType);
    TSelf OrderBy(string? fieldAlias, string fieldName, OrderType orderType);
    SelectOrderBy<TSelf> OrderBy();

    TSelf GroupBy(string fieldName);
    TSelf GroupBy(string? fieldAlias, string fieldName);
    SelectGroupBy<TSelf> GroupBy();

    /// <summary>Unlike <see cref="Where(IEnumerable{string})"/>, the connective between two expressions is the caller's.</summary>
    TSelf Having(params IEnumerable<string> expressions);
    HavingExprScope<TSelf> Having();

    TSelf Limit(int first, int skip = 0);

    SqliteCombineQueryBuilder<TSelf> Union();
    SqliteCombineQueryBuilder<TSelf> UnionAll();
    SqliteCombineQueryBuilder<TSelf> Except();
    SqliteCombineQueryBuilder<TSelf> Intercept();
}
