using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvel.Tests;

/// <summary>Tests read and write numbers as the game does, whatever language the machine speaks.</summary>
internal static class GameCulture
{
    [ModuleInitializer]
    internal static void Set() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
