using Quorvel.Engine;
using Quorvel.Framework.Sqlite;

namespace Quorvel.Shadeforge;

/// <summary>
/// Two copies of a saved game: the newest, and the last one of an earlier run. The older one gives way only to a copy
/// that has come at least as far, so that no fault of the game can starve both.
/// </summary>
internal sealed class SaveBackups(SqliteDatabaseInfo save)
{
    private readonly SqliteDatabaseInfo newest = SaveFile.Beside(save, "_backup");
    private readonly SqliteDatabaseInfo older = SaveFile.Beside(save, "_backup2");
    private readonly SqliteDatabaseInfo draft = SaveFile.Beside(save, "_backup_draft");
    private bool hasBackedUp;

    /// <summary>What can be read of them, the newest first.</summary>
    public List<SaveContent> Read() => [.. new[] { newest, older }.Where(static info => File.Exists(info.dbPath)).Select(SaveContent.Read)];

    /// <summary>Copies the database as it stands, unless the copy proves to be damaged.</summary>
    public void Make(SqliteDatabase database)
    {
        database.CopyTo(draft.dbPath);
        var copy = SaveContent.Read(draft);
        if (!copy.IsWhole)
        {
            EngineLog.Error("The save is damaged on the disk. Its last backup stays.");
            File.Delete(draft.dbPath);
            return;
        }

        KeepOlder(copy.Progress);
        File.Move(draft.dbPath, newest.dbPath, overwrite: true);
        hasBackedUp = true;
        EngineLog.Info("Backed up the save to " + newest.dbPath);
    }

    private void KeepOlder(int progress)
    {
        if (!File.Exists(newest.dbPath))
        {
            return;
        }

        var last = SaveContent.Read(newest).Progress;
        var hasOlder = File.Exists(older.dbPath);
        var isWorthKeeping = !hasBackedUp || !hasOlder || progress < last;
        if (isWorthKeeping && last >= (hasOlder ? SaveContent.Read(older).Progress : 0))
        {
            File.Move(newest.dbPath, older.dbPath, overwrite: true);
        }
    }
}
