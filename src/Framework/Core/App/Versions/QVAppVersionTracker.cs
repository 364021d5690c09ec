using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Core.App;

/// <summary>
/// Records each change of the application's version on this device and runs the migrator for it. The change counts as
/// recorded only when its migrator did not fail, so a failed one is tried again at the next start.
/// </summary>
public static class QVAppVersionTracker
{
    public const string PERSISTENCY__CORE_APP_VERSION_TRACK_DATA = "razu/coreapp/versiontrackdata";
    public const string EMPTY_VERSION = "0.0.0";
    public const int EMPTY_BUILD_NUMBER = 0;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(QVAppVersionTracker));
    private static readonly Dictionary<string, IVersionChangeMigrator> migratorMap = [];
    private static bool initialized;

    /// <summary>Null until <see cref="Track"/> has run.</summary>
    public static VersionTrackData? TrackData { get; private set; }

    /// <summary>Reads the migrators from the core app's settings, once.</summary>
    public static void Init()
    {
        if (initialized)
        {
            return;
        }

        migratorMap.Clear();
        initialized = true;
        var migrators = Context.GetInstance().GetData(CoreAppConsts.Context.NAME, CoreAppConsts.Context.KEY__VERSION_CHANGE_MIGRATOR_MAP);
        foreach (var migrator in (migrators as IEnumerable<IVersionChangeMigrator?> ?? []).OfType<IVersionChangeMigrator>())
        {
            migratorMap[migrator.MigratorKey] = migrator;
        }
    }

    /// <summary>The next start reads its own migrators.</summary>
    public static void Reset() => initialized = false;

    public static void Track()
    {
        Init();
        var store = ServiceLocator.GetService<IPersistencyService>();
        var data = Read(store.GetString(PERSISTENCY__CORE_APP_VERSION_TRACK_DATA));
        if (data is null)
        {
            logger.Info("No tracking data found, creating a new one.");
            data = new VersionTrackData();
        }

        TrackData = data;
        if (data.LastTrackedVersion == QVApp.AppVersion)
        {
            logger.Info("Version change is not detected, skipping tracking action "
                + $"[lastTracked:{getVersionStr(data.LastTrackedVersion, data.LastTrackedBuildNumber)}"
                + $"| current:{getVersionStr(QVApp.AppVersion, QVApp.AppBuildNumber)}]");
            return;
        }

        var record = CreateRecord(data);
        if (record.Action == EnumAction.UPDATE && !runMigrator(record.FromVersion, record.ToVersion))
        {
            return;
        }

        data.VersionChangeHistory.Add(record);
        data.CurrentIndex = record.Index;
        data.LastTrackedVersion = record.ToVersion;
        data.LastTrackedBuildNumber = record.ToBuildNumber;
        store.SetString(PERSISTENCY__CORE_APP_VERSION_TRACK_DATA, QVJson.Serialize(data), flush: true);
        logger.Info("Version change tracked: " + record.ToLogString());
    }

    private static VersionTrackData? Read(string? stored) =>
        string.IsNullOrEmpty(stored) ? null : JSONHelpers.Deserialize<VersionTrackData>(stored);

    private static VersionChangeRecord CreateRecord(VersionTrackData data)
    {
        var previous = data.VersionChangeHistory.Find(record => record.Index == data.CurrentIndex);
        var isInstall = data.LastTrackedVersion is null && ServiceLocator.GetService<IUserService>().IsFirstInstall();
        return new VersionChangeRecord
        {
            Index = data.CurrentIndex + 1,
            Action = isInstall ? EnumAction.INSTALL : EnumAction.UPDATE,
            Timestamp = TimeUtils.GetEpochTimestamp().ToString(),
            FromVersion = previous?.ToVersion ?? EMPTY_VERSION,
            FromBuildNumber = previous?.ToBuildNumber ?? EMPTY_BUILD_NUMBER,
            ToVersion = QVApp.AppVersion,
            ToBuildNumber = QVApp.AppBuildNumber,
        };
    }

    private static string getVersionStr(string? version, int buildNumber) => $"{version}({buildNumber})";

    private static string getMigratorKey(string fromVersion, string toVersion) => fromVersion + "_" + toVersion;

    /// <summary>False when there is a migrator and it did not do its work.</summary>
    private static bool runMigrator(string? fromVersion, string? toVersion)
    {
        if (string.IsNullOrEmpty(fromVersion) || string.IsNullOrEmpty(toVersion))
        {
            return true;
        }

        logger.Info($"Trying to run migrator from \"{fromVersion}\" to \"{toVersion}");
        if (!migratorMap.TryGetValue(getMigratorKey(fromVersion, toVersion), out var migrator))
        {
            logger.Info($"Cannot find migrator from \"{fromVersion}\" to \"{toVersion}, so skipping it.");
            return true;
        }

        Try(migrator, "BACKUP", migrator.Backup, "backup");
        var hasMigrated = false;
        if (!Try(migrator, "MIGRATE", () => hasMigrated = migrator.Migrate()))
        {
            Try(migrator, "ROLLBACK", migrator.Rollback);
        }

        logger.Info($"Execution completed for migrator {Describe(migrator)}");
        Try(migrator, "DESTROY", migrator.Destroy);
        return hasMigrated;
    }

    private static bool Try(IVersionChangeMigrator migrator, string step, Action action, string? stepInFault = null)
    {
        logger.Info($"Running {step} operation for migrator {Describe(migrator)}");
        try
        {
            action();
            return true;
        }
        catch (Exception ex)
        {
            logger.Critical($"An exception occured during migrator {stepInFault ?? step} execution with key \"{migrator.MigratorKey}\"!!! "
                + $"[{migrator.GetType().Name}]\n\tException: {ex}");
            return false;
        }
    }

    private static string Describe(IVersionChangeMigrator migrator) =>
        $"from \"{migrator.FromVersion}\" to \"{migrator.ToVersion}\" [{migrator.GetType().Name}]";
}
