using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level.Guards;

/// <summary>Who sees whom. A guard sees 3 cells ahead and 40 degrees to each side, with a small margin.</summary>
public sealed class GuardSightTests : IDisposable
{
    private readonly GameWorld world = new();
    private readonly GameEntity guard;
    private readonly GameEntity drone;
    private readonly SceneNode shownDrone;

    public GuardSightTests()
    {
        guard = GameServices.Entity.CreateEnemy("healer_enemy", Vector3.Zero, null, 0, false);
        Show(guard, "Enemy", .3f);
        drone = world.Contexts.game.SetPlayer("");
        drone.AddPosition(Vector3.Zero);
        shownDrone = Show(drone, "Player", .25f);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(90, 90, 1, true, "straight ahead")]
    [InlineData(90, 90, 3.24f, true, "at the end of the range")]
    [InlineData(90, 90, 3.26f, false, "beyond the range")]
    [InlineData(90, 132, 2, true, "at the left edge")]
    [InlineData(90, 48, 2, true, "at the right edge")]
    [InlineData(90, 133, 2, false, "beyond the left edge")]
    [InlineData(90, 47, 2, false, "beyond the right edge")]
    [InlineData(90, 270, .7f, false, "right behind him")]
    [InlineData(10, 50, 2, true, "above the line to the right")]
    [InlineData(10, 355, 2, true, "across the line to the right")]
    [InlineData(350, 5, 2, true, "across the line to the right, from below")]
    [InlineData(350, 320, 2, true, "below the line to the right")]
    public void WhatLiesInHisConeIsSeen(float facing, float bearing, float distance, bool isSeen, string place)
    {
        guard.ReplaceRotation(facing);
        PutDrone(At(bearing, distance));
        var body = Fallen(At(bearing, distance));

        Assert.True(GuardSight.SeesDrone(guard, drone) == isSeen, $"drone {place}");
        Assert.True(GuardSight.SeesBody(guard, body) == isSeen, $"body {place}");
        Assert.True(GuardSight.Awareness(guard, drone) == 1 == isSeen, $"awareness {place}");
    }

    [Theory]
    [InlineData("Obstacle", 0, 1.5f, false, "a crate between them")]
    [InlineData("Obstacle", .45f, 1.5f, false, "the edge of a crate")]
    [InlineData("Obstacle", .55f, 1.5f, true, "past the corner of a crate")]
    [InlineData("Obstacle", 0, 3.2f, true, "a crate behind them")]
    [InlineData("Enemy", 0, 1.5f, true, "another guard")]
    [InlineData("Shield", 0, 1.5f, true, "a shield")]
    public void OnlyWallsHide(string layer, float x, float y, bool isSeen, string what)
    {
        guard.ReplaceRotation(90);
        PutDrone(new Vector2(0, 2.4f));
        var body = Fallen(new Vector2(0, 2.4f));
        Node(layer, new Vector2(x, y)).Add(new BoxCollider());

        Assert.True(GuardSight.SeesDrone(guard, drone) == isSeen, $"drone, {what}");
        Assert.True(GuardSight.SeesBody(guard, body) == isSeen, $"body, {what}");
    }

    [Fact]
    public void HisAwarenessGrowsAsTheDroneComesNearHisCone()
    {
        guard.ReplaceRotation(90);
        var steps = new List<float>();
        for (var distance = 4.5f; distance > 3; distance -= .25f)
        {
            PutDrone(At(90, distance));
            steps.Add(GuardSight.Awareness(guard, drone));
        }

        Assert.Equal(0, steps[0]);
        Assert.Equal(1, steps[^1]);
        Assert.Equal(steps.Order(), steps);
        Assert.Contains(steps, step => step is > 0 and < 1);

        PutDrone(At(90, 3.5f));
        Node("Obstacle", new Vector2(0, 1.5f)).Add(new BoxCollider());
        Assert.Equal(0, GuardSight.Awareness(guard, drone));
    }

    private static Vector2 At(float bearing, float distance)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(bearing));
        return new Vector2(cos, sin) * distance;
    }

    private static SceneNode Node(string layer, Vector2 place)
    {
        var node = Stage.Current.Add(layer);
        node.Layer = layer;
        node.WorldPosition = new Vector3(place, 0);
        return node;
    }

    private static SceneNode Show(GameEntity entity, string layer, float radius)
    {
        var node = Node(layer, entity.position.value.Flat());
        node.Add(new CircleCollider { Radius = radius });
        node.Add(new EntityLink { Entity = entity });
        return node;
    }

    private static GameEntity Fallen(Vector2 place)
    {
        var body = GameServices.Entity.CreateDeadEnemy("standard_enemy", place, 0, null);
        Show(body, "DeadEnemy", .3f);
        return body;
    }

    private void PutDrone(Vector2 place)
    {
        drone.ReplacePosition(new Vector3(place, 0));
        shownDrone.WorldPosition = drone.position.value;
    }
}
