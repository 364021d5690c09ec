/*
 * Numbers the layers of the ground from 0 to 8 without gaps, so inserting one means renumbering
 * those after it.
 */
namespace Quorvel.Shadeforge;

/// <summary>What of the ground covers what.</summary>
internal static class GroundOrder
{
    public const int Edge = 0;
    public const int Dead = 1;
    public const int Fringe = 2;
    public const int Living = 3;
    public const int Meadow = 4;
    public const int Light = 5;
    public const int Highlight = 6;
    public const int Shadow = 7;
    public const int Dust = 8;
}
