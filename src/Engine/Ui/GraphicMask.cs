using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Shows the children only where a graphic of the same rectangle has pixels. Costlier than <see cref="ClipArea"/>.</summary>
public sealed class GraphicMask(Graphic shape) : SceneComponent
{
    public Graphic Shape { get; } = shape;
}
