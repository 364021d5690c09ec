using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lies in a level since this time, to be picked up.</summary>
[Game(96)]
public sealed class DropComponent : IComponent
{
    public float dropTime;
}

/// <summary>A key to be found in a level.</summary>
[Game(139, AnyRemoved = 14)]
public sealed class KeyComponent : IComponent;

/// <summary>Where a thrown item lands.</summary>
[Game(55)]
public sealed class AnimationEndPointComponent : IComponent
{
    public Vector3 position;
}

/// <summary>Pick this up.</summary>
[Game(76)]
public sealed class CollectComponent : IComponent;

/// <summary>Picked up.</summary>
[Game(77, Added = 26)]
public sealed class CollectedComponent : IComponent;
