using System.Numerics;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Plays short visual effects.</summary>
public sealed class VFXService
{
    /// <summary>The number of this play, or -1 when there is no such effect.</summary>
    public int Play(string path, Vector2 position, Action? onComplete = null, GameEntity? follow = null, Vector2? scale = null) => -1;
}
