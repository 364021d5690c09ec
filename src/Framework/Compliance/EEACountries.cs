using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Compliance;

/// <summary>The regions whose law asks for consent.</summary>
public static class EEACountries
{
    private static readonly HashSet<string> Regions =
    [
        "BE", "BG", "CZ", "DK", "DE", "EE", "IE", "GR", "ES", "FR", "HR", "IT", "CY", "LV", "LT", "LU", "HU", "MT", "NL", "AT", "PL", "PT", "RO", "SI",
        "SK", "FI", "SE", "GB", "IS", "LI", "NO", "CH",
    ];

    /// <param name="currentLocale">Language and region, as in "de_DE"; null for this device's.</param>
    public static bool IsEEAUser(string? currentLocale)
    {
        currentLocale ??= AppSettings.CurrentLocale;
        return currentLocale.Length == 0
            ? throw new ArgumentException("Locale is not a valid string.", nameof(currentLocale))
            : currentLocale.Split('_') is [_, var region, ..] && Regions.Contains(region.ToUpperInvariant());
    }
}
