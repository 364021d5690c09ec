/*
 * Checks that PersistencyService and DevicePrefsAdapter keep values, types and keys in
 * StoredSettings. A restart is played by calling Start again: the new service shares nothing with
 * the old one but the settings field. Some tests write raw entries into the settings to see how
 * stored data is read, including data that does not fit its type. Others use the adapter alone to
 * look at its stored form, listeners and key lists.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Database;

public sealed class PersistencyServiceTests
{
    private readonly StoredSettings settings = new();

    [Fact]
    public void EveryValueOutlivesARestart()
    {
        var service = Start();
        service.SetInt("int", -5);
        service.SetLong("long", long.MaxValue);
        service.SetFloat("float", 0.1f);
        service.SetBool("bool", true);
        service.SetString("text", "grün || #T# 'x'");
        // Numbers can be stored as value, type and assembly with #T# between them. A text of that
        // very shape must come back as text and not as the number 5.
        service.SetString("looks like a number", "5#T#System.Int64#T#System.Private.CoreLib");
        service.PersistData();

        service = Start();
        Assert.Equal(-5, service.GetInt("int"));
        Assert.Equal(long.MaxValue, service.GetLong("long"));
        Assert.Equal(0.1f, service.GetFloat("float"));
        Assert.True(service.GetBool("bool"));
        Assert.Equal("grün || #T# 'x'", service.GetString("text"));
        Assert.Equal("5#T#System.Int64#T#System.Private.CoreLib", service.GetString("looks like a number"));
        // Six values were set, so the adapter's own key lists must not show up among the keys.
        Assert.Equal(6, service.GetKeys().Length);

        service.Remove("int");
        service.PersistData();
        Assert.False(Start().HasKey("int"));

        // DeleteAll empties the settings as a whole, including entries this service did not write.
        settings.SetText("of another part", "x");
        service.DeleteAll();
        Assert.False(settings.Has("text") || settings.Has("of another part"));
        Assert.Empty(Start().GetKeys());
    }

    [Fact]
    public void AnotherTypeGivesTheDefault()
    {
        var service = Start();
        service.SetInt("key", 5);
        // A stored number is not converted to text; the reader gets the default, as it does for a
        // missing key or a stored null.
        Assert.Equal("none", service.GetString("key", "none"));
        Assert.Equal(7, service.GetInt("missing", 7));
        service.SetString("absent", null);
        Assert.Equal("none", service.GetString("absent", "none"));
    }

    [Fact]
    public void TheLastTypeOfAKeyOutlivesARestart()
    {
        var service = Start();
        service.SetInt("key", 5);
        service.SetString("key", "five");
        // PersistData is not called here, so the values must be in the settings by the time
        // Destroy returns.
        service.Destroy();
        service = Start();
        // The later text replaces the number under the same key. A leftover int entry would show
        // as 5 instead of 0, or as a second key.
        Assert.Equal(("five", 0), (service.GetString("key"), service.GetInt("key")));
        Assert.Single(service.GetKeys());
    }

    /// <summary>A stored text must never bring a type to life by its name.</summary>
    [Fact]
    public void EntriesThatCannotBeReadAreLeftOutAndTheRestLoads()
    {
        // Keys are joined with ||, so this list holds an empty name, and "gone" has no stored
        // value. "hostile" names a type that is not a plain value, and "bad number" claims Int64
        // for the word five. Only "good" can be loaded.
        settings.SetText("database_string_Keys", "good||||hostile||gone||bad number");
        settings.SetText("good", "value");
        settings.SetText("hostile", "calc.exe#T#System.Diagnostics.Process#T#System.Diagnostics.Process");
        settings.SetText("bad number", "five#T#System.Int64#T#System.Private.CoreLib");

        var service = Start();
        Assert.Equal(["good"], service.GetKeys());
        Assert.Equal("value", service.GetString("good"));
        // An unreadable entry is left out of the keys but not erased from the settings.
        Assert.True(settings.Has("hostile"));
    }

    [Fact]
    public void AFailingBackEndStopsNeitherTheOthersNorTheListeners()
    {
        var broken = new DevicePrefsAdapter(new BrokenSettings());
        // The broken adapter comes first, so its failure would keep the second from being written
        // if it ended the loop. The flush below is what reaches the throwing Save.
        var service = new PersistencyService(broken, new DevicePrefsAdapter(settings));
        new ServiceDecorator(service).Wake();
        object? heard = null;
        service.AddListener("key", (_, value) => heard = value);

        service.SetInt("key", 5, flush: true);
        Assert.Equal(5, heard);
        Assert.Equal(5, settings.GetInt("key"));
    }

    [Fact]
    public void TextModeStoresTexts()
    {
        var adapter = new DevicePrefsAdapter(settings, onlyUseStrings: true, prefix: "p_");
        adapter.SetBool("flag", true, flush: true);
        adapter.SetInt("number", 7);
        // The prefix goes before stored names, including that of the key list, while the names
        // inside the list stay without it.
        Assert.Equal(("True", "7", "flag"), (settings.GetText("p_flag"), settings.GetText("p_number"), settings.GetText("p_database_string_Keys")));
        Assert.True(adapter.GetBool("flag"));
        Assert.Equal(7, adapter.GetInt("number"));
    }

    [Fact]
    public void ListenersOfTheAdapterHearATextAsItWasWritten()
    {
        var (adapter, heard) = (new DevicePrefsAdapter(settings), (object?)null);
        adapter.Broadcaster.AddListener("key", (_, value) => heard = value);
        // The text contains the separator of the stored form, and listeners must get it as the
        // caller wrote it.
        adapter.SetString("key", "a #T# b");
        Assert.Equal("a #T# b", heard);
    }

    [Fact]
    public void LearningOfForeignKeysForgetsNoneOfItsOwn()
    {
        var adapter = new DevicePrefsAdapter(settings);
        adapter.SetInt("own", 1);
        // A second adapter on the same settings writes a key the first has not seen. Wake has to
        // merge the stored list with "own", which was never flushed, instead of replacing it.
        new DevicePrefsAdapter(settings).SetInt("foreign", 2, flush: true);
        adapter.Wake();
        Assert.Equal(["own", "foreign"], adapter.GetKeys());
    }

    /// <summary>
    /// 5000000000 is beyond the int range and must be read as a long. The typed form gives its
    /// leading 5, and a word gives the default 7.
    /// </summary>
    [Theory]
    [InlineData("5000000000", 5000000000)]
    [InlineData("5#T#System.Int64#T#System.Private.CoreLib", 5)]
    [InlineData("many", 7)]
    public void ANumberListedFromOutsideIsReadOrTheDefault(string stored, long read)
    {
        settings.SetText("database_long_Keys", "key");
        settings.SetText("key", stored);
        Assert.Equal(read, new DevicePrefsAdapter(settings).GetLong("key", 7));
    }

    private PersistencyService Start()
    {
        var service = new PersistencyService(new DevicePrefsAdapter(settings));
        // Wake is called before the service is handed out, so the stored entries are loaded when a
        // test asks for them.
        new ServiceDecorator(service).Wake();
        return service;
    }

    private sealed class BrokenSettings : StoredSettings
    {
        /// <summary>
        /// Values can still be set on this store; only saving fails, as on a full disk.
        /// </summary>
        public override void Save() => throw new IOException("The disk is full.");
    }
}
