/*
 * Keeps one DeadColor for the graphics of the shown object. Init sets the first state from its
 * argument, and the two listener methods follow the changes after that. UnregisterListeners, which
 * DestroyViewSystem calls, ends both the listening and the colouring.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Greys a camp object out while it is dead.</summary>
public sealed class DeadObjectViewController : SceneComponent, IEntityListener, IDeadObjectListener, IDeadObjectRemovedListener
{
    private readonly DeadColor deadColor = new();

    public void Init(SceneNode graphics, bool isDead)
    {
        deadColor.Init(graphics);
        deadColor.SetColor(isDead);
    }

    public void RegisterListeners(Entity entity)
    {
        ((GameEntity)entity).AddDeadObjectListener(this);
        ((GameEntity)entity).AddDeadObjectRemovedListener(this);
    }

    public void UnregisterListeners(Entity entity)
    {
        ((GameEntity)entity).RemoveDeadObjectListener(this);
        ((GameEntity)entity).RemoveDeadObjectRemovedListener(this);
        // Takes the grey away while the graphics are still bound; Clear comes after.
        deadColor.SetColor(false);
        deadColor.Clear();
    }

    public void OnDeadObject(GameEntity entity) => deadColor.SetColor(true);

    public void OnDeadObjectRemoved(GameEntity entity) => deadColor.SetColor(false);
}
