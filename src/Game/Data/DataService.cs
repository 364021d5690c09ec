using System.Text.Json;
using Quorvel.Engine.Json;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>
/// Loads the game data and keeps the saved game. Whoever changes something worth keeping calls a save
/// operation: that costs nothing, and soon after camp, player and quests are written together.
/// </summary>
public sealed partial class DataService
{
    internal const string VERSION = "version";
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(DataService));

    private SQLiteDB? database;
    private VersionData? versionData;

    /// <summary>The save store; none before <see cref="LoadDB"/>.</summary>
    public SQLiteDB DB => database ?? throw new InvalidOperationException("The saved game is not open yet.");

    /// <summary>From true on nothing is saved any more in this run.</summary>
    public bool DisablePersistency { get; set; }

    /// <summary>
    /// Opens the saved game. When it raises an error, a caller who has told the player can go on: everything is then
    /// kept until the program ends.
    /// </summary>
    public void LoadDB()
    {
        database = SQLiteDB.WithoutFile(PlayerFolder.Current);
        try
        {
            database = new SQLiteDB(PlayerFolder.Current);
        }
        finally
        {
            StartSaving(database);
        }
    }

    /// <summary>Deletes the saved game with all its copies, and saves nothing more.</summary>
    public void DeleteSavedGame()
    {
        DisablePersistency = true;
        database?.Erase();
    }

    public void SetVersion()
    {
        versionData = new VersionData { version = typeof(DataService).Assembly.GetName().Version!.ToString(3) };
        DB.Set(VERSION, Write(versionData), flush: true);
    }

    /// <summary>
    /// The version that wrote the saved game; saves from before there was a record read as "0.1.1". Empty when damage has
    /// taken the record: then it says nothing.
    /// </summary>
    public string GetVersion() => (versionData ??= DB.Get<VersionData?>(VERSION, null) ?? new VersionData
    {
        version = DB.IsRepaired || DB.HasKey(VERSION + SQLiteDB.Damaged) ? "" : "0.1.1",
    }).version;

    internal static string Write<T>(T value) => JsonSerializer.Serialize(value, DataJson.Options);

    private sealed class VersionData
    {
        public string version = "";
    }
}
