/*
 * Reacts when an entity with a view gets DestroyView or Destroyed. RemoveView first lets the
 * listeners go while the entity still has its components, then resets the controller, cuts the
 * link and removes the view and prefab components. An entity that was only to be hidden lives on
 * without them.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Takes views down, of entities that go and of those that are only to be out of sight.</summary>
public sealed class DestroyViewSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly List<IEntityListener> listeners = [];

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(
        GameMatcher.AllOf(GameMatcher.View).AnyOf(GameMatcher.DestroyView, GameMatcher.Destroyed).Added());

    protected override bool Filter(GameEntity entity) => entity.hasView && (entity.isDestroyView || entity.isDestroyed);

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            RemoveView(entity);
        }
    }

    private void RemoveView(GameEntity entity)
    {
        var controller = entity.view.controller;
        var view = controller.gameObject;
        // The list is reused, and listeners of the previous entity must not be unregistered from
        // this one.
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

        // Left set, it would match the trigger again as soon as the entity got a new view.
        entity.isDestroyView = false;
    }
}
