using System.Numerics;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Flies pictures of what was earned to its counter. Without a canvas there is nothing to show them on.</summary>
public sealed class FloatingImageManager
{
    public static FloatingImageManager Instance { get; } = new();

    /// <summary>One picture for each started unit of the amount, from a point of the screen.</summary>
    public void Fly(string id, string target, Vector2 start, float amount, bool scaleDown, object? metadata = null)
    {
    }

    /// <summary>The same from a point of the world.</summary>
    public void FlyWorld(string id, string target, Vector2 start, float amount, bool scaleDown, object? metadata = null)
    {
    }
}
