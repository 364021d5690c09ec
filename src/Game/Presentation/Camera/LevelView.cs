using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What the player sees of a level: as much of its width as can be shown large enough, clear of the interface above.</summary>
internal static class LevelView
{
    /// <summary>In units of the interface.</summary>
    private const float HudHeightOnScreen = 272f;

    /// <summary>Farther away guards would be too small to tell one from another.</summary>
    private const float FarthestZoom = 1.3f;

    /// <summary>In the world. On a wide screen the interface stands in the corners and covers nothing.</summary>
    public static float HudHeight =>
        Stage.Current is { Camera: { } camera, Display: { Aspect: < 1f } display } ? HudHeightOnScreen * display.Scale / camera.PixelsPerUnit : 0f;

    /// <summary>Where the camera must look for the place to be in the middle of what is free.</summary>
    public static Vector3 Centre(Vector3 place) => place + new Vector3(0f, HudHeight / 2f, 0f);

    /// <summary>Shows the whole width and half a wall on each side, where that is possible.</summary>
    public static float FindZoom(GameEntity camera, float boardWidth)
    {
        var widthAtOne = 2f * camera.camera.comp.HalfExtent.X / camera.orthographic.zoom;
        return Math.Clamp((boardWidth + 1f) / widthAtOne, 1f, FarthestZoom);
    }
}
