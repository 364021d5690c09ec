using Quorvel.Engine.Storage;
using Quorvel.Framework.AbTest;
using Quorvel.Framework.Compliance;

namespace Quorvel.Framework.Core.App;

/// <summary>What the game hands to <see cref="QVApp.Init"/>.</summary>
public sealed class QVAppConfig : IValidatable
{
    /// <summary>The application's id at the back ends; start-up refuses an empty one.</summary>
    public string? QVAppID { get; set; }

    /// <summary>Production when absent.</summary>
    public QVMode? Mode { get; set; }

    /// <summary>Terms, consent and the player's own data.</summary>
    public ComplianceOptions Compliance { get; set; } = new();

    /// <summary>Where the key-value store keeps its values.</summary>
    public StoredSettings StoredSettings { get; set; } = new();

    /// <summary>Who hears of A/B tests.</summary>
    public ABTestHandlers ABTestHandlers { get; set; } = new();

    /// <summary>Off: the database on trial is written beside the key-value store and compared with it.</summary>
    public bool SkipUsingFutureDatabaseAdapters { get; set; } = true;

    /// <summary>A culture name, or "invariant", to force on the process.</summary>
    public string? ForceCultureThreadInfo { get; set; }

    public bool Validate() => !string.IsNullOrEmpty(QVAppID);
}
