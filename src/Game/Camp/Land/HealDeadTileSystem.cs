/*
 * Subtracts the gathered healing from a dead tile's remaining need. At less than 1 the tile is
 * revived, counted as healed by merge or orb, and announced; otherwise the rest is stored, so 5
 * minus 3 leaves 2.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lets the healing of this frame take effect on dead ground.</summary>
public sealed class HealDeadTileSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.DeadTile, GameMatcher.HealTile))
{
    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(GameEntity tile)
    {
        var remaining = tile.deadTile.remainingOrbs - tile.healTile.healPower;
        if (remaining < 1)
        {
            Revive(tile);
        }
        else
        {
            tile.ReplaceDeadTile(remaining, tile.deadTile.requiredOrbs);
        }

        // Removed last, since Revive still reads isMergeHeal from it.
        tile.RemoveHealTile();
    }

    private void Revive(GameEntity tile)
    {
        tile.RemoveDeadTile();
        // Taken by reference, so that the counters change in the stored session.
        ref var session = ref gameContext.campSession.data;
        if (tile.healTile.isMergeHeal)
        {
            session.healWithMerge++;
        }
        else
        {
            session.healWithOrb++;
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.ON_MERGE_4, 1, 1);
        TutorialEvents.OnTileHealed.Dispatch();
    }
}
