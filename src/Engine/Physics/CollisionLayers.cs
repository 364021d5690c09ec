namespace Quorvel.Engine.Physics;

/// <summary>The layers that nodes put their colliders on, and the masks that choose some of them for a query.</summary>
public static class CollisionLayers
{
    public const int All = -1;

    private static readonly string[] names = ["Default", "Player", "Obstacle", "Enemy", "Shield", "DeadEnemy", "NonGridElement"];

    /// <exception cref="ArgumentException">There is no such layer.</exception>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
        {
            mask |= Find(layer) is var bit and not 0 ? bit : throw new ArgumentException($"There is no collision layer '{layer}'.");
        }

        return mask;
    }

    internal static int Find(string layer) => Array.IndexOf(names, layer) is var index and >= 0 ? 1 << index : 0;
}
