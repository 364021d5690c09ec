using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>The camera through which the player looks.</summary>
[Game(62), Unique]
public sealed class CameraComponent : IComponent
{
    public Engine.Drawing.Camera comp;
}

/// <summary>Where the camera is asked to be; a flexible request may stretch beyond the bounds.</summary>
[Game(65)]
public sealed class CameraPositionComponent : IComponent
{
    public Vector3 value;
    public bool isFlex;
}

/// <summary>The area that the view must not leave.</summary>
[Game(61)]
public sealed class CameraBoundsComponent : IComponent
{
    public float originX;
    public float originY;
    public float minX;
    public float minY;
    public float maxX;
    public float maxY;
}

/// <summary>A move of the camera under way.</summary>
[Game(66)]
public sealed class CameraTargetComponent : IComponent
{
    public Vector2 position;
    public float zoom;
    public float duration;
    public Easing.Functions easing;
}

/// <summary>The player is dragging the view of a level.</summary>
[Game(63)]
public sealed class CameraDraggingComponent : IComponent;

/// <summary>So many things keep the player from moving the camera.</summary>
[Game(64)]
public sealed class CameraLockedComponent : IComponent
{
    public int lockerAmount;
}

/// <summary>The camera of the level stays where it is.</summary>
[Game(142)]
public sealed class LevelCameraLockedComponent : IComponent;

/// <summary>Show this point for a while.</summary>
[Game(109), Unique]
public sealed class FocusComponent : IComponent
{
    public Vector3 position;
    public float zoom;
    public float duration;
}

/// <summary>How much of the world the camera shows.</summary>
[Game(156)]
public sealed class OrthographicComponent : IComponent
{
    public float size;
    public float zoom;
    public float multiplier;
}
