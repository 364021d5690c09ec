using System.Diagnostics;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Keeps the pictures as sharp as a window needs them. When its size has stood still for a moment, all are drawn anew
/// in the background; until then the old pixels are stretched.
/// </summary>
public sealed class AtlasKeeper : IDisposable
{
    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(.3);

    /// <summary>Pixels for each unit of a board picture as the camera usually sees it, in a window of scale 1. Levels in wide windows need all of it and its stretch.</summary>
    private const float UsualDensity = 1.4f;

    /// <summary>With the camera as near as it comes. Such pictures take twice the memory, and few players go there.</summary>
    private const float NearestDensity = 1.825f;

    private PictureAtlas? atlas;
    private Task<PictureAtlas>? next;
    private float wanted;
    private float failed;
    private long lastChange;
    private bool isNear;

    /// <summary>New pixels are on their way.</summary>
    internal static bool IsWaiting { get; private set; }

    /// <summary>Changes with the pixels of the pictures.</summary>
    internal static int Version { get; private set; }

    /// <summary>All pictures have the pixels that the window needs.</summary>
    public bool IsReady => next is null && !IsOld;

    /// <summary>Call it before each picture, always on the same thread.</summary>
    /// <returns>Whether there are new pixels in place of old ones.</returns>
    public bool Update(Display display, Camera? camera)
    {
        isNear |= camera?.PixelsPerUnit / SpriteRenderer.UnitsPerWorldUnit > display.Scale * UsualDensity * Raster.Stretch;
        var density = display.Scale * (isNear ? NearestDensity : UsualDensity);
        if (density != wanted)
        {
            // The first ones are wanted at once.
            lastChange = wanted == 0f ? 0 : Stopwatch.GetTimestamp();
            wanted = density;
        }

        var isNew = next is { IsCompleted: true };
        if (isNew)
        {
            Take(next!);
            next = null;
        }

        if (next is null && IsOld && Stopwatch.GetElapsedTime(lastChange) > Rest)
        {
            next = Start(density);
        }

        IsWaiting = atlas is not null && IsOld;
        return isNew;
    }

    public void Dispose()
    {
        IsWaiting = false;
        atlas?.Free();
    }

    private bool IsOld => atlas?.Density != wanted && failed != wanted;

    private static Task<PictureAtlas> Start(float density) =>
        Task.Run(() => PictureAtlas.Build(Pictures.LoadAll().SelectMany(static sprite => sprite.Variants.Prepend(sprite)), density));

    private void Take(Task<PictureAtlas> built)
    {
        if (built.Exception is { } exception)
        {
            failed = wanted;
            EngineLog.Error("The pictures cannot be drawn ahead", exception);
        }
        else
        {
            var old = atlas;
            atlas = built.Result;
            atlas.Use();
            Version++;
            old?.Free();
            Pictures.ForgetPixels();
        }
    }
}
