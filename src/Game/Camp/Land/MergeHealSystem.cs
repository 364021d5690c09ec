/*
 * For each merged entity with a grid element, looks up the tile under its cell and, if that tile
 * is dead, replaces its heal component with the full count of remaining orbs.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Heals at once the dead ground below everything that goes into a merge.</summary>
public sealed class MergeHealSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Merged, GameMatcher.GridElement))
{
    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in entities)
        {
            if (grid.Get(CampBoard.Tiles, entity.gridElement.position, out var tile) && tile.hasDeadTile)
            {
                tile.ReplaceHealTile(tile.deadTile.remainingOrbs, true);
            }
        }
    }
}
