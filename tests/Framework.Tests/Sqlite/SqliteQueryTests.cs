using System.Globalization;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Framework.Tests.Sqlite;

public sealed class SqliteQueryTests
{
    public static TheoryData<ISqliteCommandBuilder, string> Queries => new()
    {
        { new SqliteQuery("t"), "SELECT * FROM t;" },
        {
            new SqliteQuery("t") { condition = "id > 3", orderByFieldName = "id", orderType = SqliteOrderType.Descending, limit = 5 },
            "SELECT * FROM t WHERE id > 3 ORDER BY id DESC LIMIT 5;"
        },
        { new SqliteQueryBuilder().Select("t"), "SELECT * \nFROM t\n\n" },
        {
            new SqliteQueryBuilder().Select("user", "u").Fields("u.id", "u.name").LeftJoin("pet", "p", "p.owner = u.id").Limit(10, 20),
            "SELECT u.id, u.name\nFROM user u\nLEFT JOIN pet p ON (p.owner = u.id) \nLIMIT 20, 10\n\n"
        },
        {
            new SqliteQueryBuilder().Select("t").Where("a = 1", "b = 2").GroupBy("x", "a").Having("a > 1").OrderBy("a", OrderType.DESC).Limit(10, 0),
            "SELECT * \nFROM t\nWHERE \n\ta = 1\n\tAND b = 2 \nGROUP BY \n\tx.a\n \nHAVING \n\ta > 1 \nORDER BY \n\ta DESC \nLIMIT 10\n\n"
        },
    };

    [Theory, MemberData(nameof(Queries))]
    public void WritesTheText(ISqliteCommandBuilder query, string text) => Assert.Equal(text, query.GetCommandText());

    [Fact]
    public void CombinesQueriesInAChain()
    {
        var query = new SqliteQueryBuilder().Select("a");
        var second = query.Union();
        second.Select("b");
        second.Intercept().Select("c");
        Assert.Equal("SELECT * \nFROM a\nUNION\nSELECT * \nFROM b\nINTERSECT\nSELECT * \nFROM c\n\n\n\n", query.GetCommandText());
        Assert.Throws<InvalidOperationException>(() => query.Except());
    }

    [Fact]
    public void LiteralsAreTheSameOnEveryDevice()
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
        try
        {
            Assert.Equal(["'O''Brien'", "1", "'2021-03-05 14:07:09'", "1.5", "-7"],
                Helper.ApplyLiteralList<object>(["O'Brien", true, new DateTime(2021, 3, 5, 14, 7, 9), 1.5, -7]));
            Assert.Equal("''", Helper.ApplyLiteral<string?>(null));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void ConnectivesInsideAValueStay() =>
        Assert.Equal("a = 'x\nAND y'\n\tAND b = 1", Helper.LeftLogicalOprTrim(" AND a = 'x\nAND y'\n\tAND b = 1"));
}
