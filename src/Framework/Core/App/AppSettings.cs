using Quorvel.Engine;

namespace Quorvel.Framework.Core.App;

/// <summary>Who this application is: its version, its package name and the language of its device.</summary>
public static class AppSettings
{
    private static readonly Version assemblyVersion = typeof(AppSettings).Assembly.GetName().Version!;

    /// <summary>The version that players see, such as "1.4.0".</summary>
    public static string version { get; } = assemblyVersion.ToString(3);

    /// <summary>Grows with the version: 1.4.0 is build 10400.</summary>
    public static int buildNumber { get; } = (assemblyVersion.Major * 10000) + (assemblyVersion.Minor * 100) + assemblyVersion.Build;

    public static string productName => "Shadeforge";

    public static string bundleIdentifier => "com.quorvel.shadeforge";

    /// <summary>The name under which the back ends know this client.</summary>
    public static QVPlatform platform => QVPlatform.ANDROID;

    public static string CurrentLocale => Device.Current.Locale;

    /// <summary>The number on the program's icon. Icons here have none.</summary>
    public static int applicationIconBadgeNumber
    {
        get => 0;
        set => _ = value;
    }
}
