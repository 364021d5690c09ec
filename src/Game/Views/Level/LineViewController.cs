/*
 * Shows what is left of the drone's path as dots with an arrow. The view listens to the drone
 * besides its own entity: a path switches the dots on, each position of the drone refills the
 * points, and the end of the path or of the drone clears everything. The list of points belongs to
 * PathDots and is refilled in place.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows where the drone is going, with an arrow at the end.</summary>
public sealed class LineViewController(PathDots lineRenderer, SceneNode arrow)
    : BaseViewController, IFollowPathListener, IFollowPathRemovedListener, IAnyPlayerRemovedListener
{
    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        // The drone has to exist before this view registers.
        var drone = Contexts.sharedInstance.game.playerEntity!;
        drone.AddFollowPathListener(this);
        drone.AddFollowPathRemovedListener(this);
        drone.AddPositionListener(this);
        Clear();
    }

    public void OnFollowPath(GameEntity entity, Vector2 position, List<Vector2>? pathPoints, bool penalty) => lineRenderer.Enabled = true;

    public void OnFollowPathRemoved(GameEntity entity) => Clear();

    public void OnAnyPlayerRemoved(GameEntity entity) => Clear();

    public override void OnPosition(GameEntity entity, Vector3 value)
    {
        // Positions arrive from two entities. Those of the view's own go to the base, while the
        // drone's rebuild the line.
        if (!entity.hasPlayer)
        {
            base.OnPosition(entity, value);
            return;
        }

        if (entity is not { hasFollowPath: true, followPath.pathPoints: { } path, hasPathInfo: true })
        {
            return;
        }

        var points = lineRenderer.Points;
        points.Clear();
        points.Add(value.Flat());
        // Leaves out the points before the current target: with five points and target 3, the line
        // is drone, path[3], path[4].
        for (var i = entity.pathInfo.targetPoint; i < path.Count; i++)
        {
            points.Add(path[i]);
        }

        // All of the view moves along with the camera, as what lies far from its place is not drawn.
        if (Stage.Camera is { } camera)
        {
            Node.Position = new Vector3(camera.Position, Node.Position.Z);
        }

        PlaceArrow(points);
    }

    private void PlaceArrow(List<Vector2> points)
    {
        // A single point gives no direction to turn the arrow to.
        if (points.Count < 2)
        {
            return;
        }

        var (last, back) = (points[^1], points[^2] - points[^1]);
        arrow.WorldPosition = new Vector3(last, arrow.WorldDepth);
        // Unturned, the arrow points up. For a way to the right, back is (-1, 0), which gives 180
        // + 90 = 270 degrees, a quarter turn clockwise.
        arrow.Rotation = float.RadiansToDegrees(MathF.Atan2(back.Y, back.X)) + 90f;
        arrow.Active = true;
    }

    private void Clear()
    {
        lineRenderer.Points.Clear();
        lineRenderer.Enabled = false;
        arrow.Active = false;
    }
}
