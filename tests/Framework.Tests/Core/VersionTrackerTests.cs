/*
 * Checks how QVAppVersionTracker records installs and updates across several starts of the
 * application, and what a failing migrator does to that record. Each Run resets the global state,
 * builds a new context, starts QVApp and returns the history. Only the settings and the migrator
 * passed in live on between runs.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Core;

[Collection(GlobalState.Name)]
public sealed class VersionTrackerTests : IDisposable
{
    private readonly Engine.Storage.StoredSettings settings = new();

    /// <summary>
    /// Resets first as well, so state left behind by another test cannot leak in.
    /// </summary>
    public VersionTrackerTests() => Dispose();

    public void Dispose()
    {
        Stage.Current = new Stage();
        QVApp.Reset();
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
    }

    [Fact]
    public void Each_new_version_is_recorded_once_and_a_failed_migration_is_tried_again()
    {
        var migrator = new Migrator { Fails = true };
        // With empty settings the first start counts as an install from 0.0.0. Starting the same
        // version again adds nothing, and neither does the update to 1.1.0 while its migration
        // fails.
        Assert.Equal([(EnumAction.INSTALL, "0.0.0", "1.0.0")], Run("1.0.0", migrator));
        Assert.Single(Run("1.0.0", migrator));
        Assert.Single(Run("1.1.0", migrator));
        // The migrator covers 1.0.0 to 1.1.0, so the first two runs leave it alone and all four
        // calls stem from the third.
        Assert.Equal(["backup", "migrate", "rollback", "destroy"], migrator.Calls);

        // The failed update was not recorded, so this start still counts as a change from 1.0.0
        // and migrates again.
        migrator.Fails = false;
        Assert.Equal((EnumAction.UPDATE, "1.0.0", "1.1.0"), Run("1.1.0", migrator)[^1]);
    }

    private List<(EnumAction, string?, string?)> Run(string version, Migrator migrator)
    {
        Dispose();
        // The context is filled before QVApp.Init so that the version, the tracking switch and the
        // migrators are there when the application starts.
        ContextBuilder.Create()
            .BeginContext(AnalyticsServiceConsts.Context.NAME).EndContext()
            .BeginContext(CoreAppConsts.Context.NAME)
            .PutData(CoreAppConsts.Context.KEY__BUNDLE_VERSION, version)
            .PutData(CoreAppConsts.Context.KEY__VERSION_TRACKING_ENABLED, "true")
            .PutData(CoreAppConsts.Context.KEY__VERSION_CHANGE_MIGRATOR_MAP, new List<IVersionChangeMigrator> { migrator });
        QVApp.Init(new QVAppConfig { QVAppID = "test", StoredSettings = settings });
        Stage.Current.Step(0.1f);
        return [.. QVAppVersionTracker.TrackData!.VersionChangeHistory.Select(record => (record.Action, record.FromVersion, record.ToVersion))];
    }

    private sealed class Migrator() : AbstractVersionChangeMigrator("1.0.0", "1.1.0")
    {
        public bool Fails { get; set; }
        public List<string> Calls { get; } = [];

        public override void Backup() => Calls.Add("backup");

        public override bool Migrate()
        {
            Calls.Add("migrate");
            // The failure is an exception, not a result of false, and it must not escape from the
            // start.
            return !Fails ? true : throw new InvalidOperationException("failed");
        }

        public override void Rollback() => Calls.Add("rollback");
        public override void Destroy() => Calls.Add("destroy");
    }
}
