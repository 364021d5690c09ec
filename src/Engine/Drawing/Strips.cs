using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Pixels in memory that all processors draw together, strip by strip. A picture is noted down first. It makes no garbage, as
/// Parallel.For would.
/// </summary>
public sealed class Strips : IThreadPoolWorkItem, IDisposable
{
    private const int LeastHeight = 32;

    private readonly SKPictureRecorder recorder = new();
    private readonly SKSurface[] surfaces;
    private readonly ManualResetEventSlim isDone = new();
    private nint picture;
    private int next;
    private int open;
    private int called;

    public Strips(int width, int height, nint pixels, int rowBytes)
    {
        (Width, Height) = (width, height);
        surfaces = new SKSurface[Math.Clamp(height / LeastHeight, 1, Environment.ProcessorCount)];
        next = surfaces.Length;
        for (var i = 0; i < surfaces.Length; i++)
        {
            var top = TopOf(i);
            var info = new SKImageInfo(width, TopOf(i + 1) - top, SKColorType.Bgra8888, SKAlphaType.Premul);
            surfaces[i] = SKSurface.Create(info, pixels + (top * rowBytes), rowBytes);
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>What is drawn here shows after <see cref="Finish"/>.</summary>
    public SKCanvas Begin() => recorder.BeginRecording(SKRect.Create(Width, Height), useRTree: true);

    /// <summary>Returns when all is drawn. Who asks draws too, so nothing waits for a thread that comes late.</summary>
    public void Finish()
    {
        (picture, open) = (NativeSkia.EndRecording(recorder.Handle), surfaces.Length);
        isDone.Reset();
        Volatile.Write(ref next, 0);

        // On a busy machine threads that were called for an earlier picture have yet to come. They will do.
        for (var i = Volatile.Read(ref called) + 1; i < surfaces.Length; i++)
        {
            Interlocked.Increment(ref called);
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        }

        DrawStrips();
        isDone.Wait();
        NativeSkia.ReleasePicture(picture);
    }

    public void Execute()
    {
        Interlocked.Decrement(ref called);
        DrawStrips();
    }

    /// <summary>The event stays: a thread may still be about to leave.</summary>
    public void Dispose()
    {
        foreach (var surface in surfaces)
        {
            surface.Dispose();
        }

        recorder.Dispose();
    }

    private void DrawStrips()
    {
        int index;
        while ((index = Interlocked.Increment(ref next) - 1) < surfaces.Length)
        {
            var canvas = surfaces[index].Canvas;
            canvas.ResetMatrix();
            canvas.Translate(0f, -TopOf(index));
            NativeSkia.DrawPicture(canvas.Handle, picture);
            if (Interlocked.Decrement(ref open) == 0)
            {
                isDone.Set();
            }
        }
    }

    private int TopOf(int index) => Height * index / surfaces.Length;
}
