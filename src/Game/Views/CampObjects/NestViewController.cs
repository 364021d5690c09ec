/*
 * Keeps the first of the given nodes active, as many as max minus the current action, or all
 * without a counter.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows one thing for each action that the object still has in store.</summary>
public sealed class NestViewController(params SceneNode[] objects) : SceneComponent, ICampObjectView, IActionSequenceCounterListener
{
    public void Show(GameEntity entity)
    {
        SetObject(entity.hasActionSequenceCounter ? entity.actionSequenceCounter.max - entity.actionSequenceCounter.currentAction : objects.Length);
    }

    public void OnActionSequenceCounter(GameEntity entity, int currentAction, int max) => SetObject(max - currentAction);

    private void SetObject(int remaining)
    {
        for (var i = 0; i < objects.Length; i++)
        {
            // With three objects, max 5 and action 3, two remain: indices 0 and 1 show. Zero or
            // less shows none.
            objects[i].Active = i < remaining;
        }
    }
}
