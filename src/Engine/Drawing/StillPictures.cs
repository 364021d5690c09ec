using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws many pictures that rarely change, such as the ground, as a few large ready-made pieces. Only what was told to
/// <see cref="Refresh"/>, or comes into sight, is put together again. While the view grows or shrinks the pieces are stretched.
/// </summary>
public sealed class StillPictures(DrawLayer layer, int order = 0) : SceneComponent, IDrawable
{
    /// <summary>So many pieces may be painted at a scale that will not be wanted for long.</summary>
    private const int MostInPassing = 12;

    private readonly PictureHeap pictures = new();
    private readonly List<(int X, int Y)> missing = [];
    private readonly List<Box> changed = [];
    private Mosaic? mosaic;
    private MosaicJob? job;
    private float lastScale;

    public DrawLayer Layer => layer;

    public int Order => order;

    /// <summary>From now on the picture is drawn here, at its own order among the others.</summary>
    public void Add(SpriteRenderer picture)
    {
        picture.IsDrawnElsewhere = true;
        pictures.Add(picture);
        Refresh(picture.WorldBox);
    }

    public void Remove(SpriteRenderer picture)
    {
        if (pictures.Remove(picture))
        {
            picture.IsDrawnElsewhere = false;
            Refresh(picture.WorldBox);
        }
    }

    /// <summary>Something in that part of the world looks different now.</summary>
    public void Refresh(in Box area)
    {
        mosaic?.Forget(area);
        if (job is not null)
        {
            changed.Add(area);
        }
    }

    public bool IsIn(in Box view) => pictures.Count > 0;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        TakePainted();
        var (scale, clip) = (toPixels.M11, canvas.DeviceClipBounds);
        var (isStill, isGrowing) = (scale == lastScale, scale > lastScale);
        lastScale = scale;
        if (canvas.Context is not null)
        {
            DrawWithCard(canvas, clip, toPixels, isStill);
            return;
        }

        if (job is null && FindNextScale(scale, isStill, isGrowing) is { } next)
        {
            var coming = new Mosaic(next);
            PaintLater(coming, coming.FindSeen(clip, toPixels));
            if (job is null)
            {
                Use(coming);
            }
        }

        var places = mosaic?.CanShow(scale) == true ? mosaic.FindSeen(clip, toPixels) : default;
        if (places.IsEmpty || !PaintNow(null, places, mosaic!.Fits(scale) ? int.MaxValue : MostInPassing))
        {
            pictures.Draw(canvas, clip, toPixels);
            return;
        }

        mosaic.Draw(canvas, places, toPixels);
        places.Inflate(1, 1);
        mosaic.KeepOnly(places);
        if (job is null && isStill)
        {
            PaintLater(mosaic, places);
        }
    }

    protected override void OnDestroy() => mosaic?.Clear();

    /// <summary>The pictures one by one cost a graphics card nothing, and pieces can be made only on its own thread.</summary>
    private void DrawWithCard(SKCanvas canvas, SKRectI clip, in Matrix3x2 toPixels, bool isStill)
    {
        if (mosaic?.Fits(toPixels.M11) != true)
        {
            Use(isStill ? new Mosaic(toPixels.M11) : null);
        }

        if (mosaic is null)
        {
            pictures.Draw(canvas, clip, toPixels);
            return;
        }

        var places = mosaic.FindSeen(clip, toPixels);
        PaintNow(canvas.Context, places, int.MaxValue);
        mosaic.Draw(canvas, places, toPixels);
        mosaic.KeepOnly(SKRectI.Inflate(places, 1, 1));
    }

    /// <summary>None while the pieces that are there will do.</summary>
    private float? FindNextScale(float scale, bool isStill, bool isGrowing) =>
        isStill ? mosaic?.Fits(scale) == true ? null : scale
        : mosaic is null || mosaic.IsSharp(scale) ? null
        : isGrowing ? scale * Mosaic.Foresight
        : scale;

    private void TakePainted()
    {
        if (job is not { IsDone: true } done)
        {
            return;
        }

        job = null;
        done.Finish();
        foreach (var area in changed)
        {
            done.Mosaic.Forget(area);
        }

        changed.Clear();
        Use(done.Mosaic);
    }

    private void Use(Mosaic? painted)
    {
        if (mosaic != painted)
        {
            mosaic?.Clear();
            mosaic = painted;
        }
    }

    /// <summary>False when that would take too long.</summary>
    private bool PaintNow(GRRecordingContext? graphics, SKRectI places, int most)
    {
        if (!FindMissing(mosaic!, places))
        {
            return true;
        }

        if (missing.Count > most)
        {
            return false;
        }

        new MosaicJob(mosaic!, missing, Note(mosaic!)).Run(graphics);
        return true;
    }

    /// <summary>In the background. What lies beside the view is there when it comes into sight.</summary>
    private void PaintLater(Mosaic target, SKRectI places)
    {
        if (FindMissing(target, places))
        {
            job = new MosaicJob(target, missing, Note(target));
            job.Start();
        }
    }

    /// <summary>Where there is nothing, nothing has to be painted.</summary>
    private bool FindMissing(Mosaic target, SKRectI places)
    {
        target.FindMissing(places, missing);
        if (missing.Count == 0)
        {
            return false;
        }

        pictures.Measure();
        for (var i = missing.Count - 1; i >= 0; i--)
        {
            if (!pictures.AreIn(target.AreaOf(missing[i])))
            {
                target.Set(missing[i], null);
                missing.RemoveAt(i);
            }
        }

        return missing.Count > 0;
    }

    /// <summary>All that the missing pieces show.</summary>
    private SKPicture Note(Mosaic target)
    {
        var area = Mosaic.PlaceOf(missing[0]);
        foreach (var place in missing)
        {
            area.Union(Mosaic.PlaceOf(place));
        }

        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(area, useRTree: true);
        var areFittedUseful = FittedPicture.AreUseful;
        FittedPicture.AreUseful = false;
        pictures.Draw(canvas, area, target.ToPixels);
        FittedPicture.AreUseful = areFittedUseful;
        return recorder.EndRecording();
    }
}
