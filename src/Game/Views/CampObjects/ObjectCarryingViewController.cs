/*
 * Hangs a pooled object, made from the prefab of the carried entity, below Anchor or this node.
 * SetEntity subscribes; OnCarrying then fetches the object and grows it, and OnCarryingRemoved
 * shrinks it until Drop returns it to the pool. Call ClearEntity before taking on another entity,
 * as SetEntity does not unsubscribe from the last one.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Shows what its entity carries.</summary>
public sealed class ObjectCarryingViewController : SceneComponent, ICarryingListener, ICarryingRemovedListener
{
    private const float GrowTime = .1f;

    private GameEntity? gameEntity;
    private SceneNode? carriedGo;
    private Routine? co;

    /// <summary>Where the load hangs; the own node unless set.</summary>
    public SceneNode? Anchor { get; init; }

    public void SetEntity(GameEntity entity)
    {
        gameEntity = entity;
        entity.AddListeners(this);
    }

    public void ClearEntity()
    {
        Drop();
        gameEntity?.RemoveListeners(this);
        gameEntity = null;
    }

    public void OnCarrying(GameEntity entity, string carriedUid, Vector2 targetPosition, int putAttempts)
    {
        // Without a known entity or a prefab name, the present load stays as it is.
        if (Contexts.sharedInstance.game.GetEntityWithUniqueId(carriedUid) is not { } carried
            || ConfigManager.GetConfigEntity(carried) is not { hasPrefab: true, prefab.name.Length: > 0 } config)
        {
            return;
        }

        // The last load may still be shrinking.
        Drop();
        carriedGo = SceneObjectPool.Instance.GetObject(config.prefab.name);
        carriedGo.Parent = Anchor ?? Node;
        carriedGo.Active = true;
        co = Stage.Routines.Start(Animate(isShown: true), Node);
    }

    public void OnCarryingRemoved(GameEntity entity)
    {
        co?.Stop();
        co = Stage.Routines.Start(Animate(isShown: false), Node);
    }

    private void Drop()
    {
        co?.Stop();
        co = null;
        SceneObjectPool.Instance.PoolObject(carriedGo);
        carriedGo = null;
    }

    private IEnumerator Animate(bool isShown)
    {
        if (carriedGo is null)
        {
            yield break;
        }

        // Set before the first wait, so a new load grows from nothing instead of starting at full
        // size.
        carriedGo.Scale = isShown ? Vector2.Zero : Vector2.One;
        yield return null;
        for (var timer = 0f; timer < GrowTime; timer += Stage.Clock.DeltaTime)
        {
            // After .025 s of the .1 s, a growing load is at .25 and a shrinking one at .75.
            carriedGo.Scale = new Vector2(isShown ? timer / GrowTime : 1f - (timer / GrowTime));
            yield return null;
        }

        // Also after shrinking, so that the object does not go back to the pool with almost no
        // size.
        carriedGo.Scale = Vector2.One;
        // Cleared before Drop, which would otherwise stop the very routine that calls it.
        co = null;
        if (!isShown)
        {
            Drop();
        }
    }
}
