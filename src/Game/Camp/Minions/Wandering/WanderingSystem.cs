/*
 * Moves each wandering minion between two phases told apart by its wait timer alone: above zero it
 * rests, at zero or below it walks to its stored position. Rest picks that position as the timer
 * runs out, and Walk draws a new wait on arrival. Targets come from a rectangle around the living
 * tiles, which is measured again when a collector reports new ones.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets idle minions stroll over the living part of the camp, from one moment of rest to the next.</summary>
public sealed class WanderingSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private const float Margin = 2;
    private const int MostDraws = 60;

    private static readonly Matcher<GameEntity> livingTileMatcher =
        GameMatcher.AllOf(GameMatcher.Tile).NoneOf(GameMatcher.DeadTile, GameMatcher.LockedTile);

    private readonly Group<GameEntity> wandering = contexts.game.GetGroup(GameMatcher.Wandering);
    private readonly Group<GameEntity> livingTiles = contexts.game.GetGroup(livingTileMatcher);

    /// <summary>Land without fog alone is no reason to go there; something must have been healed.</summary>
    private readonly Collector<GameEntity> newLivingTiles =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.Tile).NoneOf(GameMatcher.DeadTile).Added());

    private Vector2 min;
    private Vector2 max;

    public static float DrawWait()
    {
        var general = GeneralVariablesConfig.Instance;
        return RandomSource.Shared.Float(general.minionWanderingWaitTimeMin, general.minionWanderingWaitTimeMax);
    }

    public void Execute()
    {
        // Done before the early return, so the area is up to date even if nobody was strolling
        // when the land changed.
        if (newLivingTiles.Count > 0)
        {
            MeasureArea();
            newLivingTiles.Clear();
        }

        if (wandering.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var minion in wandering)
        {
            if (minion.wandering.waitTimer <= 0)
            {
                Walk(minion, deltaTime);
            }
            else if (!minion.hasDragging)
            {
                Rest(minion, deltaTime);
            }
        }
    }

    public void TearDown() => newLivingTiles.Stop();

    private void Rest(GameEntity minion, float deltaTime)
    {
        var wander = minion.wandering;
        wander.waitTimer -= deltaTime;
        if (wander.waitTimer <= 0)
        {
            wander.position = ChooseTarget(minion.position.value.Flat());
        }
    }

    private static void Walk(GameEntity minion, float deltaTime)
    {
        var wander = minion.wandering;
        // A dragged minion drops its walk and rests anew, so it does not head for the old target
        // from wherever it is put down.
        if (minion.hasDragging)
        {
            wander.waitTimer = DrawWait();
            return;
        }

        var position = minion.position.value.Flat();
        var way = wander.position - position;
        var step = GeneralVariablesConfig.Instance.minionWanderingMovementSpeed * deltaTime;
        // Arrival is tested on squares: .03 to go with a step of .05 gives .0009 against .0025, so
        // the minion lands exactly on the target. This also catches a way of zero, which cannot be
        // normalized.
        if (way.LengthSquared() <= step * step)
        {
            minion.ReplacePosition(new Vector3(wander.position, 0));
            wander.waitTimer = DrawWait();
        }
        else
        {
            minion.ReplacePosition(new Vector3(position + (Vector2.Normalize(way) * step), 0));
        }
    }

    private void MeasureArea()
    {
        (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        // Both corners start at opposite extremes, so the first tile sets them. Tiles from 3 to 9
        // on an axis give 1 to 11 with the margin; without living tiles the area collapses to
        // zero.
        foreach (var tile in livingTiles)
        {
            min = Vector2.Min(min, tile.position.value.Flat());
            max = Vector2.Max(max, tile.position.value.Flat());
        }

        (min, max) = livingTiles.Count > 0 ? (min - new Vector2(Margin), max + new Vector2(Margin)) : default;
    }

    /// <summary>
    /// Any point of the area, but a free cell when chance finds one soon, else one of living ground: nobody rests in the fog
    /// or inside a tree without need, and nobody walks on air.
    /// </summary>
    private Vector2 ChooseTarget(Vector2 start)
    {
        var random = RandomSource.Shared;
        Vector2? living = null;
        for (var i = 0; ; i++)
        {
            var point = new Vector2(random.Float(min.X, max.X), random.Float(min.Y, max.Y));
            // Draws 0 to 59 are checked; the next one ends the search and is itself used unchecked
            // if no open cell was found. Without a grid the first draw is taken.
            if (CampBoard.Grid is not { } grid || i == MostDraws)
            {
                return living ?? point;
            }

            var cell = grid.Presenter.GetGridPosition(point);
            // Walk goes in a straight line, so the way must be over land too. IsStraight does not
            // sample the end point, which is why its cell is checked here.
            if (!grid.IsOpen(cell) || !LandWays.IsStraight(grid, start, point))
            {
                continue;
            }

            if (!grid.Get(CampBoard.Objects, cell, out _))
            {
                return point;
            }

            living ??= point;
        }
    }
}
