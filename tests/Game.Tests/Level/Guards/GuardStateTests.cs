using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level.Guards;

public sealed class GuardStateTests
{
    private const string Yard = """
        .........
        .>.....<.
        ...##....
        ...##....
        ......v..
        .#.......
        @#.......
        """;

    [Fact]
    public void OnTheirRoundsGuardsWalkAndRestAndNeverStandInAWall()
    {
        using var world = new LevelWorld(Yard);
        world.Drone.isDestroyed = true;
        world.Frame();
        var guards = world.Standing;
        var (visited, rests) = (new HashSet<(GameEntity, Vector2Int)>(), new HashSet<GameEntity>());
        for (var second = 0; second < 90; second++)
        {
            world.Frames(60);
            foreach (var guard in guards)
            {
                var cell = world.Grid.CellAt(guard.position.value);
                Assert.True(world.Grid.IsEmpty(LevelBoard.Obstacles, cell, Vector2Int.One), $"{guard} stands in a wall at {cell}.");
                visited.Add((guard, cell));
                if (guard.hasEnemyIdleState)
                {
                    rests.Add(guard);
                }
            }
        }

        Assert.Equal(guards.Count, rests.Count);
        Assert.All(guards, guard => Assert.True(visited.Count(place => place.Item1 == guard) > 8, $"{guard} hardly moves."));
        Assert.Equal("", string.Join("\n", world.Errors));
    }

    /// <summary>At the edge of the board there is no ground ahead, so that chance may send him into the middle of a block.</summary>
    [Fact]
    public void AGuardAtTheEdgeFindsAPlaceToGoTo()
    {
        using var world = new LevelWorld("@........\n.#######.\n.#######.\n.#######.\n.#######.\n.#######.\n.#######.\n.#######.\n.........");
        for (var i = 0; i < 100; i++)
        {
            var goal = world.Grid.Presenter.GetGridPosition(MoveHelper.GetRandomPosition(180, world.At(0, 4)));
            Assert.True(world.Grid.IsEmpty(LevelBoard.Obstacles, goal, Vector2Int.One), $"{goal} lies in a block.");
        }
    }

    [Fact]
    public void AGuardShootsWhatHeSeesChasesWhatHeLosesSearchesAndCalmsDown()
    {
        using var world = new LevelWorld("""
            .......
            .......
            ...^...
            .#####.
            .......
            .@.....
            """);
        var guard = world.Standing[0];
        world.Put(world.Drone, world.At(3, 5));
        world.Until(() => guard.isEnemyAttackState, .1f);
        world.Until(() => world.Drone.health.value < world.Drone.health.max, 2);

        world.Put(world.Drone, world.At(1, 1));
        world.Until(() => guard.isEnemyChaseState, .1f);
        Assert.Equal(Constants.Level.ENEMY_CHASE_SPEED, guard.movementSpeed.multiplier);

        // Out of the world, so that he cannot find it.
        world.Put(world.Drone, new(50, 50));
        world.Until(() => guard.hasEnemySearchState, 10);
        world.Until(() => guard.isEnemyPatrolState, 7);
        Assert.Equal(Constants.Level.ENEMY_NORMAL_SPEED, guard.movementSpeed.multiplier);
        world.Frame();
        Assert.False(guard.hasSeekTarget, "The pointer to him would warn of him for good.");
        Assert.Equal("", string.Join("\n", world.Errors));
    }

    /// <summary>Nor on the way home: the shot would still fly through the camp.</summary>
    [Fact]
    public void NobodyShootsOnceTheLevelIsDecided()
    {
        using var world = new LevelWorld(
            """
            .......
            ...^...
            .......
            ...@...
            """,
            "goal_keys");
        foreach (var key in world.Context.GetGroup(GameMatcher.Key))
        {
            key.isCollect = true;
        }

        // He would fire at once.
        var (session, guard) = (world.Context.levelSessionEntity!, world.Standing[0]);
        guard.shooter.timer = guard.shooter.rate;
        world.Until(() => session.hasLevelCompleted, 1);
        world.Put(world.Drone, world.At(3, 3));
        world.Until(() => guard.isEnemyAttackState, 1);
        for (var frame = 0; frame < 120; frame++)
        {
            if (frame == 60)
            {
                session.RemoveLevelCompleted();
            }

            world.Frame();
            Assert.Empty(world.Context.GetGroup(GameMatcher.Projectile));
        }

        Assert.Equal(GameState.Camp, world.Context.gameState.currentState);
    }

    [Theory]
    [InlineData("^", 6, "near")]
    [InlineData("^", 0, "")]
    [InlineData("R", 0, "near far")]
    public void WhoSeesTheDroneCallsThoseWhoHear(string spotter, float alertRadius, string called)
    {
        using var world = new LevelWorld($"""
            #########
            #...#..v#
            #.{spotter}.#...#
            #...#...#
            #####...#
            #..@#...#
            #...#...#
            #...#...#
            #..v#...#
            #########
            """);
        world.Drone.ReplaceAlertRadius(alertRadius);
        var byHeight = world.Standing.OrderByDescending(guard => guard.position.value.Y).ToList();
        var (far, near) = (byHeight[^1], byHeight[0]);
        world.Put(world.Drone, world.At(2, 8));
        world.Frame();

        var hears = new List<string>();
        if (near.isEnemySeekState)
        {
            hears.Add("near");
        }

        if (far.isEnemySeekState)
        {
            hears.Add("far");
        }

        Assert.Equal(called, string.Join(' ', hears));
    }

    [Fact]
    public void WhoIsCalledStartsAndThenRunsToThePlace()
    {
        using var world = new LevelWorld("""
            .......#@
            .......##
            .......#.
            v......#.
            """);
        var guard = world.Standing[0];
        var place = world.At(6, 3);
        guard.SendEnemyFSMEvent(EnemyStateEvents.Seek);
        guard.ReplaceSeekTarget(new(place, 0));
        world.Frame();
        Assert.True(guard.hasWarning);
        Assert.False(guard.hasSteeringFollowPath);

        world.Until(() => guard.hasSteeringFollowPath, .5f);
        world.Until(() => guard.hasEnemySearchState, 4);
        Assert.Equal(new Vector2Int(6, 3), world.Grid.CellAt(guard.position.value));
    }

    [Fact]
    public void NobodyIsSeenBeforeTheLevelBegins()
    {
        using var world = new LevelWorld("...\n.@.\n.^.", isStarted: false);
        world.Put(world.Drone, world.At(1, 2));
        world.Frames(30);
        Assert.False(world.Standing[0].hasSeekTarget);
        world.Until(() => world.Standing[0].isEnemyAttackState, 3);
    }
}
