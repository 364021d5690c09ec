/*
 * Answers a HighlightIdleHarvesterCmd by moving the camera to the minion of the highest level that
 * is awake and has no HarvestTarget. FindBest makes the choice, and Execute sets the camera target
 * once, however many commands came in.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Shows the player the best minion that has no harvest to do.</summary>
public sealed class HighlightIdleHarvesterSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.HighlightIdleHarvesterCmd)
{
    private readonly GameContext gameContext = contexts.game;

    private readonly Group<GameEntity> idle = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Harvester).NoneOf(GameMatcher.Sleeping, GameMatcher.HarvestTarget, GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        if (FindBest() is { } minion && gameContext.cameraEntity is { hasPosition: true } camera)
        {
            var position = minion.position.value.Flat();
            // A camera that is already there needs no movement.
            if (Vector2.Distance(position, camera.position.value.Flat()) > float.Epsilon)
            {
                camera.ReplaceCameraTarget(position, 1, .5f, Easing.Functions.QuadraticEaseOut);
            }
        }

        // Commands are used up even when no minion or camera was found, so none is left behind.
        foreach (var command in entities)
        {
            command.Destroy();
        }
    }

    private GameEntity? FindBest()
    {
        GameEntity? best = null;
        var bestLevel = 0;
        foreach (var minion in idle)
        {
            var level = Minions.LevelOf(minion);
            // The null test lets the first minion in whatever its level. Among equals the first
            // stays: levels 2, 4, 4 give the second minion.
            if (best == null || level > bestLevel)
            {
                (best, bestLevel) = (minion, level);
            }
        }

        return best;
    }
}
