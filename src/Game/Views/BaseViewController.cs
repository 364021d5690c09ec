using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The root of a pooled view: it stands where its entity is, and goes back to the pool with it.</summary>
public class BaseViewController
    : SceneComponent, IViewController, IEntityListener, IPositionListener, IRotationListener, IScaleListener, IViewRoot
{
    /// <summary>Null while the view is in the pool.</summary>
    protected GameEntity? gameEntity;

    public Vector3 position => Node.WorldPosition;

    public SceneNode gameObject => Node;

    public virtual void RegisterListeners(Entity entity) => entity.AddListeners(this);

    public virtual void UnregisterListeners(Entity entity) => entity.RemoveListeners(this);

    public virtual void Show(Entity entity)
    {
        gameEntity = (GameEntity)entity;

        // An entity that was out of sight need not move again to be seen at its place.
        if (gameEntity.hasPosition)
        {
            OnPosition(gameEntity, gameEntity.position.value);
        }

        if (gameEntity.hasRotation)
        {
            OnRotation(gameEntity, gameEntity.rotation.angle);
        }

        if (gameEntity.hasScale)
        {
            OnScale(gameEntity, gameEntity.scale.value);
        }

        Node.Active = true;
    }

    public virtual void ResetView()
    {
        SceneObjectPool.Instance.PoolObject(Node);
        gameEntity = null;
    }

    public virtual void OnPosition(GameEntity entity, Vector3 value) => Node.Position = value;

    public virtual void OnRotation(GameEntity entity, float angle) => Node.Rotation = angle;

    public virtual void OnScale(GameEntity entity, Vector3 value) => Node.Scale = value.Flat();
}
