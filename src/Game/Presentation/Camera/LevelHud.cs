using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>How much of a level's view lies under the interface at its top.</summary>
internal static class LevelHud
{
    /// <summary>In units of the interface.</summary>
    private const float HeightOnScreen = 272f;

    /// <summary>In the world. On a wide screen the interface stands in the corners and covers nothing.</summary>
    public static float Height =>
        Stage.Current is { Camera: { } camera, Display: { Aspect: < 1f } display } ? HeightOnScreen * display.Scale / camera.PixelsPerUnit : 0f;

    /// <summary>Where the camera must look for the place to be in the middle of what is free.</summary>
    public static Vector3 Centre(Vector3 place) => place + new Vector3(0f, Height / 2f, 0f);
}
