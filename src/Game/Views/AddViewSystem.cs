/*
 * Turns prefab names into visible objects. When an entity gains a Prefab or PrefabResource,
 * Execute passes it to AddView, which gets a node through CreateObject, hangs it under one shared
 * "Views" node and links it to the entity. Listeners are registered next, then physics and the
 * view controller are added, and the controller's Show comes last.
 */
using System.Runtime.ExceptionServices;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Gives every entity that names a template a pooled copy of it as its view.</summary>
public sealed class AddViewSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AnyOf(GameMatcher.Prefab, GameMatcher.PrefabResource))
{
    private readonly List<IEntityListener> listeners = [];
    private SceneNode? views;

    protected override bool Filter(GameEntity entity) => entity.hasPrefab || entity.hasPrefabResource;

    /// <summary>One bad template must not cost the others their views, so the first fault waits until all had their turn.</summary>
    protected override void Execute(List<GameEntity> entities)
    {
        ExceptionDispatchInfo? fault = null;
        foreach (var entity in entities)
        {
            try
            {
                AddView(entity);
            }
            catch (Exception exception)
            {
                EngineLog.Error($"{entity} {exception.Message}");
                // Capture keeps the stack trace of the place that failed; later faults are only
                // logged.
                fault ??= ExceptionDispatchInfo.Capture(exception);
            }
        }

        fault?.Throw();
    }

    private static SceneNode CreateObject(GameEntity entity)
    {
        // Filter lets through entities with either component. With both, prefab wins and
        // prefabResource is not read.
        if (!entity.hasPrefab)
        {
            return SceneObjectPool.Instance.GetObject(entity.prefabResource.resource);
        }

        if (!string.IsNullOrEmpty(entity.prefab.name))
        {
            return SceneObjectPool.Instance.GetObject(entity.prefab.name);
        }

        var message = "Prefab name cannot be null! " + (entity.hasId ? entity.id.value : "");
        EngineLog.Error(message);
        throw new InvalidOperationException(message);
    }

    private void AddView(GameEntity entity)
    {
        var view = CreateObject(entity);
        view.Parent = views ??= Stage.Current.Add("Views");
        (view.Get<EntityLink>() ?? view.Add<EntityLink>()).Entity = entity;

        // The list is reused for each entity, so the listeners of the view before must go first,
        // or they would be registered again for this entity.
        listeners.Clear();
        view.CollectInChildren(listeners);
        foreach (var listener in listeners)
        {
            listener.RegisterListeners(entity);
        }

        // A body is optional, a view controller is not: without one the next step throws.
        if (view.Get<IPhysicsBody>() is { } body)
        {
            entity.AddPhysics(body);
        }

        entity.AddView(view.Get<IViewController>() ?? throw new InvalidOperationException($"The template of '{view.Name}' has no view controller"));
        entity.view.controller.Show(entity);
    }
}
