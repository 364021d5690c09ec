using Microsoft.Win32;

namespace Quorvel.Engine;

/// <summary>What makers call the parts of this computer; empty where the system does not say.</summary>
public static class Machine
{
    public static string Model { get; } = Read("/sys/class/dmi/id/product_name", "", @"BIOS", "SystemProductName");

    public static string Processor { get; } = Read("/proc/cpuinfo", "model name", @"CentralProcessor\0", "ProcessorNameString");

    /// <param name="file">Where Linux has it.</param>
    /// <param name="name">How its line begins there.</param>
    /// <param name="key">Where Windows has it.</param>
    /// <param name="value">Its name there.</param>
    private static string Read(string file, string name, string key, string value)
    {
        try
        {
            return OperatingSystem.IsWindows() ? Registry.GetValue($@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\{key}", value, null) as string ?? ""
                : File.Exists(file) ? File.ReadLines(file).FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal))?.Split(':')[^1].Trim() ?? ""
                : "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or System.Security.SecurityException)
        {
            return "";
        }
    }
}
