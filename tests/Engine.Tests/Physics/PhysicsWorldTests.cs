/*
 * Tests overlaps and casts of the physics world against geometry that is simple enough to trust by
 * reading. Distance measures from a point to one collider, and March uses it to push a circle
 * forward step by step, so the two together predict what CircleOverlap and CircleCast should
 * answer. The other tests fix single rules: which colliders count, in what order they come, where
 * a cast begins and ends, and that queries allocate nothing. The list of found colliders is shared
 * and filled anew by each overlap.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Tests.Physics;

public class PhysicsWorldTests
{
    private readonly Stage stage = new();
    private readonly List<Collider> found = [];

    [Fact]
    public void Answers_agree_with_plain_geometry_while_everything_moves()
    {
        var random = new RandomSource(3);
        Vector2 Point() => random.PointInCircle() * 8;
        var colliders = Enumerable.Range(0, 60).Select(i => AddRandom(random)).ToArray();
        for (var round = 0; round < 1500; round++)
        {
            var changed = colliders[random.Int(0, colliders.Length)];
            // Moves the parent and turns the node, so a collider has to follow changes higher up
            // in the tree as well as its own.
            changed.Node.Parent!.Position = new Vector3(Point(), 0);
            changed.Node.Rotation = random.Float(-400, 400);
            // Off in about one of four rounds.
            changed.Enabled = random.Int(0, 4) > 0;

            // In half of the rounds the radius is 0 and the circle cast becomes a ray.
            var (origin, radius, distance) = (Point(), random.Int(0, 2) * random.Float(0, 1.5f), random.Float(0, 12));
            var live = colliders.Where(collider => collider.Enabled).ToArray();

            stage.Physics.CircleOverlap(origin, radius + 0.01f, CollisionLayers.All, found);
            // Leaves out colliders whose edge lies within a thousandth of the rim, where rounding
            // may decide either way.
            var near = live.Where(collider => Math.Abs(Distance(collider, origin) - radius - 0.01f) > 1e-3f);
            Assert.Equal(near.Where(collider => Distance(collider, origin) < radius + 0.01f).ToHashSet(), found.Intersect(near).ToHashSet());
            // The nearest must come first. Distances are compared instead of colliders, because
            // those at the same distance, such as all that contain the point, may come in any
            // order here.
            Assert.Equal(
                found.OrderBy(collider => MathF.Round(Distance(collider, origin), 3)).Select(c => MathF.Round(Distance(c, origin), 2)),
                found.Select(c => MathF.Round(Distance(c, origin), 2)));

            // One in five goes straight up or down, with an x of exactly 0. Length varies too, so
            // the cast must not take it for a distance.
            var direction = random.Int(0, 5) == 0 ? new Vector2(0, random.Int(0, 2) - 0.5f) : Point();
            var hits = stage.Physics.CircleCast(origin, radius, direction, distance, CollisionLayers.All, out var hit);
            var (expected, isGrazing) = March(live, origin, Vector2.Normalize(direction), radius, distance);
            // A near touch or one at the very end may go either way and is not judged.
            if (!isGrazing)
            {
                Assert.Equal(expected != null, hits);
                // A miss leaves the distance at 0.
                Assert.Equal(expected ?? 0, hit.Distance, 0.01f);
                // The point of a hit is the centre of the circle at that moment, not the place
                // where it touches.
                Assert.True(Vector2.Distance(origin + (Vector2.Normalize(direction) * hit.Distance), hit.Point) < 1e-3f || !hits);
            }
        }
    }

    [Fact]
    public void Takes_only_colliders_that_are_there()
    {
        var collider = Add(new BoxCollider(), 0, 0);
        collider.Node.Layer = "Obstacle";
        var mask = CollisionLayers.Mask("Player", "Obstacle");
        // The ray starts three to the left and ends in the middle of the box, so both kinds of
        // query must find it at x.
        bool IsHit(float x = 0) => stage.Physics.CircleOverlap(new Vector2(x, 0), 0.1f, mask) == collider
            && stage.Physics.Raycast(new Vector2(x - 3, 0), Vector2.UnitX, 3, mask, out var hit) && hit.Collider == collider;

        Assert.True(IsHit());
        collider.Node.Position = new Vector3(200, 0, 0);
        // It must be gone from the old place as well as found at the new one.
        Assert.False(IsHit());
        Assert.True(IsHit(200));
        collider.Node.Layer = "Enemy";
        Assert.False(IsHit(200));
        // Back on a layer in the mask, so that from here on only the switch can be the cause of a
        // miss.
        collider.Node.Layer = "Player";
        collider.Enabled = false;
        Assert.False(IsHit(200));
        collider.Enabled = true;
        collider.Node.Parent!.Active = false;
        Assert.False(IsHit(200));
        collider.Node.Parent!.Active = true;
        Assert.True(IsHit(200));
        collider.Node.Destroy();
        Assert.False(IsHit(200));
        // An unknown name, here with one letter too many, throws instead of giving a mask that
        // matches nothing.
        Assert.Throws<ArgumentException>(() => CollisionLayers.Mask("Obstacles"));
    }

    [Fact]
    public void A_click_takes_what_is_in_front()
    {
        var behind = Add(new BoxCollider { Size = new Vector2(2, 2) }, 0, 0.5f);
        // Its own height is 1.1 - 0.5 = 0.6, above the 0.5 of the one behind. What puts it in
        // front is the height of its view root, -0.5.
        var front = Add(new BoxCollider { Size = new Vector2(2, 2) }, 0, 1.1f); // jumps, but its root is in front
        front.Node.Parent!.Add<ViewRoot>();
        front.Node.Parent.Position = new Vector3(0, -0.5f, 0);
        var flying = Add(new CircleCollider(), 0, 0.4f);
        flying.Node.Position += new Vector3(0, 0, -1);
        var beside = Add(new CircleCollider { Radius = 0.1f }, -0.5f, 0);

        stage.Physics.CircleOverlap(Vector2.Zero, 1, CollisionLayers.All, found);
        // Three contain the point and are sorted as they are drawn, front first: the lower z, then
        // the lower root. The last is 0.4 away and comes after them, whatever its height.
        Assert.Equal([flying, front, behind, beside], found);
    }

    [Fact]
    public void Casts_start_and_end_where_they_say()
    {
        var wall = Add(new BoxCollider(), 2, 0);
        var physics = stage.Physics;
        const int all = CollisionLayers.All;

        Assert.True(physics.Linecast(Vector2.Zero, new Vector2(4, 0), all, out var hit));
        // The box is one unit wide, so its left side is at 1.5.
        Assert.Equal(new Hit(wall, new Vector2(1.5f, 0), 1.5f), hit);
        Assert.False(physics.Linecast(Vector2.Zero, new Vector2(1.4f, 0), all, out _));
        Assert.False(physics.Linecast(new Vector2(0, 0.5f), new Vector2(4, 0.5f), all, out _)); // along its edge

        // The circle reaches to 1.6 and is in the wall from the start. That is a hit at distance
        // 0, even with no length and a direction that leads away.
        Assert.True(physics.CircleCast(new Vector2(1.3f, 0), 0.3f, -Vector2.UnitX, 0, all, out hit));
        Assert.Equal(new Hit(wall, new Vector2(1.3f, 0), 0), hit);
        // Without a direction there is no cast, so nothing is found although the circle lies
        // within the wall.
        Assert.False(physics.CircleCast(new Vector2(2, 0), 0.3f, Vector2.Zero, 1, all, out _));
        // An endless ray must come to an end when nothing is in its way.
        Assert.False(physics.Raycast(Vector2.Zero, Vector2.UnitY, float.PositiveInfinity, all, out _));
        Assert.True(physics.Raycast(Vector2.Zero, Vector2.UnitX, float.PositiveInfinity, all, out _));
    }

    [Fact]
    public void Queries_allocate_nothing()
    {
        var random = new RandomSource(3);
        var colliders = Enumerable.Range(0, 200).Select(i => AddRandom(random)).ToArray();
        long Run()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 500; i++)
            {
                // A change before each pair of queries, so that the cost of keeping up with moved
                // colliders is measured too.
                colliders[i % 200].Node.Rotation += 1;
                stage.Physics.CircleOverlap(Vector2.Zero, 5, CollisionLayers.All, found);
                stage.Physics.Raycast(Vector2.Zero, new Vector2(i, 30), 10, CollisionLayers.All, out _);
            }

            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // The first run may allocate, for instance while the list grows to its size; only the
        // second one counts.
        Run();
        Assert.Equal(0, Run());
    }

    private sealed class ViewRoot : SceneComponent, IViewRoot;

    private T Add<T>(T collider, float x, float y) where T : Collider
    {
        // The collider sits one node below the root, so that tests can move or switch off either
        // of them.
        var parent = stage.Add("parent");
        var node = new SceneNode("node") { Parent = parent, Position = new Vector3(x, y, 0) };
        return node.Add(collider);
    }

    private Collider AddRandom(RandomSource random)
    {
        Collider collider = random.Int(0, 2) == 0
            ? new CircleCollider { Radius = random.Float(0.1f, 1) }
            : new BoxCollider { Size = new Vector2(random.Float(0.1f, 3), random.Float(0.1f, 3)) };
        collider.Offset = random.PointInCircle();
        Add(collider, random.Float(-2, 2), random.Float(-2, 2));
        // Half of them are mirrored. Both axes have the same size, so a circle remains a circle.
        collider.Node.Scale = new Vector2(random.Int(0, 2) == 0 ? 1 : -1, 1) * random.Float(0.5f, 1.5f);
        return collider;
    }

    /// <summary>Steps forward by the free space around the circle, so that it can skip nothing.</summary>
    private static (float? Distance, bool IsGrazing) March(Collider[] colliders, Vector2 origin, Vector2 direction, float radius, float length)
    {
        // The smallest gap on the way, to tell a clear miss from a close one. There must be at
        // least one collider, as Min throws without any.
        var closest = float.MaxValue;
        for (var distance = 0f; distance < length;)
        {
            var free = colliders.Min(collider => Distance(collider, origin + (direction * distance))) - radius;
            // The steps shrink towards an edge without quite reaching it, so a gap this small
            // counts as a touch.
            if (free < 1e-4f)
            {
                // A touch within the last hundredth of the way is uncertain, as is a miss by less
                // than that further down.
                return (distance, distance > length - 0.01f);
            }

            closest = MathF.Min(closest, free);
            distance += free;
        }

        return (null, closest < 0.01f);
    }

    /// <summary>
    /// From the point to the edge of the collider in the world, and 0 inside it.
    /// </summary>
    private static float Distance(Collider collider, Vector2 point)
    {
        var matrix = collider.Node.WorldMatrix;
        if (collider is CircleCollider circle)
        {
            // The determinant is the factor for areas, so its root is the one for lengths.
            // Mirroring makes it negative, hence the Abs.
            var scale = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
            return MathF.Max(Vector2.Distance(point, Vector2.Transform(circle.Offset, matrix)) - (circle.Radius * scale), 0);
        }

        var half = ((BoxCollider)collider).Size / 2;
        // In turn around the box, so that two neighbours in the array form a side.
        Vector2[] corners = [-half, half with { Y = -half.Y }, half, half with { X = -half.X }];
        var (inside, nearest) = (true, float.MaxValue);
        for (var i = 0; i < 4; i++)
        {
            var from = Vector2.Transform(collider.Offset + corners[i], matrix);
            var side = Vector2.Transform(collider.Offset + corners[(i + 1) % 4], matrix) - from;
            // The cross product is above zero when the point lies left of the side. Left is inside
            // as long as the box is not mirrored; the determinant turns the sign for those that
            // are.
            inside &= ((side.X * (point - from).Y) - (side.Y * (point - from).X)) * matrix.GetDeterminant() > 0;
            // Held between the two ends of the side, so that past a corner the distance is taken
            // to the corner and not to the line drawn on.
            var along = Math.Clamp(Vector2.Dot(point - from, side) / side.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(point, from + (side * along)));
        }

        return inside ? 0 : nearest;
    }
}
