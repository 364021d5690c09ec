using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Spreads many small things over an area without heaps, holes or lines.</summary>
internal static class Scatter
{
    /// <summary>Both from 0 to 1. The factors come from the plastic number, as the golden section does for a line.</summary>
    public static Vector2 Point(int index) => new(index * .754878f % 1f, index * .569840f % 1f);
}
