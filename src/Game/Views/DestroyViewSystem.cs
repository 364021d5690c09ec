/*
 * Reacts when an entity with a view is flagged for view removal or as destroyed, and takes apart
 * what showing it had set up. Listeners go first, while the entity still has its view component,
 * then physics, the controller's own state, the link back to the entity, and last the components
 * that describe the view.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Takes views down, of entities that go and of those that are only to be out of sight.</summary>
public sealed class DestroyViewSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.View).AnyOf(GameMatcher.DestroyView, GameMatcher.Destroyed))
{
    private readonly List<IEntityListener> listeners = [];

    protected override bool Filter(GameEntity entity) => entity.hasView && (entity.isDestroyView || entity.isDestroyed);

    protected override void Execute(GameEntity entity)
    {
        RemoveView(entity);
    }

    private void RemoveView(GameEntity entity)
    {
        var controller = entity.view.controller;
        var view = controller.gameObject;
        listeners.Clear();
        view.CollectInChildren(listeners);
        foreach (var listener in listeners)
        {
            listener.UnregisterListeners(entity);
        }

        if (entity.hasPhysics)
        {
            entity.RemovePhysics();
        }

        controller.ResetView();
        if (view.Get<EntityLink>() is { } link)
        {
            link.Entity = null;
        }

        entity.RemoveView();
        if (entity.hasPrefab)
        {
            entity.RemovePrefab();
        }

        if (entity.hasPrefabResource)
        {
            entity.RemovePrefabResource();
        }

        // Lowered at the end, so that an entity that lives on can raise it again for a later view.
        entity.isDestroyView = false;
    }
}
