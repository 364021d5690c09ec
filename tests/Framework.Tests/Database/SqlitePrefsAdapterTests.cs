/*
 * Checks SqlitePrefsAdapter and SqlitePrefsAdapterFuture on a real database file in a temporary
 * folder. The constructor points the static PlayerFolder at that folder before a test opens an
 * adapter, and Dispose points it back. The adapters are closed by using before the folder is
 * deleted.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Tests.Database;

[Collection(GlobalState.Name)]
public sealed class SqlitePrefsAdapterTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the path from before
    /// the change.
    /// </summary>
    private readonly string before = PlayerFolder.Current;

    public SqlitePrefsAdapterTests() => PlayerFolder.Current = folder.File("");

    public void Dispose()
    {
        PlayerFolder.Current = before;
        folder.Dispose();
    }

    [Fact]
    public void EveryTypeComesBackAfterARestart()
    {
        // The block closes the first adapter, so the second has to read the values from the file.
        using (var adapter = new SqlitePrefsAdapter("p_"))
        {
            adapter.SetInt("int", 5);
            adapter.SetFloat("float", .5f);
            adapter.SetBool("bool", true);
            adapter.SetLong("long", long.MaxValue);
            // The quote and the SQL words have to be stored as plain data; pasted into a statement
            // they would break it.
            adapter.SetString("text", "O'Brien; DROP TABLE KeyValuePair");
            adapter.SetString("none", null);
            adapter.SetString("was text", "7");
            // The number replaces the text of the same key, so the untyped read below gives the
            // int 7, not "7".
            adapter.SetInt("was text", 7);
        }

        using var again = new SqlitePrefsAdapter("p_");
        Assert.Equal((5, .5f, true, long.MaxValue), (again.GetInt("int"), again.GetFloat("float"), again.GetBool("bool"), again.GetLong("long")));
        Assert.Equal("O'Brien; DROP TABLE KeyValuePair", again.GetString("text"));
        // A stored null keeps its key, which GetKeys lists, yet it reads as the default.
        Assert.Equal("default", again.GetString("none", "default"));
        Assert.Equal(7, again["was text"]);
        // A bool is kept as a number, which shows when it is read without a type.
        Assert.Equal(1, again["bool"]);
        Assert.Equal(["bool", "float", "int", "long", "none", "text", "was text"], again.GetKeys().Order());

        again.Remove("int");
        Assert.False(again.HasKey("int"));
        again.DeleteAll();
        Assert.Empty(again.GetKeys());
    }

    [Fact]
    public void OnlyATextIsReadAsAnotherType()
    {
        using var adapter = new SqlitePrefsAdapter();
        adapter.SetString("text", "7");
        adapter.SetString("word", "seven");
        adapter.SetInt("number", 7);
        // The text "7" can be read as 7, while "seven" gives the default 3. It does not work the
        // other way: a stored number read as text gives the default.
        Assert.Equal((7, 3, "default"), (adapter.GetInt("text"), adapter.GetInt("word", 3), adapter.GetString("number", "default")));
    }

    [Fact]
    public void AnotherStoreIsTakenOverOnce()
    {
        var old = new DevicePrefsAdapter(new StoredSettings());
        old.SetInt("key", 1);
        using var adapter = new SqlitePrefsAdapter();
        adapter.MigrateFrom(old, force: false);
        old.SetInt("key", 2);
        // The first migration is remembered, so this one copies nothing and the value stays 1.
        // Only force copies again and brings the 2.
        adapter.MigrateFrom(old, force: false);
        Assert.Equal(1, adapter.GetInt("key"));
        adapter.MigrateFrom(old, force: true);
        Assert.Equal(2, adapter.GetInt("key"));
    }

    [Fact]
    public void AReportSaysThatARowIsGone()
    {
        using var adapter = new SqlitePrefsAdapterFuture();
        adapter.SetInt("key", 5);
        adapter.Remove("key");
        Assert.Equal(3, adapter.GetInt("key", 3));
        var payload = new Dictionary<string, object>();
        adapter.FillPayloadForKey("key", payload);
        // "NULL" means that the database was asked and has no such row; without a database the
        // report says "N/A".
        Assert.Equal("NULL", payload["data"]);
    }

    [Fact]
    public void WithoutADatabaseEverythingIsTheDefault()
    {
        // A folder with the name of the database file keeps SQLite from opening it. The adapter
        // must then drop writes and answer with defaults instead of throwing.
        Directory.CreateDirectory(folder.File(SqlitePrefsAdapter.DB_NAME + ".db"));
        using var adapter = new SqlitePrefsAdapterFuture();
        adapter.SetInt("key", 5);
        Assert.Equal(3, adapter.GetInt("key", 3));
        Assert.Empty(adapter.GetKeys());
        var payload = new Dictionary<string, object>();
        adapter.FillPayloadForKey("key", payload);
        Assert.Equal("N/A", payload["data"]);
    }
}
