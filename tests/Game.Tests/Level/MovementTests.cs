/*
 * Checks how the drone and the guards move: speed, turning, the choice of a direction on arrival,
 * and the ways flown towards a guard. The tests give an order through Fly, Chase or a component,
 * run frames at 60 to the second, and compare positions and flags with what speed times time
 * gives. Chases end when the guard's entity is no longer enabled, so Until watches isEnabled, and
 * some conditions also check or count something in each frame.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class MovementTests
{
    [Fact]
    public void TheDroneArrivesOnTimeAlsoWhenItsSpeedChangesOnTheWay()
    {
        using var world = new LevelWorld("@........\n.........");
        var drone = world.Drone;
        drone.ReplaceMovementSpeed(2, 1);
        world.Fly(8, 1);
        // Two seconds at speed 2 make four cells, from x = 0 to x = 4.
        world.Frames(120);
        Assert.InRange(drone.position.value.X, world.At(4, 1).X - .05f, world.At(4, 1).X + .05f);

        drone.ReplaceMovementSpeed(4, 1);
        var before = drone.position.value.X;
        world.Frame();
        // One frame at speed 4 is 4 / 60, about .067; a way still timed by the old speed would
        // give .033.
        Assert.InRange(drone.position.value.X - before, .06f, .07f);
        // Four cells at speed 4 take 60 frames, and one has been flown already, so the drone must
        // now be exactly at the goal and not beyond it.
        world.Frames(60);
        Assert.Equal(world.At(8, 1), drone.position.value.Flat());
        Assert.False(drone.hasFollowPath);
        Assert.False(drone.isDestinationReached);
        Assert.Empty(world.Errors);
    }

    /// <summary>
    /// Angles run against the clock from 0 at the right. At 30 with a wall on the right, the side
    /// ahead is shut and left gives 90; with a wall above as well, right gives 270. At 100 the side
    /// ahead is up: up, left and right are walls, so back gives 270. Open ground ahead leaves the
    /// angle as it is, 30 and not 0.
    /// </summary>
    [Theory]
    [InlineData("...\n.@.\n...", 30, 30, "open ground ahead")]
    [InlineData("...\n.@#\n...", 30, 90, "left first")]
    [InlineData(".#.\n.@#\n...", 30, 270, "then right")]
    [InlineData("###\n#@#\n#.#", 100, 270, "then back")]
    [InlineData("###\n.@#\n###", 10, 180, "only back is open")]
    public void WhoArrivesLooksAtOpenGround(string map, float angle, float open, string what)
    {
        using var world = new LevelWorld(map, isStarted: false);
        // No frame runs after this, so nothing but the function itself can answer to the angle.
        world.Drone.rotation.angle = angle;
        Assert.True(open == SetPlayerDirectionSystem.GetOpenDirection(world.Drone), what);
    }

    [Fact]
    public void TurnsTakeTheShorterWay()
    {
        using var world = new LevelWorld("...\n.@.\n...", isStarted: false);
        world.Drone.ReplaceRotation(350);
        world.Drone.ReplaceDirection(20, 60);
        // From 350 to 20 it is 30 degrees through 0. At 60 degrees a second 15 frames turn 15, to
        // 365, which is 5; the long way would have led down to 335.
        world.Frames(15);
        Assert.Equal(5, world.Drone.rotation.angle, .01f);
        world.Frames(20);
        Assert.Equal(20, world.Drone.rotation.angle, .2f);
        Assert.False(world.Drone.hasDirection);
    }

    /// <summary>A guard out of reach costs one search and one report until he moves.</summary>
    [Fact]
    public void WhoCannotReachAGuardWaitsForHimToMove()
    {
        // The wall at x = 2 splits the board, with the drone on the left and the guard on the
        // right.
        using var world = new LevelWorld("@.#.^\n..#..", isStarted: false);
        world.Chase(world.Standing[0]);
        world.Frames(30);
        Assert.Single(world.Errors);
        // The order outlives the failed search; without it nothing would make the drone set off
        // once the guard moves.
        Assert.True(world.Drone.hasGoToEntity);

        // Now he is on the drone's side of the wall, so a new search must find a way.
        world.Put(world.Standing[0], world.At(1, 0));
        world.Frames(2);
        Assert.True(world.Drone.hasFollowPath);
    }

    /// <summary>He stood clear of the corner, and steps aside in his cell while the drone is on its way.</summary>
    [Fact]
    public void TheWayToAGuardNeverLeadsThroughAWall()
    {
        using var world = new LevelWorld("####...\n####.^.\n####...\n.......\n.......\n.......\n.@.....", isStarted: false);
        world.Context.levelSessionEntity!.isStartLevel = false;
        world.Put(world.Drone, world.At(1, 0) + new Vector2(.4f, 0));
        var guard = world.Standing[0];
        world.Chase(guard);
        world.Frames(2);
        // Only .02 from the left edge of his cell and on the side of the walls, so a way that is
        // merely bent towards him could cut their corner.
        world.Put(guard, world.At(5, 5) + new Vector2(-.48f, .48f));
        world.Until(() =>
        {
            // Until asks before each frame, so the drone's cell is checked all along the way and
            // not just at its end.
            Assert.True(world.Grid.IsEmpty(LevelBoard.Obstacles, world.Grid.CellAt(world.Drone.position.value), Vector2Int.One));
            return !guard.isEnabled;
        });
    }

    /// <summary>Over open ground, too, where a straight line would lead through the middle of his light for nearly a second. Its edge may be touched.</summary>
    [Fact]
    public void TheDroneComesToAGuardAroundHisLight()
    {
        using var world = new LevelWorld(".........\n.........\n....v....\n.........\n.........\n.........\n.........\n.........\n....@....", isStarted: false);
        world.Context.levelSessionEntity!.isStartLevel = false;
        var (guard, framesInLight) = (world.Standing[0], 0);
        world.Chase(guard);
        world.Until(() =>
        {
            // isEnabled comes first, so that sight is not asked of a guard who is gone.
            framesInLight += guard.isEnabled && GuardSight.SeesDrone(guard, world.Drone) ? 1 : 0;
            return !guard.isEnabled;
        });
        // Twenty frames are a third of a second.
        Assert.InRange(framesInLight, 0, 20);
    }

    /// <summary>He turns with the drone, so a way round his light would only lead it in circles through his shots.</summary>
    [Theory]
    [InlineData(7, 4)]
    [InlineData(5, 1)]
    public void TheDroneFliesStraightAtAGuardWhoShoots(int x, int y)
    {
        using var world = new LevelWorld(".........\n.........\n.........\n.........\n....v....\n.........\n.........\n.........\n....@....");
        var guard = world.Standing[0];
        world.Put(world.Drone, world.At(x, y));
        guard.SendEnemyFSMEvent(EnemyStateEvents.Attack);
        // A few frames for him to be shooting before the drone is sent, since the way is to be
        // chosen with that known.
        world.Frames(5);
        world.Chase(guard);
        // He is about three cells away in both cases; the short limit leaves no time for circling.
        world.Until(() => !guard.isEnabled, seconds: 3);
    }

    [Theory]
    [InlineData(.8f)]
    [InlineData(3.6f)]
    [InlineData(5f)]
    public void AGuardKeepsToHisPathAroundCorners(float speed)
    {
        // The guard walks round a closed block in which the drone is shut up, from (0, 0) to (7,
        // 5): 12 cells, whichever side he takes.
        using var world = new LevelWorld("........\n.######.\n.#....#.\n.#.@..#.\n.######.\n^.......", isStarted: false);
        world.Context.levelSessionEntity!.isStartLevel = false;
        var guard = world.Standing[0];
        guard.ReplaceMovementSpeed(speed, 1);
        var path = GameServices.PathService.FindPath(guard.position.value, new Vector3(world.At(7, 5), 0), true, false)!;
        guard.AddSteeringFollowPath(0, path);
        var arrived = false;
        var frames = 0;
        for (; frames < 60 * 20 && !arrived; frames++)
        {
            world.Frame();
            arrived = !guard.hasSteeringFollowPath;
            // The same list object must stay in place; a new search would put another there.
            // Arrival is asked first, because the component is gone by then.
            Assert.True(arrived || guard.steeringFollowPath.path == path, "He lost his way.");
        }

        Assert.True(arrived);
        Assert.True(Vector2.Distance(guard.position.value.Flat(), world.At(7, 5)) < .25f);
        // Rounded corners may save half a cell, and detours and starting get some room: at speed
        // .8 between 14.4 and 17.5 seconds, at speed 5 between 2.3 and 3.8.
        Assert.InRange(frames / 60f, 11.5f / speed, (13 / speed) + 1.2f);
    }
}
