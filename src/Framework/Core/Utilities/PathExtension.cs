namespace Quorvel.Framework.Core;

public static class PathExtension
{
    /// <summary>A later part that is a whole path replaces those before it.</summary>
    public static string Combine(params string[] parts) => Path.Combine(parts);
}
