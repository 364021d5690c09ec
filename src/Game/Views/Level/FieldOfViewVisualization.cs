/*
 * Builds the outline of a guard's field of view afresh in LateStep, as long as he is enabled and
 * his fan may reach the screen. CollectAngles gathers the directions that matter, the edges of the
 * fan and the corners of obstacles in range, and sorts them; CastRays sends rays along them and
 * turns their ends into points in the node's local space. The lists and toLocal are shared between
 * these steps, so their order must stay: angles before rays, and the matrix after Pulsate has set
 * the node's scale but before the first ray.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Draws what a guard can see: a fan that ends where walls begin.</summary>
public sealed class FieldOfViewVisualization(FanRenderer mesh) : SceneComponent, ILateStepped
{
    /// <summary>Rays so close on both sides of a corner that the outline follows the wall.</summary>
    private const float AngleOffset = .0001f;
    private const float PulseGrowth = 6f;
    private const float PulseWidening = 1f / 7f;

    private static readonly int obstacleMask = CollisionLayers.Mask("Obstacle");

    private readonly List<Vector2> points = [];
    private readonly List<float> angles = [];
    private readonly List<Collider> obstacles = [];
    private GameEntity? entity;
    private Matrix3x2 toLocal;
    private bool isPulsating;
    private float pulsateTimer;

    /// <summary>There is a ray at least every half turn divided by this.</summary>
    public float Resolution { get; init; } = 10f;

    public void Initialize(GameEntity guard) => entity = guard;

    public void ChangeColor(FanLook look) => mesh.Look = look;

    public void SetPulsating(bool value) => (isPulsating, pulsateTimer) = (value, 0f);

    public void LateStep()
    {
        if (entity is not { isEnabled: true, hasFieldOfView: true, hasRotation: true })
        {
            return;
        }

        var widening = isPulsating ? Pulsate() : 1f;
        var sight = entity.fieldOfView;
        // Brings the angle into the range that Atan2 gives, so that AddCorner can compare the two:
        // 270 degrees becomes -90.
        var heading = float.DegreesToRadians((entity.rotation.angle + 180f) % 360f) - MathF.PI;
        var half = widening * float.DegreesToRadians(sight.angle) * .5f;
        var origin = Node.WorldPosition.Flat();
        if (!IsOnScreen(origin, sight.radius))
        {
            return;
        }

        CollectAngles(origin, sight.radius, heading - half, heading + half);
        Matrix3x2.Invert(Node.WorldMatrix, out toLocal);
        CastRays(origin, sight.radius);
        // The outline is in local units, so the range has to be as well: at a scale of 2, a radius
        // of 6 becomes 3.
        mesh.Range = sight.radius / Node.Scale.X;
        mesh.SetOutline(CollectionsMarshal.AsSpan(points));
    }

    protected override void OnReset() => (entity, isPulsating, pulsateTimer) = (null, false, 0f);

    private float Pulsate()
    {
        var time = pulsateTimer + Stage.Clock.DeltaTime;
        // Starts over from 0 once the time is up, so scale and width grow and then jump back.
        pulsateTimer = time < Constants.Level.FOV_PULSATE_TIME ? time : 0f;
        Node.Scale = new Vector2(1f + (PulseGrowth * pulsateTimer));
        return 1f + (PulseWidening * Easing.Interpolate(pulsateTimer / Constants.Level.FOV_PULSATE_TIME, Easing.Functions.QuadraticEaseInOut));
    }

    /// <summary>The rays of a fan take longer than all else that a guard does.</summary>
    private bool IsOnScreen(Vector2 place, float radius)
    {
        if (Stage.Camera is not { } camera)
        {
            return true;
        }

        // How far the place lies outside the view on each axis, negative within it. With a half
        // extent of 5, a guard 7 away is 2 outside, and a radius of 3 still reaches in.
        var away = Vector2.Abs(place - camera.Position) - camera.HalfExtent;
        return MathF.Max(away.X, away.Y) < radius;
    }

    private void CollectAngles(Vector2 origin, float radius, float lower, float upper)
    {
        angles.Clear();
        AddAround(lower);
        AddAround(upper);
        Stage.Physics.CircleOverlap(origin, radius, obstacleMask, obstacles);
        foreach (var obstacle in obstacles)
        {
            var (min, max) = (obstacle.Min - origin, obstacle.Max - origin);
            AddCorner(min.X, min.Y, lower, upper);
            AddCorner(min.X, max.Y, lower, upper);
            AddCorner(max.X, min.Y, lower, upper);
            AddCorner(max.X, max.Y, lower, upper);
        }

        // CastRays joins neighbours into an outline and looks for equal angles only side by side,
        // so both depend on this order.
        angles.Sort();
    }

    private void AddCorner(float x, float y, float lower, float upper)
    {
        if (MathF.Atan2(y, x) is var angle && angle > lower && angle < upper)
        {
            AddAround(angle);
        }
    }

    private void AddAround(float angle)
    {
        angles.Add(angle - AngleOffset);
        angles.Add(angle);
        angles.Add(angle + AngleOffset);
    }

    private void CastRays(Vector2 origin, float radius)
    {
        points.Clear();
        points.Add(Vector2.Zero);
        var step = MathF.PI / Resolution;
        for (var i = 0; i < angles.Count; i++)
        {
            // Neighbouring blocks share their corners.
            if (i > 0 && angles[i] == angles[i - 1])
            {
                continue;
            }

            Cast(origin, angles[i], radius);
            // Fills a wide gap: at a resolution of 10 a step is 18 degrees, so from a ray at 0 to
            // the next angle at 50 it adds 18 and 36.
            for (var n = 1; i + 1 < angles.Count && angles[i] + (n * step) < angles[i + 1]; n++)
            {
                Cast(origin, angles[i] + (n * step), radius);
            }
        }
    }

    private void Cast(Vector2 origin, float angle, float radius)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var direction = new Vector2(cos, sin);
        var reach = Stage.Physics.Raycast(origin, direction, radius, obstacleMask, out var hit) ? hit.Distance : radius;
        // TransformNormal leaves out the translation, since the ray is already measured from the
        // guard.
        points.Add(Vector2.TransformNormal(direction * reach, toLocal));
    }
}
