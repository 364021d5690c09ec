/*
 * Plays short fights on small levels drawn as text, in which "@" is the drone, "#" a wall, "S" a
 * guard with a shield and the arrows other guards. A test puts drone and guards at exact places,
 * gives an order or sets a path by hand, and lets LevelWorld run a number of frames or wait for a
 * condition. The tests cover damage and shots first, then touching guards, and last the shield
 * that throws the drone back.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level.Combat;

public sealed class CombatTests
{
    /// <summary>
    /// The shield takes what it can and the health the rest: a shield of .5 against a hit of 1
    /// leaves 4.5 of 5. In the last case both hits are added before the frame runs, so they must
    /// add up: 3 in all, 1 for the shield and 2 for the health.
    /// </summary>
    [Theory]
    [InlineData(5, 0, new[] { 1f }, 4, 0, "plain")]
    [InlineData(5, 2, new[] { 1f }, 5, 1, "the shield takes it")]
    [InlineData(5, 1, new[] { 1f }, 5, 0, "the shield just takes it")]
    [InlineData(5, .5f, new[] { 1f }, 4.5f, 0, "the shield takes half")]
    [InlineData(5, 1, new[] { 1f, 2f }, 3, 0, "two hits in one frame")]
    public void HitsWearDownTheShieldAndThenTheHealth(float health, float shield, float[] hits, float healthLeft, float shieldLeft, string what)
    {
        using var world = new LevelWorld("@..");
        world.Drone.ReplaceHealth(health, health);
        world.Drone.ReplaceDroneShield(shield);
        foreach (var hit in hits)
        {
            world.Drone.AddDamage(Vector2.UnitX, world.Drone, hit);
        }

        world.Frame();
        Assert.True((healthLeft, shieldLeft) == (world.Drone.health.value, world.Drone.droneShield.value), what);
        // The damage is used up within the frame, or it would count again in the next.
        Assert.False(world.Drone.hasDamage);
    }

    /// <summary>
    /// The two ends of the range make the outcome certain: at 0 no shot is dodged, at 1 every one
    /// is.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void ShotsReachTheDroneUnlessItDodges(float dodge, bool isUnhurt)
    {
        using var world = new LevelWorld("...\n...\n.^.\n###\n.@.");
        world.Drone.ReplaceDodge(dodge);
        world.Put(world.Drone, world.At(1, 4));
        world.Frames(60 * 2);
        Assert.Equal(isUnhurt, world.Drone.health.value == world.Drone.health.max);
    }

    /// <summary>
    /// Both shots start at the same point and so arrive together. Each takes 1 from the shield,
    /// which has to hold at least 2 at the start.
    /// </summary>
    [Fact]
    public void EveryShotCountsAlsoWhenSeveralComeAtOnce()
    {
        using var world = new LevelWorld("@....");
        world.Drone.ReplaceDodge(0);
        var (shield, place) = (world.Drone.droneShield.value, world.Drone.position.value.Flat());
        for (var i = 0; i < 2; i++)
        {
            GameServices.Entity.CreateProjectile("Bullet", place + new Vector2(.5f, 0), -Vector2.UnitX, 1, 20);
        }

        world.Frames(3);
        Assert.Equal(shield - 2, world.Drone.droneShield.value);
    }

    /// <summary>
    /// Twenty seconds under fire bring the health down to exactly 1 and no further.
    /// </summary>
    [Fact]
    public void WhileLearningNobodyIsLost()
    {
        using var world = new LevelWorld("...\n...\n.^.\n###\n.@.", isTutorial: true);
        world.Put(world.Drone, world.At(1, 4));
        world.Frames(60 * 20);
        Assert.Equal(1, world.Drone.health.value);
    }

    [Fact]
    public void ATouchOnTheWaySwitchesAGuardOffInThatFrame()
    {
        using var world = new LevelWorld("...\n.^.\n...\n.@.");
        var guard = world.Standing[0];
        world.Frames(30);
        Assert.True(guard.isEnabled, "A drone at rest harms nobody.");

        world.Chase(guard);
        world.Until(() => !guard.isEnabled, 3);
        // No frame runs between the guard's end and these checks, so the dead enemy and the count
        // must be there in the very frame of the touch.
        Assert.Single(world.Context.GetGroup(GameMatcher.DeadEnemy));
        Assert.Equal(1, world.Context.levelSession.data.enemyKilled);
        Assert.Equal("", string.Join("\n", world.Errors));
    }

    [Fact]
    public void ADroneAtRestInTheMiddleOfACellReachesTheGuardWhoStandsThere()
    {
        using var world = new LevelWorld("@..v", isTutorial: true);
        var guard = world.Standing[0];
        // The guard stands .2 off the middle of the drone's own cell. The drone is already in the
        // cell it is sent to and must still reach him.
        world.Put(guard, world.At(0, 0) + new Vector2(.2f, 0));
        world.Chase(guard);
        world.Until(() => !guard.isEnabled, 1);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(35, true)]
    [InlineData(-35, true)]
    [InlineData(70, false)]
    [InlineData(-70, false)]
    [InlineData(180, false)]
    public void AShieldThrowsTheDroneBackFromTheFrontOnly(float bearing, bool isBlocked)
    {
        using var world = new LevelWorld(".....\n.....\n..S..\n.....\n.....\n@....");
        var guard = world.Standing[0];
        // The bearing is measured from where the guard looks: 0 is straight ahead of him and 180
        // is his back. The cases put the edge of the shield somewhere between 35 and 70 degrees to
        // either side.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(guard.rotation.angle + bearing));
        var place = guard.position.value.Flat() + (.65f * new Vector2(cos, sin));
        world.Put(world.Drone, place);
        // The path is set by hand, straight at the guard from .65 away, so that the first frame
        // already decides between a block and a hit.
        world.Drone.ReplaceFollowPath(place, [place, guard.position.value.Flat()], false);
        world.Drone.ReplacePathInfo(1, 0, [0, 10], 1);
        world.Frame();

        Assert.Equal(isBlocked, guard.isEnabled);
        Assert.Equal(isBlocked, world.Drone.hasPush);
        world.Until(() => !world.Drone.hasPush, 2);
        // Being thrown back costs the drone its path. After a hit it keeps the path, and there is
        // no push to wait for.
        Assert.Equal(isBlocked, !world.Drone.hasFollowPath);
        if (isBlocked)
        {
            // It started .65 away, so the push has moved it back by about .35.
            Assert.InRange(Vector3.Distance(world.Drone.position.value, guard.position.value), .9f, 1.1f);
        }
    }

    /// <summary>
    /// The wall leaves hardly any room to throw it back, and each order to leave would be lost. An order to fly on through the
    /// guard is.
    /// </summary>
    [Theory]
    [InlineData(-.39f, -.39f, -.34f, .04f, 6, 0, true)]
    [InlineData(-.37f, -.27f, .54f, .23f, 0, 0, true)]
    [InlineData(-.41f, -.18f, .25f, .41f, 0, 0, true)]
    [InlineData(-.24f, -.34f, .55f, -.05f, 0, 0, true)]
    [InlineData(-.4f, -.34f, .35f, .19f, 6, 6, false)]
    public void AtACornerAShieldStopsOnlyWhoWantsPastIt(float x, float y, float shieldX, float shieldY, int toX, int toY, bool getsAway)
    {
        using var world = new LevelWorld(".......\n.......\n..S@...\n..##...\n..#....\n.......\n.......");
        // Plenty of health, so that shots cannot end the test during its 240 frames.
        world.Drone.ReplaceHealth(1000, 1000);
        var (place, shield) = (world.At(4, 4) + new Vector2(x, y), new Vector2(shieldX, shieldY));
        world.Put(world.Drone, place);
        world.Put(world.Standing[0], place + shield);
        // Turns the guard to face the drone: the angle is that of the way from him back to it,
        // hence the two minus signs.
        world.Standing[0].ReplaceRotation(float.RadiansToDegrees(MathF.Atan2(-shieldY, -shieldX)));
        world.Frame();
        for (var taps = 0; taps < 6; taps++)
        {
            world.Fly(toX, toY);
            world.Frames(40);
        }

        // More than one cell from the start counts as away. Only the last case, whose target lies
        // beyond the guard, must stay within that.
        Assert.Equal(getsAway, Vector2.Distance(place, world.Drone.position.value.Flat()) > 1);
    }

    /// <summary>The place that was tapped lies behind the wall in its back, but the way there leads past him.</summary>
    [Fact]
    public void AShieldStopsWhoMustPassItToGetAway()
    {
        using var world = new LevelWorld(".......\n.#####.\n.#@S...\n.#####.\n.......");
        var guard = world.Standing[0];
        world.Put(guard, world.At(2, 2) + new Vector2(.55f, 0));
        guard.ReplaceRotation(180);
        world.Frame();
        world.Fly(0, 2);
        // He is still enabled after the order, so the drone has not got through his shield.
        world.Frames(40);
        Assert.True(guard.isEnabled);
    }

    /// <summary>The wall leaves no room to throw it back, and each new order would be lost.</summary>
    [Fact]
    public void BesideAWallAShieldDoesNotHoldTheDroneFast()
    {
        using var world = new LevelWorld("#######\n<....@S\n#######");
        var (clerk, doorman) = (world.Standing[0], world.Standing[1]);
        world.Drone.ReplaceHealth(1000, 1000);
        world.Put(world.Drone, world.At(5, 1) + new Vector2(0, .2f));
        world.Put(doorman, world.At(5, 1) + new Vector2(.5f, 0));
        doorman.ReplaceRotation(180);
        world.Frame();
        // The order is given again after every 30 frames, since a push may have cancelled the one
        // before. It stops early once the clerk is out.
        for (var taps = 0; taps < 6 && clerk.isEnabled; taps++)
        {
            world.Chase(clerk);
            world.Frames(30);
        }

        // Past the middle of the next cell, the drone has left the doorman behind.
        Assert.True(world.Drone.position.value.X < world.At(4, 1).X);
    }

    [Fact]
    public void AGuardWhoRunsIntoTheDroneWithHisShieldCannotHoldIt()
    {
        using var world = new LevelWorld(".....\n.....\n..S..\n.....\n.....\n@....");
        var guard = world.Standing[0];
        var place = guard.position.value.Flat() + new Vector2(0, .45f);
        world.Put(world.Drone, place);
        // The path leads straight away from the guard, so the drone is not trying to get past him.
        world.Drone.ReplaceFollowPath(place, [place, place + new Vector2(0, 2)], false);
        world.Drone.ReplacePathInfo(1, 0, [0, 2], 1);
        world.Frame();
        world.Until(() => !world.Drone.hasPush, 2);
        // Without a push the wait ends at once and the drone has hardly moved. More than .25 on
        // top of the .45 at the start shows that it was carried off.
        Assert.True(world.Drone.position.value.Y > place.Y + .25f, "It is pushed out of his way.");
    }
}
