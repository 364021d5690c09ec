using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Instruments;

/// <summary>In which environments a server is asked; in the others every call fails.</summary>
internal static class EnvironmentUrls
{
    public static readonly QVEnvironment[] Public = [QVEnvironment.STAGING, QVEnvironment.PRODUCTION];
    public static readonly QVEnvironment[] PublicOrUnknown = [QVEnvironment.UNKNWON, .. Public];

    public static Dictionary<QVEnvironment, string> Map(string address, QVEnvironment[] environments) =>
        environments.ToDictionary(environment => environment, _ => address.TrimEnd('/'));
}
