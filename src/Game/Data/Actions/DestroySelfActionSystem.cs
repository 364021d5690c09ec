/*
 * Takes the activator of an action off its grid and marks it as destroyed; without an enabled
 * activator it changes nothing and returns false.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Data;

/// <summary>Destroys whoever set the action off.</summary>
public sealed class DestroySelfActionSystem(Contexts contexts) : ActionSystem(contexts)
{
    protected override Matcher<ActionEntity> ActionFilter => ActionMatcher.DestroySelf;

    protected override bool OnExecute(ActionEntity entity)
    {
        if (RequireActivator(entity) is not { isEnabled: true } activator)
            return false;
        if (activator.hasGridElement)
            RemoveFromGrid(activator);
        activator.isDestroyed = true;
        return true;
    }

    private static void RemoveFromGrid(GameEntity entity)
    {
        var element = entity.gridElement;
        // The cell is emptied only while it still holds this very entity; if another has taken it
        // over, that one stays on the grid.
        if (element.grid is { hasGrid: true } gridEntity
            && gridEntity.grid.grid.Get(element.layer, element.position, out var occupant)
            && occupant == entity)
        {
            gridEntity.grid.grid.Remove(element.layer, element.position, element.size);
        }
    }
}
