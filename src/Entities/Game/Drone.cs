using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The drone, with the path of its looks.</summary>
[Game(163, AnyRemoved = 15), Unique]
public sealed class PlayerComponent : IComponent
{
    public string skin;
}

/// <summary>How far the drone notices guards out of sight.</summary>
[Game(174)]
public sealed class RadarComponent : IComponent
{
    public float value;
}

/// <summary>How far an alarm carries.</summary>
[Game(54)]
public sealed class AlertRadiusComponent : IComponent
{
    public float value;
}

/// <summary>The chance that a shot misses, from 0 to 1.</summary>
[Game(92)]
public sealed class DodgeComponent : IComponent
{
    public float percentage;
}

/// <summary>Takes the damage until it is used up.</summary>
[Game(95, Added = 36)]
public sealed class DroneShieldComponent : IComponent
{
    public float value;
}

/// <summary>Thrown back to this point.</summary>
[Game(173)]
public sealed class PushComponent : IComponent
{
    public Vector2 target;
}

/// <summary>Alive while the value is above 0.</summary>
[Game(130, Added = 201)]
public sealed class HealthComponent : IComponent
{
    public float max;
    public float value;
}

/// <summary>Hits that are still to be taken off.</summary>
[Game(83, Removed = 27)]
public sealed class DamageComponent : IComponent
{
    public List<Damage> list;
}
