using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Framework.Sqlite;

public static class SqliteUtilities
{
    /// <summary>What SQLite keeps beside a database file; a file without them, or they without it, is not the same data.</summary>
    private static readonly string[] sideFiles = ["-wal", "-shm", "-journal"];

    public static string GetPathToDatabaseFile(string dbName) => PlayerFolder.Current + Path.DirectorySeparatorChar + dbName + ".db";

    public static string GetConnectionString(SqliteDatabaseInfo info) => "URI=file:" + info.dbPath;

    public static string GetSqliteVersion()
    {
        using var connection = new SqliteConnection();
        return connection.ServerVersion;
    }

    public static void DeleteDatabaseFile(string dbName) => DeleteDatabaseFile(SqliteDatabaseInfo.FromName(dbName));

    /// <summary>Close the database first.</summary>
    public static void DeleteDatabaseFile(SqliteDatabaseInfo info)
    {
        DeleteSideFiles(info.dbPath);
        if (File.Exists(info.dbPath))
        {
            File.Delete(info.dbPath);
            EngineLog.Warning("[SQLITE] deleted database file: " + info.dbPath);
        }
        else
        {
            EngineLog.Info("[SQLITE] database file does not exist: " + info.dbPath);
        }
    }

    /// <summary>Moves a closed database and what belongs to it to another name.</summary>
    public static void MoveDatabaseFile(SqliteDatabaseInfo info, string newPath)
    {
        // The side files go first: left behind, they would be read into the file that takes the old name.
        foreach (var sideFile in sideFiles)
        {
            if (File.Exists(info.dbPath + sideFile))
            {
                File.Move(info.dbPath + sideFile, newPath + sideFile, overwrite: true);
            }
        }

        File.Move(info.dbPath, newPath, overwrite: true);
    }

    internal static void DeleteSideFiles(string dbPath)
    {
        foreach (var sideFile in sideFiles)
        {
            if (File.Exists(dbPath + sideFile))
            {
                File.Delete(dbPath + sideFile);
            }
        }
    }
}
