using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class PathCostTests
{
    private const string Yard = """
        .......
        ...^...
        .......
        ...#...
        .......
        @......
        """;

    [Theory]
    [InlineData(90, "3,4 3,5")]
    [InlineData(180, "1,3 1,4 1,5 2,4 3,4")]
    [InlineData(350, "3,4 4,3 4,4 5,2 5,3 5,4 5,5")]
    [InlineData(270, "3,3 3,4")]
    public void WhatAGuardLooksAtIsDear(float angle, string cells)
    {
        using var world = new LevelWorld(Yard, isStarted: false);
        world.Standing[0].rotation.angle = angle;
        world.Frame();
        Assert.Equal(cells, Dear(world));
    }

    [Fact]
    public void GuardsAddUpAndTakeTheirShareWithThem()
    {
        using var world = new LevelWorld("..^..\n.....\n..^..\n@....", isStarted: false);
        var nodes = world.Context.pathGrid.grid;
        var (upper, lower) = (world.Standing[1], world.Standing[0]);
        Assert.Equal((100, 50), (nodes[2, 3].movementPenalty, nodes[2, 2].movementPenalty));

        lower.rotation.angle = 94.9f;
        world.Frame();
        Assert.Equal(90, lower.enemy.rotation);

        lower.isDestroyed = true;
        world.Frame();
        Assert.Equal((50, 0), (nodes[2, 3].movementPenalty, nodes[2, 2].movementPenalty));

        upper.isDestroyed = true;
        world.Frame();
        Assert.Empty(Dear(world));
    }

    private static string Dear(LevelWorld world) => string.Join(' ',
        from node in world.Context.pathGrid.grid.Cast<Node>() where node.movementPenalty > 0 select $"{node.gridX},{node.gridY}");
}
