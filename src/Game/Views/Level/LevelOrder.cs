using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>What covers what in a level. The floor lies on the layer of the ground, below all of this.</summary>
internal static class LevelOrder
{
    /// <summary>Among things that stand: what guards see, and the blocks over it.</summary>
    public const int Sight = 1;
    public const int Blocks = 5;

    /// <summary>All that moves lies on this layer, over the blocks.</summary>
    public const DrawLayer Moving = DrawLayer.Effect;
    public const int Find = 0;
    public const int Path = 1;
    public const int Fallen = 2;

    /// <summary>All keys are needed, so nothing that lies there may hide one.</summary>
    public const int Key = 3;
    public const int Shadow = 4;
    public const int Actor = 5;
    public const int CollectedFind = 6;
    public const int Burst = 7;
    public const int Mark = 8;
}
