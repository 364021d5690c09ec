/*
 * Compares the SQL written by SqliteQuery and SqliteQueryBuilder with the expected text, then runs
 * queries with awkward values on a real database. The theory data hold finished builders, made by
 * chained calls in which End leads back from a clause to the builder around it. GetCommandText
 * writes values into the text for people to read, while GetCommand keeps them beside the text as
 * parameters. The last tests cover the literals and the trimming in Helper.
 */
using System.Globalization;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Framework.Tests.Sqlite;

public sealed class SqliteQueryTests
{
    /// <summary>
    /// Limit takes the count first, but SQLite's short form wants the offset first, so Limit(10,
    /// 20) becomes "LIMIT 20, 10". An offset of 0 is left out. GroupBy("x", "a") reads its first
    /// argument as the table and writes x.a.
    /// </summary>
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

    /// <summary>The clauses written step by step, behind "SELECT * FROM t".</summary>
    public static TheoryData<SqliteQueryBuilder, string> Clauses => new()
    {
        { T.Where().Expr("key").Equals("O'Brien").End(), "WHERE \n\tkey = 'O''Brien' " },
        {
            T.Where().Expr("a").Equals(1).Expr("b").GreaterThan(2).Or().Expr("c").Equals(3).Expr("d").Equals(4).End()
                .Batch().Expr("e").Equals(5).Expr("f").Equals(6).End().End(),
            "WHERE \n\ta = 1 AND b > 2 OR c = 3 OR d = 4 AND (e = 5 AND f = 6) "
        },
        { T.Where().Expr("a").Not().GreaterThan(5).Expr("a").Not().EqualsOr().LowerThan(5).Expr("a").Not().EqualsToNull().End(), "WHERE \n\ta <= 5 AND a > 5 AND a IS NOT NULL " },
        { T.Where().Expr("a").In("x", "y").Expr("b").Between(1, 3).End(), "WHERE \n\ta IN ('x', 'y') AND b BETWEEN 1 AND 3 " },
        { T.Where().Expr("a").In("abc").End(), "WHERE \n\ta IN ('abc') " },
        { T.Where().Expr("id").In().Select("u").Fields("id").End().End(), "WHERE \n\tid IN (SELECT id\nFROM u\n\n) " },
        { T.Where().Expr("a").Equals(1).End().Where().Expr("b").Equals(2).End(), "WHERE \n\ta = 1\n\tAND b = 2 " },
        { T.Where().Expr("a").Equals(1).End().Where().Exists().Select("u").End().End(), "WHERE \n\ta = 1\n\tAND EXISTS (SELECT * \nFROM u\n\n) " },
        { T.GroupBy().SetField("a").End().Having().Count("x", "id").GreaterThan(2).End(), "GROUP BY \n\ta\n \nHAVING \n\tCOUNT(x.id) > 2 " },
        { T.Having().Sum("x").Not().GreaterThan(2).Or().Expr("b").Equals(1).Expr("c").Not().EqualsToNull().End().End(), "HAVING \n\tSUM(x) <= 2 OR b = 1 OR c IS NOT NULL " },
        { T.LeftJoin("b", "y").Expr("y", "id").Equals("x", "id").End(), "LEFT JOIN b y ON (y.id = x.id)  " },
        { T.OrderBy().Asc("a").Desc("x", "b").End(), "ORDER BY \n\ta ASC, x.b DESC " },
        { T.CrossJoin("b").End().Where().Batch().End().End(), "CROSS JOIN b " },
    };

    /// <summary>What a field list writes between SELECT and FROM.</summary>
    public static TheoryData<SqliteQueryBuilder, string> Fields => new()
    {
        { T.Fields().Count("u", "id", "c").GroupConcat("name", ";", null).End(), "COUNT(u.id) AS c, GROUP_CONCAT(name, ';')" },
        { T.Fields().Substr(2, 3).SetField("name", "n").End(), "SUBSTR(name, 2, 3) AS n" },
        { T.Fields().Count().IfNull("score").SetExpr(0, "c").End(), "COUNT(IFNULL(score, 0)) AS c" },
        { T.Fields().Strftime("%Y").SetField("born").End(), "STRFTIME('%Y', born)" },
        { T.Fields().Case<int>("kind").When(1, 10).When(2, 20).Else(0).End(), "CASE kind WHEN 1 THEN 10 WHEN 2 THEN 20 ELSE 0 END" },
    };

    /// <summary>
    /// Makes a new builder at each use, because the chained calls change the builder they are made
    /// on.
    /// </summary>
    private static SqliteQueryBuilder T => new SqliteQueryBuilder().Select("t");

    /// <summary>
    /// Expressions are joined by AND until Or is called; from there on by OR until its End, so a,
    /// b, Or, c, d gives "a AND b OR c OR d". Not turns the operator round instead of writing NOT:
    /// Not with GreaterThan(5) becomes "&lt;= 5". A Where that holds only an empty batch writes
    /// nothing at all.
    /// </summary>
    [Theory, MemberData(nameof(Clauses))]
    public void WritesClausesStepByStep(SqliteQueryBuilder query, string text) =>
        Assert.Equal($"SELECT * \nFROM t\n{text}\n\n", query.GetCommandText());

    /// <summary>
    /// A function call waits for the field that follows and wraps it: Substr(2, 3) and then
    /// SetField("name", "n") gives SUBSTR(name, 2, 3) AS n. Functions nest the same way, and the
    /// alias given to the innermost call ends up behind the outermost one.
    /// </summary>
    [Theory, MemberData(nameof(Fields))]
    public void WritesFieldsStepByStep(SqliteQueryBuilder query, string text) => Assert.Equal($"SELECT {text}\nFROM t\n\n", query.GetCommandText());

    /// <summary>Each kind of clause with a value that would end the text around it.</summary>
    public static TheoryData<SqliteQueryBuilder, string> HostileValues => new()
    {
        { T.Where().Expr("name").Equals(Hostile).End(), "SELECT * \nFROM t\nWHERE \n\tname = @value0 \n\n" },
        { T.Where().Expr("size").In().Select("t").Fields("size").Where().Expr("name").In("x", Hostile).End().End().End(), "" },
        { T.Fields().Field("name").Replace("O", Hostile).SetField("name").End().Where().Expr("name").Like(Hostile).End(), "" },
        { T.Fields().Field("name").Case<string>("name").When(Hostile, Hostile).Else("").End(), "" },
        { T.Where().Expr("size").GreaterThan(1).End().Union().Select("t").Where().Expr("name").Equals(Hostile).End().End(), "" },
    };

    /// <summary>
    /// Pasted between quotes as it stands, its first quote would end the literal, the second
    /// statement would drop the table, and the dashes would hide the rest.
    /// </summary>
    private const string Hostile = "O'Brien'; DROP TABLE t; --";

    /// <summary>
    /// Each query is built so that it finds the one stored row. An empty expected text means that
    /// only the result matters and the exact wording is not compared.
    /// </summary>
    [Theory, MemberData(nameof(HostileValues))]
    public void ValuesReachTheDatabaseBesideTheText(SqliteQueryBuilder query, string text)
    {
        using var folder = new TemporaryFolder();
        var table = new SqliteTable("t", "name", SqliteFieldType.String);
        table.AddField("size", SqliteFieldType.Int);
        using var database = new SqliteDatabase(new SqliteSchema(SqliteDatabaseInfo.FromPath(folder.File("t.db")), table));
        // The row has the awkward value as its key and a size of 1. In the union case "size > 1"
        // therefore finds nothing, and the row must come from the second query.
        database.ReplaceRowInTable("t", [new("name", SqliteFieldType.String, Hostile), new("size", SqliteFieldType.Int, 1)]);

        var command = query.GetCommand();
        // Looks for a piece without quotes, so that a value written into the text is noticed
        // however its quotes were escaped.
        Assert.DoesNotContain("Brien", command.Text);
        // The second argument is shown when the check fails, so the report contains the whole
        // command.
        Assert.True(text is "" || text == command.Text, command.Text);
        // Single fails on no row and on several, and the stored value must come back unchanged,
        // quotes included.
        Assert.Equal(Hostile, Assert.Single(database.Query(query)!.rows).GetValue("name"));

        // Written out for people, it still means the same.
        Assert.Equal(Hostile, Assert.Single(database.Query(query.GetCommandText())!.rows).GetValue("name"));
    }

    [Fact]
    public void AFunctionIsFilledOnce()
    {
        var upper = T.Fields().Upper();
        upper.SetField("a");
        // Upper has room for one argument. A second field is refused, and so is a nested function
        // that would take the same place.
        Assert.Throws<InvalidOperationException>(() => upper.SetField("b"));
        Assert.Throws<InvalidOperationException>(() => upper.IfNull("b").SetExpr(0));
    }

    [Fact]
    public void CombinesQueriesInAChain()
    {
        var query = new SqliteQueryBuilder().Select("a");
        var second = query.Union();
        second.Select("b");
        // Called on the second builder, not on the first, since each builder holds at most one
        // follower. The text of the first then contains the whole chain, and the line ends of the
        // nested queries gather at its end.
        second.Intercept().Select("c");
        Assert.Equal("SELECT * \nFROM a\nUNION\nSELECT * \nFROM b\nINTERSECT\nSELECT * \nFROM c\n\n\n\n", query.GetCommandText());
        // The first builder already has its follower from Union, so another combination on it is
        // refused.
        Assert.Throws<InvalidOperationException>(() => query.Except());
    }

    /// <summary>
    /// Skipped where the runtime has no culture data beyond its own, since the culture used below
    /// could not be told apart there.
    /// </summary>
    [Fact(Skip = GameCulture.HasNoOthers, SkipUnless = nameof(GameCulture.HasOthers), SkipType = typeof(GameCulture))]
    public void LiteralsAreTheSameOnEveryDevice()
    {
        var before = CultureInfo.CurrentCulture;
        // This culture has its own calendar, so a date formatted without a fixed culture would
        // show another year than 2021.
        CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
        try
        {
            // Quotes inside text are doubled, true becomes 1, and fractions use a point whatever
            // the culture.
            Assert.Equal(["'O''Brien'", "1", "'2021-03-05 14:07:09'", "1.5", "-7"],
                Helper.ApplyLiteralList<object>(["O'Brien", true, new DateTime(2021, 3, 5, 14, 7, 9), 1.5, -7]));
            // A null string becomes an empty literal and not the word NULL.
            Assert.Equal("''", Helper.ApplyLiteral<string?>(null));
        }
        finally
        {
            // Restored even if an assertion fails, so that later code on this thread does not
            // format with the wrong culture.
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// Only the AND at the very start goes. The one after the line break inside the quoted value
    /// and the one before b both stay, since cutting at line breaks would change the value.
    /// </summary>
    [Fact]
    public void ConnectivesInsideAValueStay() =>
        Assert.Equal("a = 'x\nAND y'\n\tAND b = 1", Helper.LeftLogicalOprTrim(" AND a = 'x\nAND y'\n\tAND b = 1"));
}
