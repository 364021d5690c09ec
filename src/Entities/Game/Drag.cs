using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Dragged to this point of the screen.</summary>
[Game(94, AnyAdded = 6, AnyRemoved = 7, Added = 34, Removed = 35)]
public sealed class DraggingComponent : IComponent
{
    public Vector2 screenPosition;
}

/// <summary>Double-tapped in this frame.</summary>
[Game(93, Added = 32)]
public sealed class DoubleTappedComponent : IComponent;
