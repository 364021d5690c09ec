/*
 * Creates one random drop item at the place where a guard was killed and gives it an end point on
 * a nearby cell. Guards marked as revived do not match, so a second death yields nothing.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A guard drops one find when he falls for the first time.</summary>
public sealed class DropItemSystem(Contexts contexts) : ReactiveSystem<GameEntity>(
    contexts.game, GameMatcher.AllOf(GameMatcher.Killed, GameMatcher.Enemy).NoneOf(GameMatcher.RevivedEnemy))
{
    private const float Jitter = .1f;

    private readonly List<Vector2Int> sides = [];

    protected override void Execute(GameEntity guard)
    {
        // Drops are held back only by a session that switches them off; without a session they go
        // on.
        if (contexts.game is { hasLevelSession: true, levelSession.data.isDropsActive: false })
        {
            return;
        }

        if (!LevelBoard.TryGet(out var grid))
        {
            return;
        }

        var kind = RandomUtils.RandomFromArray(ConfigManager.GetConfigEntities(ConfigMatcher.DropItemConfig));
        var drop = GameServices.Entity.CreateDropItem(guard.position.value.Flat(), kind.id.value);
        drop.AddAnimationEndPoint(GetRandomEmptyPosition(grid, guard));
    }

    /// <summary>On one of the free cells beside him, or at his feet.</summary>
    private Vector3 GetRandomEmptyPosition(EntityGrid grid, GameEntity guard)
    {
        // His own cell is the fallback and stays if no neighbour is free.
        var landing = grid.CellAt(guard.position.value);
        sides.Clear();
        foreach (var side in landing.GetNeighbours(diagonal: false))
        {
            sides.Add(side);
        }

        RandomUtils.Shuffle(sides);
        // The sides were shuffled, so taking the first free one favours no direction.
        foreach (var side in sides)
        {
            if (grid.IsEmpty(LevelBoard.Obstacles, side, Vector2Int.One))
            {
                landing = side;
                break;
            }
        }

        var place = grid.Presenter.GetWorldPosition(landing);
        // Shifts each axis by up to .1 around the cell's world position: an X of 3 ends between
        // 2.9 and 3.1.
        return new Vector3(place.X + RandomSource.Shared.Float(-Jitter, Jitter), place.Y + RandomSource.Shared.Float(-Jitter, Jitter), 0);
    }
}
