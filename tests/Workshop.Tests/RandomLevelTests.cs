/*
 * Builds eight levels from fixed seeds, one after the other in the same game, and lets the drone
 * wander through each for fifteen seconds. After every frame Play looks whether a guard stands in
 * an obstacle or makes no headway on his way. Between levels the test leaves and checks that no
 * guard remains, since leftovers would spoil the next one.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Game.Tests.Camp;
using Quorvel.Game.Tests.Level;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class RandomLevelTests
{
    private const int Levels = 8;
    private const int Seconds = 15;

    /// <summary>Seconds that a guard on his way may need for a quarter of a cell.</summary>
    private const float Patience = 3;

    /// <summary>Moth roams so that guards are called, chase and search, too.</summary>
    [Fact]
    public void InNoRaidIsAGuardStuckOrInAWall()
    {
        using var game = new CampGame();
        game.Contexts.player.playerDataEntity!.metrics.data.completedLevelCount = 1;
        var builder = new LevelBuilder(game.Contexts);
        for (var seed = 0; seed < Levels; seed++)
        {
            // Seeded before the level is chosen, so that the seed in a failure message is enough
            // to get the same level again.
            RandomSource.Shared.Seed(seed);
            var level = GameServices.Level.GetLevel(RandomUtils.RandomFromArray([0, 3, 5]), seed);
            level.objective = LevelWorld.NoGoal;
            builder.Build(level, GameServices.Level.GetLevelMap(level));
            game.Context.ReplaceGameState(GameState.Level);
            Play(game, $"{level.levelId}, seed {seed}");
            game.Context.ReplaceGameState(GameState.None);
            builder.Leave();
            // The guards are given two frames to disappear before they are counted.
            game.Frames(2);
            Assert.Empty(game.Context.GetGroup(GameMatcher.Enemy));
        }

        // Compared as text, so that a failure shows the errors themselves.
        Assert.Equal("", string.Join('\n', game.Errors));
    }

    private static void Play(CampGame game, string level)
    {
        var (grid, drone) = (game.Context.levelGridEntity!.grid.grid, game.Context.playerEntity!);
        var guards = game.Context.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy).NoneOf(GameMatcher.Destroyed));
        // For a guard, the place where his clock started and the seconds since.
        var resting = new Dictionary<GameEntity, (Vector3 Place, float Seconds)>();
        // So much health that the guards cannot end the raid early.
        drone.ReplaceHealth(1e6f, 1e6f);
        for (var frame = 0; frame < Seconds * 60; frame++)
        {
            // Chooses a new way only when the last one is done, and not while the drone is being
            // pushed.
            if (!drone.hasFollowPath && !drone.hasPush && game.Context.levelSessionEntity!.isLevelActive)
            {
                drone.ReplaceFollowPath(MoveHelper.GetRandomPosition(RandomSource.Shared.Int(0, 360), drone.position.value.Flat()), null, false);
            }

            game.Frame();
            foreach (var guard in guards)
            {
                var place = guard.position.value;
                if (!grid.IsEmpty(LevelBoard.Obstacles, grid.CellAt(place), Vector2Int.One))
                {
                    Assert.Fail($"{level}: {guard.id.value} is in a wall at {place}.");
                }

                var (since, seconds) = resting.GetValueOrDefault(guard, (place, 0));
                // Measured from where the clock started, not from the last frame. A slow guard at
                // 0.1 a second gets a quarter away after 2.5 seconds and starts afresh, while one
                // who trembles on the spot does not.
                var isOnHisWay = guard.hasSteeringFollowPath && Vector3.Distance(since, place) < .25f;
                // A guard without a path may stand as long as he likes; his clock is set back in
                // each frame.
                resting[guard] = isOnHisWay ? (since, seconds + (1 / 60f)) : (place, 0);
                if (seconds > Patience)
                {
                    Assert.Fail($"{level}: {guard.id.value} is stuck at {place}.");
                }
            }
        }
    }
}
