namespace Quorvel.Shadeforge;

/// <summary>What the player sees of a level: as much of its width as can be shown large enough.</summary>
internal static class LevelView
{
    /// <summary>Farther away guards would be too small to tell one from another.</summary>
    private const float FarthestZoom = 1.3f;

    /// <summary>Shows the whole width and half a wall on each side, where that is possible.</summary>
    public static float FindZoom(GameEntity camera, float boardWidth)
    {
        var widthAtOne = 2f * camera.camera.comp.HalfExtent.X / camera.orthographic.zoom;
        return Math.Clamp((boardWidth + 1f) / widthAtOne, 1f, FarthestZoom);
    }
}
