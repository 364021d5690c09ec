namespace Quorvel.Framework.Core;

public static class CommonUtils
{
    public static string? EnumToString(Enum? value, bool i_toLower) => i_toLower ? value?.ToString().ToLowerInvariant() : value?.ToString();

    /// <exception cref="ArgumentException">The text names no value.</exception>
    public static T ParseEnum<T>(string text) where T : struct, Enum => Enum.Parse<T>(text, ignoreCase: true);
}
