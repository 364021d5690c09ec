using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>World units per second, times a factor for the moment.</summary>
[Game(153), Config(27)]
public sealed class MovementSpeedComponent : IComponent
{
    public float baseSpeed;
    public float multiplier;
}

/// <summary>The speed with which a guard steers; a heavy one turns slowly.</summary>
[Game(192)]
public sealed class VelocityComponent : IComponent
{
    public Vector2 velocity;
    public float mass;
}

/// <summary>The body that moves the entity through the world of shapes.</summary>
[Game(160)]
public sealed class PhysicsComponent : IComponent
{
    public IPhysicsBody body;
}

/// <summary>Turns to this angle.</summary>
[Game(91)]
public sealed class DirectionComponent : IComponent
{
    public float targetAngle;
    public float rotationSpeed;
}

/// <summary>Walks a path that the player pointed out.</summary>
[Game(110, Added = 43, Removed = 44)]
public sealed class FollowPathComponent : IComponent
{
    public Vector2 position;

    /// <summary>Null until the path is searched.</summary>
    public List<Vector2>? pathPoints;

    /// <summary>Whether cells under a guard's eyes cost more.</summary>
    public bool penalty;
}

/// <summary>How far along its path the entity is.</summary>
[Game(159)]
public sealed class PathInfoComponent : IComponent
{
    public float speed;
    public float currentDuration;

    /// <summary>When each point of the path is reached.</summary>
    public List<float> durations;
    public int targetPoint;
}

/// <summary>Walks to a point.</summary>
[Game(118, Added = 51, Removed = 52)]
public sealed class GoToPointComponent : IComponent
{
    public Vector2 position;

    /// <summary>Null until the path is searched.</summary>
    public List<Vector2>? pathPoints;

    /// <summary>Whether cells under a guard's eyes cost more.</summary>
    public bool penalty;
}

/// <summary>Goes after another entity, and where it was last seen.</summary>
[Game(116)]
public sealed class GoToEntityComponent : IComponent
{
    public GameEntity entity;
    public Vector2Int lastEntityPosition = new(-1, -1);
    public float lastEntityRotation = -1;
}

/// <summary>Steers along these points.</summary>
[Game(185, Added = 233, Removed = 234)]
public sealed class SteeringFollowPathComponent : IComponent
{
    public int currentIndex;
    public List<Vector2> path;
}

/// <summary>Arrived in this frame.</summary>
[Game(87)]
public sealed class DestinationReachedComponent : IComponent;
