/*
 * Checks the penalties that guards lay on the cells of the path grid, and that a chasing drone
 * therefore goes round their light where it can. The first tests change a guard's angle or remove
 * him, run one frame and read movementPenalty from the nodes; the last one flies whole chases.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class PathCostTests
{
    /// <summary>
    /// The guard is at (3, 4) and the wall at (3, 2), two cells below him.
    /// </summary>
    private const string Yard = """
        .......
        ...^...
        .......
        ...#...
        .......
        @......
        """;

    /// <summary>
    /// At 270 the cell 3,1 behind the wall is dear too, while the wall's own cell 3,2 is not
    /// listed.
    /// </summary>
    [Theory]
    [InlineData(90, "2,5 3,4 3,5 4,5")]
    [InlineData(180, "0,3 0,4 0,5 1,2 1,3 1,4 1,5 2,3 2,4 2,5 3,4")]
    [InlineData(350, "3,4 4,3 4,4 5,2 5,3 5,4 5,5 6,3 6,4 6,5")]
    [InlineData(270, "1,2 2,1 2,2 2,3 3,1 3,3 3,4 4,1 4,2 4,3 5,2")]
    public void WhatAGuardLooksAtIsDear(float angle, string cells)
    {
        using var world = new LevelWorld(Yard, isStarted: false);
        world.Standing[0].rotation.angle = angle;
        // The world began with him at 90, so this frame must also take the old cells back.
        world.Frame();
        Assert.Equal(cells, Dear(world));
    }

    [Fact]
    public void GuardsAddUpAndTakeTheirShareWithThem()
    {
        using var world = new LevelWorld("..^..\n.....\n..^..\n@....", isStarted: false);
        var nodes = world.Context.pathGrid.grid;
        var (upper, lower) = (world.Standing[1], world.Standing[0]);
        // Each guard adds 200. Both look up, so the upper one's cell counts twice, while the cell
        // between them is only before the lower one.
        Assert.Equal((400, 200), (nodes[2, 3].movementPenalty, nodes[2, 2].movementPenalty));

        lower.rotation.angle = 94.9f;
        world.Frame();
        // A turn of 4.9 degrees is too small to lay the costs anew.
        Assert.Equal(90, lower.enemy.rotation);

        lower.isDestroyed = true;
        world.Frame();
        Assert.Equal((200, 0), (nodes[2, 3].movementPenalty, nodes[2, 2].movementPenalty));

        upper.isDestroyed = true;
        world.Frame();
        Assert.Empty(Dear(world));
    }

    [Theory]
    [InlineData("...........\n.#########.\n.#########.\n.#########.\n.#########.\n@...<......", false, "his back is far, but there is a way to it")]
    [InlineData("......#....\n.#########.\n.#########.\n.#########.\n.#########.\n@...<......", true, "the only way leads through his light")]
    [InlineData("...@...\n.......\n.......\n.......\n...^...\n.......\n.......", false, "there is room on both sides of his light")]
    public void ATappedGuardIsFlownToRoundHisLight(string map, bool isSeen, string what)
    {
        using var world = new LevelWorld(map, isTutorial: true);
        var (guard, hasSeen) = (world.Standing[0], false);
        world.Chase(guard);
        world.Until(() =>
        {
            // Remembered over all frames, since he may leave the attack again.
            hasSeen |= guard.isEnemyAttackState;
            return !guard.isEnabled;
        });
        Assert.True(isSeen == hasSeen, what);
    }

    /// <summary>
    /// Cast walks the array with y running fastest, so the cells come sorted by x, then y, as the
    /// expected texts are.
    /// </summary>
    private static string Dear(LevelWorld world) => string.Join(' ',
        from node in world.Context.pathGrid.grid.Cast<Node>() where node.movementPenalty > 0 select $"{node.gridX},{node.gridY}");
}
