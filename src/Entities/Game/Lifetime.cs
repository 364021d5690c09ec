using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Goes at the end of the frame; most systems pass it over.</summary>
[Game(88)]
public sealed class DestroyedComponent : IComponent;

/// <summary>Destroyed when the time is up.</summary>
[Game(89)]
public sealed class DestroyTimerComponent : IComponent
{
    public float time;
}
