using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Snow on blocks: one cover over all of a group, with rims where it ends.</summary>
internal static class SnowCap
{
    /// <summary>The tops of blocks lie so far above the middle of their cells.</summary>
    private const float Height = .28f;

    /// <summary>Over the blocks, and the rims over all of the cover.</summary>
    private const int CoverOrder = 2;
    private const int RimOrder = 3;
    private const int CornerOrder = 4;

    public static void AddTo(SceneNode block)
    {
        var cap = new SceneNode("Snow") { Parent = block, Position = new Vector3(0f, Height, 0f) };
        Add(cap, "snow", 0f, CoverOrder).Active = true;

        // Rims are drawn for the left side, corners for the upper left one. In front the snow hangs over, and needs none.
        block.Add(new AdjacentTile
        {
            Left = Add(cap, "snow_edge", 0f),
            Top = Add(cap, "snow_edge", -90f),
            Right = Add(cap, "snow_edge", 180f),
            Bottom = Add(cap, "snow_front", 0f),
            TopLeftIn = Add(cap, "snow_corner", 0f, CornerOrder),
            TopRightIn = Add(cap, "snow_corner", -90f, CornerOrder),
            BottomRightIn = new SceneNode("FrontRight") { Parent = cap },
            BottomLeftIn = new SceneNode("FrontLeft") { Parent = cap },
            TopLeftOut = Add(cap, "snow_notch", 0f),
            TopRightOut = Add(cap, "snow_notch", -90f),
            BottomRightOut = Add(cap, "snow_notch", 180f),
            BottomLeftOut = Add(cap, "snow_notch", 90f),
        });
    }

    private static SceneNode Add(SceneNode cap, string picture, float angle, int order = RimOrder)
    {
        var node = new SceneNode(picture) { Parent = cap, Rotation = angle, Active = false };
        node.Add(new StillView(node.Add(new SpriteRenderer("Level@" + picture) { Order = order })));
        return node;
    }
}
