using System.Numerics;
using Quorvel.Ecs;

/// <summary>Where the entity stands in the world.</summary>
[Game(215, Added = 216, FiresLast = true)]
public sealed class PositionComponent : IComponent
{
    public Vector3 value;
}

/// <summary>Degrees about the axis that faces the viewer.</summary>
[Game(224, Added = 225)]
public sealed class RotationComponent : IComponent
{
    public float angle;
}

/// <summary>Size along the three axes.</summary>
[Game(226, Added = 227)]
public sealed class ScaleComponent : IComponent
{
    public Vector3 value;
}
