using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvel.Tests;

/// <summary>Tests read and write numbers as the game does, whatever language the machine speaks.</summary>
internal static class GameCulture
{
    public const string HasNoOthers = "Without ICU there are no other cultures.";

    public static bool HasOthers => CultureInfo.GetCultures(CultureTypes.NeutralCultures).Length > 1;

    [ModuleInitializer]
    internal static void Set() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
