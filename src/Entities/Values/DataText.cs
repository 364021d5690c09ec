namespace Quorvel.Shadeforge;

/// <summary>Reads the small lists that game data gives as one text.</summary>
internal static class DataText
{
    public static string[] Split(string text) => text.Split(',', StringSplitOptions.TrimEntries);
}
