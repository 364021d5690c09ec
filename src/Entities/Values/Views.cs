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
