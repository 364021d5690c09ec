/*
 * Keeps an object's abilities in step with the ground below it. Changes of dead ground and newly
 * laid objects both trigger it, so an entity here can be a tile or an object; either way its cell
 * leads to the occupant.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Nothing can be done with objects on dead ground until it is healed. The cell that an object knows as its own counts.</summary>
public sealed class DeadObjectSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game,
        GameMatcher.AllOf(GameMatcher.DeadTile).NoneOf(GameMatcher.Destroyed).AddedOrRemoved(),
        GameMatcher.AllOf(GameMatcher.GridElement, GameMatcher.CampObject).Added())
{
    protected override bool Filter(GameEntity entity) => entity.hasGridElement;

    protected override void Execute(List<GameEntity> entities)
    {
        if (CampBoard.Grid is not { } grid)
        {
            return;
        }

        foreach (var entity in entities)
        {
            // The second lookup uses the occupant's own cell: if another covered cell heals, a
            // large object stays dead until its own does.
            if (grid.Get(CampBoard.Objects, entity.gridElement.position, out var occupant)
                && grid.Get(CampBoard.Tiles, occupant.gridElement.position, out var tile))
            {
                Update(occupant, tile.hasDeadTile);
            }
        }
    }

    private static void Update(GameEntity entity, bool isDead)
    {
        var config = ConfigManager.Of(entity);
        // Abilities are rebuilt from the config, not from their former values.
        entity.isDraggable = !isDead && config.isDraggable;
        entity.isTappable = !isDead && config.isTappable;
        entity.isHarvestable = !isDead && config.hasHarvestableConfig;
        entity.isDeadObject = isDead;
    }
}
