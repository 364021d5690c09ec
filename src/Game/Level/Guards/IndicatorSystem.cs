/*
 * Reads the camera's corners first, since all later steps of a run measure against them. It then
 * gives an indicator to each guard who is out of view but within the radar, and takes it from
 * those who no longer qualify. A last pass moves and turns the indicators that remain, including
 * those just made.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Marks at the edge of the screen where guards are who cannot be seen but are within the drone's radar.</summary>
public sealed class IndicatorSystem(Contexts contexts) : IExecuteSystem
{
    private static readonly Vector2 margin = new(.5f);

    private readonly Group<GameEntity> guards = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy).NoneOf(GameMatcher.Destroyed));
    private readonly Group<GameEntity> indicated = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Indicated).NoneOf(GameMatcher.Destroyed));

    private Vector2 cameraMin;
    private Vector2 cameraMax;

    public void Execute()
    {
        if (guards.Count == 0)
        {
            return;
        }

        UpdateViewPort();
        foreach (var guard in guards)
        {
            var position = guard.position.value;
            var isWanted = !IsInCameraView(position) && IsInIndicatorRange(position);
            if (isWanted && !guard.hasIndicated)
            {
                guard.AddIndicated(GameServices.Entity.CreateIndicator(ClampIndicator(position), guard));
            }
            else if (!isWanted && guard.hasIndicated)
            {
                // The indicator is reached through the guard's component, so it has to be marked
                // before that component is removed.
                guard.indicated.indicator.isDestroyed = true;
                guard.RemoveIndicated();
            }
        }

        foreach (var guard in indicated)
        {
            PointTo(guard);
        }
    }

    private void PointTo(GameEntity guard)
    {
        var place = ClampIndicator(guard.position.value);
        // Points from the indicator to the guard: one straight to the right gives 0 degrees, one
        // straight up in world Y gives 90.
        var way = guard.position.value.Flat() - place;
        var indicator = guard.indicated.indicator;
        indicator.ReplacePosition(new Vector3(place, 0));
        indicator.ReplaceRotation(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }

    private void UpdateViewPort()
    {
        var camera = contexts.game.cameraEntity!.camera.comp;
        cameraMin = camera.ViewportToWorld(Vector2.Zero);
        cameraMax = camera.ViewportToWorld(Vector2.One);
    }

    /// <summary>
    /// Clamping leaves a point unchanged only if it lies within the corners, edges included.
    /// </summary>
    private bool IsInCameraView(Vector3 point) => point.Flat().Clamp(cameraMin, cameraMax) == point.Flat();

    /// <summary>
    /// Without a drone no guard is in range, so existing indicators are removed.
    /// </summary>
    private bool IsInIndicatorRange(Vector3 point) =>
        contexts.game.playerEntity is { } drone && Vector3.Distance(point, drone.position.value) <= drone.radar.value;

    /// <summary>Within the view, and below what lies over it there.</summary>
    private Vector2 ClampIndicator(Vector3 point)
    {
        var view = cameraMax - cameraMin;
        var place = point.Flat().Clamp(cameraMin + margin, cameraMax - margin);
        // The indicator's two sides as fractions of the view: in a view 10 wide that starts at 0,
        // a place at X 9.5 spans .9 to 1.
        var (left, right) = ((place - margin - cameraMin) / view, (place + margin - cameraMin) / view);
        // FreeHeight is used as a fraction of the view's height. With a view 10 high from 0 and .8
        // free, the limit is 8 - .5 = 7.5: a place at Y 9.5 drops to 7.5, one at 3 stays.
        return place with { Y = MathF.Min(place.Y, cameraMin.Y + (LevelPanel.FreeHeight(left.X, right.X) * view.Y) - margin.Y) };
    }
}
