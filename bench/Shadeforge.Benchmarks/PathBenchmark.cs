/*
 * Measures the search for a path between two opposite corners of a level map, with and without
 * smoothing. Start loads the game data, fetches the map and builds from it a grid of nodes, which
 * it attaches to the level entity, and a box collider for each cell that cannot be walked on. It
 * also keeps the positions of the two corner nodes, so that FindPath measures the search alone.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Benchmarks;

/// <summary>What does the way from corner to corner of the largest level cost?</summary>
[MemoryDiagnoser]
public class PathBenchmark
{
    private Vector3 start;
    private Vector3 end;

    [Params(false, true)]
    public bool Smooth { get; set; }

    [GlobalSetup]
    public void Start()
    {
        Stage.Current = new Stage();
        Contexts.sharedInstance = new Contexts();
        // Seeded before the level is fetched, so that the setups for both values of Smooth start
        // from the same random state.
        RandomSource.Shared.Seed(1);
        DataService.LoadGameDataAtOnce();
        var map = GameServices.Level.GetLevelMap(GameServices.Level.GetLevel(5, 2));
        var level = GameServices.Entity.CreateLevelGrid(map.size);
        var nodes = new Node[map.size.X, map.size.Y];
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                var place = level.grid.grid.PositionOf(new Vector2Int(x, y));
                // A cell is walkable exactly when the obstacle layer holds null there.
                nodes[x, y] = new Node(map.grid[LevelBoard.Obstacles][x, y] is null, place, x, y, 0);
                if (!nodes[x, y].walkable)
                {
                    var block = Stage.Current.Add("Block");
                    (block.Layer, block.Position) = ("Obstacle", place);
                    block.Add(new BoxCollider());
                }
            }
        }

        level.AddPathGrid(nodes);
        (start, end) = (nodes[0, 0].worldPosition, nodes[map.size.X - 1, map.size.Y - 1].worldPosition);
    }

    [Benchmark]
    public List<Vector2>? FindPath() => GameServices.PathService.FindPath(start, end, Smooth, penalty: false);
}
