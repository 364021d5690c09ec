using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows an entity on the screen.</summary>
public interface IViewController
{
    Vector3 position { get; }

    /// <summary>The root of the view.</summary>
    SceneNode gameObject { get; }

    void Show(Entity entity);

    void ResetView();
}

/// <summary>Moves a view through the world of shapes.</summary>
public interface IPhysicsBody
{
    Vector2 velocity { get; set; }

    /// <summary>Goes there in the next step.</summary>
    void MovePosition(Vector2 position);
}

/// <summary>A small piece of interface that hangs over an entity.</summary>
public interface IContextUIObject
{
    SceneNode Node { get; }

    void RePosition(Vector3 viewportPoint);

    void Hide();
}

/// <summary>The eye of the player. Viewport points run from (0, 0) at the lower left to (1, 1); screen points are pixels.</summary>
public interface ICamera
{
    SceneNode Node { get; }

    /// <summary>Half the height of the view in world units.</summary>
    float OrthographicSize { get; set; }

    /// <summary>Width divided by height.</summary>
    float Aspect { get; }

    Vector3 WorldToViewportPoint(Vector3 world);

    Vector3 ViewportToWorldPoint(Vector3 viewport);

    Vector3 WorldToScreenPoint(Vector3 world);

    Vector3 ScreenToWorldPoint(Vector3 screen);
}
