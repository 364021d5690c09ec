/*
 * Checks the path search itself: the corners it returns, what it gives when there is no way, that
 * rounded ways keep out of walls, and that no cheaper way exists. Ways come from
 * GameServices.PathService, which searches the grid of the LevelWorld built last, so a world must
 * exist before Find is called. Drawn maps cover the known cases; random maps with fixed seeds
 * cover the rest, and LeastCost gives the cost to compare with.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

public sealed class PathTests
{
    /// <summary>
    /// Unrounded ways list only start, bends and goal. In the second map the walls are (2, 0) and
    /// (2, 1), so the way climbs to the top row at 1,2 and leaves it at 3,2, because a slant from
    /// 1,1 to 2,2 would brush the wall. A goal that cannot be reached gives an empty list, and a
    /// goal in the start's own cell gives that cell twice.
    /// </summary>
    [Theory]
    [InlineData("@....\n.....\n.....", 4, 0, "0,2 4,0", "an open room is crossed in a straight line")]
    [InlineData(".....\n..#..\n@.#..", 4, 0, "0,0 1,2 3,2 4,0", "nobody squeezes past a corner")]
    [InlineData("@.#..\n..#..\n..#..", 4, 0, "", "no way through a wall")]
    [InlineData("@.#..\n..#..\n..#..", 2, 1, "", "nobody stands in a wall")]
    [InlineData("@....", 0, 0, "0,0 0,0", "already there")]
    public void AWayLeadsAroundObstacles(string map, int x, int y, string corners, string what)
    {
        using var world = new LevelWorld(map);
        var path = Find(world.Drone.position.value.Flat(), world.At(x, y), smooth: false)!;
        Assert.True(
            corners == string.Join(' ', path.Select(point => Cell(world, point))),
            $"{what}: {string.Join(' ', path.Select(point => Cell(world, point)))}");
    }

    [Fact]
    public void OffTheBoardThereIsNoWay()
    {
        using var world = new LevelWorld("@...");
        // The board has a single row, so y = 7 is outside; the answer there is null and not the
        // empty list of a blocked way.
        Assert.Null(Find(world.At(0, 0), world.At(0, 7), smooth: false));
    }

    [Fact]
    public void ARoundedWayLeadsThroughNoWall()
    {
        using var world = new LevelWorld("......\n..##..\n..##..\n@.##..");
        // The offsets stay below .5, so each start is still in the free cell (1, 2), but some lie
        // close to the wall at x = 1.5.
        foreach (var offset in (Vector2[])[Vector2.Zero, new(.4f, .4f), new(.45f, -.3f), new(-.4f, .49f)])
        {
            var path = Find(world.At(1, 2) + offset, world.At(5, 0), smooth: true)!;
            // The bends alone would be only a few points; more than 6 shows that the way was
            // really rounded.
            Assert.True(path.Count > 6);
            Assert.All(path, point => Assert.False(world.Grid.Get(LevelBoard.Obstacles, world.Grid.CellAt(new Vector3(point, 0)), out _)));
        }
    }

    /// <summary>Whoever comes to stand in a wall never gets out again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoWayLeadsThroughAWallWhereverItBegins(bool shunsLight)
    {
        // A fixed seed, so that a failure comes back in the next run.
        var random = new RandomSource(7);
        for (var round = 0; round < 20; round++)
        {
            // About one cell in four is a wall.
            var cells = Enumerable.Range(0, 8).Select(_ => new string([.. Enumerable.Range(0, 8).Select(_ => random.Int(0, 4) == 0 ? '#' : '.')])).ToArray();
            // The last row is y = 0, so the drone gets the cell (0, 0), whatever was drawn there.
            cells[^1] = "@" + cells[^1][1..];
            using var world = new LevelWorld(string.Join('\n', cells), isStarted: false);
            for (var i = 0; i < 100; i++)
            {
                // Penalties of 0 or 50 are strewn one at a time and stay, so later searches on the
                // same map meet more of them.
                world.Context.pathGrid.grid[random.Int(0, 8), random.Int(0, 8)].movementPenalty = random.Int(0, 2) * 50;
                var start = world.At(random.Int(0, 8), random.Int(0, 8)) + new Vector2(random.Float(-.49f, .49f), random.Float(-.49f, .49f));
                var path = GameServices.PathService.FindPath(new Vector3(start, 0), new Vector3(world.At(random.Int(0, 8), random.Int(0, 8)), 0), true, shunsLight)!;
                // Start and goal may lie in walls; the way is then empty, and an empty list
                // passes.
                Assert.All(path, point => Assert.True(
                    world.Grid.IsEmpty(LevelBoard.Obstacles, world.Grid.CellAt(new Vector3(point, 0)), Vector2Int.One), $"From {start} into {point}"));
            }
        }
    }

    /// <summary>Costs are those of a plain search that looks at every cell until nothing gets better.</summary>
    [Fact]
    public void NoWayIsShorterThanTheOneFound()
    {
        using var world = new LevelWorld(string.Join('\n', Enumerable.Repeat(new string('.', 12), 12)).Remove(0, 1).Insert(0, "@"));
        var (grid, random) = (world.Context.pathGrid.grid, new RandomSource(5));
        for (var round = 0; round < 200; round++)
        {
            foreach (var node in grid)
            {
                // Seven cells in ten can be walked. The walls exist only in the nodes, which saves
                // building a new level for each of the 200 rounds.
                node.walkable = random.Int(0, 10) > 2;
                node.movementPenalty = random.Int(0, 5) == 0 ? 50 : 0;
            }

            var (start, end) = (grid[random.Int(0, 12), random.Int(0, 12)], grid[random.Int(0, 12), random.Int(0, 12)]);
            var hasPenalty = random.Int(0, 2) == 1;
            var path = GameServices.PathService.FindPath(start.worldPosition, end.worldPosition, false, hasPenalty)!;
            var cost = LeastCost(grid, start, end, hasPenalty);
            // A null cost and an empty way must go together: both mean that there is none.
            Assert.Equal(cost is null, path.Count == 0);
            if (cost is not null)
            {
                // Costs are compared and not the ways, as several ways may cost the same. The
                // search leaves its cost in the end node, so it has to be read before the next
                // search.
                Assert.Equal(cost, end.gCost);
            }
        }
    }

    private static List<Vector2>? Find(Vector2 from, Vector2 to, bool smooth) =>
        GameServices.PathService.FindPath(new Vector3(from, 0), new Vector3(to, 0), smooth, penalty: false);

    private static string Cell(LevelWorld world, Vector2 point)
    {
        var cell = world.Grid.Presenter.GetGridPosition(point);
        return $"{cell.X},{cell.Y}";
    }

    private static int? LeastCost(Node[,] grid, Node start, Node end, bool hasPenalty)
    {
        if (!start.walkable || !end.walkable)
        {
            return null;
        }

        // Holds only cells reached so far, each with the least cost known.
        var costs = new Dictionary<Node, int> { [start] = 0 };
        // Ends after a round without any improvement. Since no step costs less than 10, costs
        // cannot sink for ever.
        for (var hasChanged = true; hasChanged;)
        {
            hasChanged = false;
            // Walks over a copy, because adding to a dictionary while it is being enumerated
            // throws.
            foreach (var (node, cost) in costs.ToArray())
            {
                foreach (var next in grid)
                {
                    var (x, y) = (Math.Abs(next.gridX - node.gridX), Math.Abs(next.gridY - node.gridY));
                    // Neighbours are one step away, also slantwise; 0 would be the cell itself.
                    // From (1, 1) to (2, 2) both (1, 2) and (2, 1) must be free. For a straight
                    // step these two are just the cells it joins.
                    if (Math.Max(x, y) != 1 || !next.walkable || !grid[node.gridX, next.gridY].walkable || !grid[next.gridX, node.gridY].walkable)
                    {
                        continue;
                    }

                    // 14 stands for 10 times the root of 2. The penalty is that of the cell
                    // entered, so a slanted step into a cell of 50 costs 64, and the start's own
                    // penalty never counts.
                    var total = cost + (x + y == 2 ? 14 : 10) + (hasPenalty ? next.movementPenalty : 0);
                    if (!costs.TryGetValue(next, out var known) || total < known)
                    {
                        (costs[next], hasChanged) = (total, true);
                    }
                }
            }
        }

        return costs.TryGetValue(end, out var least) ? least : null;
    }
}
