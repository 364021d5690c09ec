/*
 * Finishes a merge once its entity has both CompleteMerge and ProcessMerge. Complete creates the
 * products around the merge position, pays XP if player levels are unlocked, plays the effects and
 * counts the merge. If the kind of the first listed product already stood beside the cell, the
 * first product that got a cell receives a chain check and the chain number, which
 * ChainMergeSystem and the next merge take up.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Makes what comes of a merge, and starts the next one when the first product meets its kind.</summary>
public sealed class CompleteMergeSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.CompleteMerge)
{
    private const float Scatter = .8f;

    private readonly GameContext gameContext = contexts.game;
    private readonly PlayerContext playerContext = contexts.player;

    protected override bool Filter(GameEntity entity) => entity.isCompleteMerge && entity.hasProcessMerge;

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in entities)
        {
            Complete(grid, entity);
        }
    }

    private void Complete(EntityGrid grid, GameEntity entity)
    {
        var position = entity.position.value;
        var products = entity.processMerge.createdObjects;
        // A first merge has no result to build on and counts as 1; a product that brings chain 1
        // into its own merge makes this 2.
        var chain = entity.hasMergeResult ? entity.mergeResult.chain + 1 : 1;
        // Has to be asked before Create: six merged objects give two products of one kind, and the
        // second could otherwise pass for a neighbour of the first.
        var goesOn = HasNeighbour(grid, grid.CellAt(position), products[0]);
        var first = Create(grid, products, position);
        if (FeatureLock.Get(FeatureLock.Feature.PlayerLevel).IsUnlocked)
        {
            PayXp(entity, position);
        }

        GameServices.VFX.Play(MergeBursts.PathFor(entity.id.value), position.Flat());
        AnalyticsUtils.SendMergeEvent(entity);
        gameContext.campSession.data.mergeCount++;

        // The clips climb with the chain.
        AppServices.Audio.PlayEffectFromGroup(Constants.Audio.Group.ON_MERGE, Math.Min(chain, Constants.Audio.Group.ON_MERGE_LIST.Count - 1), 1, 1);
        // Without a product on a cell of the board there is nothing to put down again, so the
        // chain ends even beside a neighbour.
        if (goesOn && first != null)
        {
            first.isCheckChainMergeCmd = true;
            first.AddMergeResult(chain);
        }
    }

    private static bool HasNeighbour(EntityGrid grid, Vector2Int cell, string id)
    {
        if (ConfigManager.GetConfigEntity(id) is not { hasGridObject: true })
        {
            return false;
        }

        foreach (var neighbour in GridHelper.GetAdjacentCells(grid.grid[CampBoard.Objects], cell, false))
        {
            if (grid.Get(CampBoard.Objects, neighbour, out var occupant) && occupant.id.value == id)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Returns the first product that found a cell of the board.</summary>
    private static GameEntity? Create(EntityGrid grid, List<string> products, Vector3 position)
    {
        GameEntity? first = null;
        GameEntity? bubble = null;
        var cell = grid.CellAt(position);
        var flat = position.Flat();
        foreach (var id in products)
        {
            if (ConfigManager.GetConfigEntity(id) is not { hasGridObject: true } config)
            {
                var loose = GameServices.Entity.CreateCampObject(id, flat);
                CampBoard.Glide(loose, new Vector3(flat + (RandomSource.Shared.PointInCircle() * Scatter), 0));
            }
            else if (CampGridHelper.GetPlaceableEmptyCell(cell, config.gridObject.size) is { } free)
            {
                var placed = GameServices.Entity.CreateCampObject(id, free);
                // The product already belongs to the free cell; setting its position back to the
                // merge cell makes the glide start there.
                placed.ReplacePosition(grid.PositionOf(cell));
                CampBoard.Glide(placed, grid.PositionOf(free));
                first ??= placed;
            }
            else
            {
                // No cell is left for this product. The result of one such creation is handed to
                // the next, so that the leftovers of a merge are tied together.
                bubble = GameServices.Entity.CreateCampObject(id, flat, bubble);
            }
        }

        return first;
    }

    private void PayXp(GameEntity entity, Vector3 position)
    {
        // The removed objects do not include the entity itself, hence the + 1. The division counts
        // full threes: 4 others make 5 objects and 1 merge, 5 others make 6 objects and 2 merges.
        var merges = (entity.processMerge.removedObjects.Count + 1) / 3;
        var xp = ConfigManager.Of(entity).mergeConfig.xp;
        var player = playerContext.PlayerData();
        player.ReplaceXp(player.xp.point + (xp * merges));

        var flat = position.Flat();
        FloatingImageManager.Instance.FlyWorld("xp", "xp", flat, merges, scaleDown: true);
        // One text for each counted merge, and none when the kind gives no XP.
        for (var i = 0; i < merges && xp > 0; i++)
        {
            FloatingTextManager.ShowAt(flat + (RandomSource.Shared.PointInCircle() * .5f), $"+{xp}");
        }
    }
}
