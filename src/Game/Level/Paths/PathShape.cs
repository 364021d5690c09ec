using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Makes a way from cell to cell one that a body would take: straight where nothing is in between, round at the corners.</summary>
internal sealed class PathShape
{
    private const float BodyRadius = .3f;
    private const float CornerStart = .5f;
    private const float CornerPull = .1f;
    private const int CornerSteps = 4;
    private const float SamePointSqr = 1e-10f;

    private readonly int obstacles = CollisionLayers.Mask("Obstacle");
    private readonly List<Vector2> steps = [];
    private readonly List<Vector2> corners = [];

    /// <param name="start">Where in the first cell the walker is.</param>
    /// <param name="chain">The cells to walk through.</param>
    /// <param name="smooth">Rounds the corners.</param>
    /// <param name="lit">Cells around which the chain leads, and through which no shortcut may lead either.</param>
    public List<Vector2> Draw(Vector2 start, List<Node> chain, bool smooth, LitCells? lit)
    {
        steps.Clear();
        steps.Add(start);
        foreach (var node in chain)
        {
            steps.Add(node.worldPosition.Flat());
        }

        FindCorners(chain, lit);
        return smooth ? Smooth() : [.. corners];
    }

    /// <summary>Keeps the points from which the next one but one cannot be reached straight.</summary>
    private void FindCorners(List<Node> chain, LitCells? lit)
    {
        corners.Clear();
        corners.Add(steps[0]);
        var (anchor, light) = (steps[0], 0f);
        for (var i = 0; i < steps.Count - 1; i++)
        {
            var way = steps[i + 1] - anchor;
            light += LitCells.Find(chain[i]);
            if (!Stage.Current.Physics.CircleCast(anchor, BodyRadius, way, way.Length(), obstacles, out _)
                && (lit is not { } cells || cells.Find(anchor, way) <= light))
            {
                continue;
            }

            anchor = steps[i];
            light = LitCells.Find(chain[i]) + (i > 0 ? LitCells.Find(chain[i - 1]) : 0);
            if (i > 0)
            {
                corners.Add(anchor);
            }
        }

        corners.Add(steps[^1]);
    }

    private List<Vector2> Smooth()
    {
        List<Vector2> path = [corners[0]];
        for (var i = 1; i < corners.Count - 1; i++)
        {
            var corner = corners[i];
            var (back, ahead) = ((corners[i - 1] - corner).Direction(), (corners[i + 1] - corner).Direction());
            for (var step = 0; step <= CornerSteps; step++)
            {
                var point = Curve(
                    corner + (back * CornerStart), corner + (back * CornerPull), corner + (ahead * CornerPull), corner + (ahead * CornerStart),
                    (float)step / CornerSteps);
                if (!Holds(path, point))
                {
                    path.Add(point);
                }
            }
        }

        path.Add(corners[^1]);
        return path;
    }

    private static Vector2 Curve(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t)
    {
        var s = 1 - t;
        return (s * s * s * a) + (3 * s * s * t * b) + (3 * s * t * t * c) + (t * t * t * d);
    }

    private static bool Holds(List<Vector2> path, Vector2 point)
    {
        foreach (var known in path)
        {
            if (Vector2.DistanceSquared(known, point) < SamePointSqr)
            {
                return true;
            }
        }

        return false;
    }
}
