/*
 * Passes the dead state of an entity on to a DeadColor: Init sets the first look, and the listener
 * methods follow later changes.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Greys a camp object out while it is dead.</summary>
public sealed class DeadObjectViewController : SceneComponent, IEntityListener, IDeadObjectListener, IDeadObjectRemovedListener
{
    private readonly DeadColor deadColor = new();

    public void Init(SceneNode graphics, bool isDead)
    {
        deadColor.Init(graphics);
        deadColor.SetColor(isDead);
    }

    public void UnregisterListeners(Entity entity)
    {
        entity.RemoveListeners(this);
        // Must come before Clear: with the lists empty, SetColor would reach nothing and the
        // graphics would stay grey.
        deadColor.SetColor(false);
        deadColor.Clear();
    }

    public void OnDeadObject(GameEntity entity) => deadColor.SetColor(true);

    public void OnDeadObjectRemoved(GameEntity entity)
    {
        deadColor.SetColor(false);
        Node.Get<CampObjectViewController>()!.Settle();
    }
}
