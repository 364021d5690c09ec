namespace Quorvel.Framework.Logger;

/// <summary>How log lines look; one instance is shared by every writer.</summary>
public sealed class Configuration
{
    public bool timestamp = true;
    public string timestampFormat = "[{0:yyyy-MM-dd HH:mm:ss}]";
    public bool enabled = true;
    public bool formatCategoryManually;
}
