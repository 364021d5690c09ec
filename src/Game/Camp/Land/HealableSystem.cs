/*
 * Keeps the Healable mark by which HealingOrbMovementSystem finds its targets. A tile is judged by
 * CanHeal when its dead or locked state changes; if it is no longer dead, the adjacent tiles are
 * judged again, as they now have living ground beside them.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Marks the dead ground that orbs can heal: what lies beside living ground.</summary>
public sealed class HealableSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.DeadTile).NoneOf(GameMatcher.LockedTile).AddedOrRemoved())
{
    public static bool CanHeal(GameEntity tile)
    {
        if (!tile.hasDeadTile || tile.hasLockedTile || !CampBoard.TryGet(out var grid, nameof(CanHeal)))
        {
            return false;
        }

        foreach (var cell in GridHelper.GetAdjacentPositions(tile.gridElement.position))
        {
            // One living neighbour is enough; a cell without a tile doesn't count.
            if (grid.Get(CampBoard.Tiles, cell, out var neighbour) && !neighbour.hasDeadTile)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Tiles that have just left the trigger's group must pass, as the healed ones are needed to
    /// update their neighbours.
    /// </summary>
    protected override bool Filter(GameEntity entity) => entity is { isEnabled: true, isDestroyed: false };

    protected override void Execute(GameEntity tile)
    {
        tile.isHealable = CanHeal(tile);
        if (!tile.hasDeadTile)
        {
            OnDeadTileRemoved(tile);
        }
    }

    private static void OnDeadTileRemoved(GameEntity healed)
    {
        if (!CampBoard.TryGet(out var grid, nameof(OnDeadTileRemoved)))
        {
            return;
        }

        foreach (var cell in GridHelper.GetAdjacentPositions(healed.gridElement.position))
        {
            if (grid.Get(CampBoard.Tiles, cell, out var neighbour))
            {
                neighbour.isHealable = CanHeal(neighbour);
            }
        }
    }
}
