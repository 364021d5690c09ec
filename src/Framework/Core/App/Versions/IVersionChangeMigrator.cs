namespace Quorvel.Framework.Core.App;

/// <summary>Brings stored data from one version of the application to another.</summary>
public interface IVersionChangeMigrator
{
    string FromVersion { get; }
    string ToVersion { get; }
    string MigratorKey { get; }
    void Backup();
    bool Migrate();

    /// <summary>Called when <see cref="Migrate"/> throws.</summary>
    void Rollback();

    /// <summary>Called at the end, however it went.</summary>
    void Destroy();
}

public abstract class AbstractVersionChangeMigrator(string fromVersion, string toVersion) : IVersionChangeMigrator
{
    protected AbstractVersionChangeMigrator() : this("", "")
    {
    }

    public string FromVersion => fromVersion;
    public string ToVersion => toVersion;
    public string MigratorKey => fromVersion + "_" + toVersion;
    public abstract void Backup();
    public abstract bool Migrate();
    public abstract void Rollback();
    public abstract void Destroy();
}

/// <summary>Says that nothing has to be done between two versions.</summary>
public sealed class EmptyVersionChangeMigrator(string fromVersion, string toVersion) : AbstractVersionChangeMigrator(fromVersion, toVersion)
{
    public override void Backup()
    {
    }

    public override bool Migrate() => true;

    public override void Rollback()
    {
    }

    public override void Destroy()
    {
    }
}
