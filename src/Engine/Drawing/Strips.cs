using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Pixels in memory that all processors draw together, strip by strip. A frame of it makes no garbage, as Parallel.For would.</summary>
public sealed class Strips : IThreadPoolWorkItem, IDisposable
{
    private const int LeastHeight = 32;

    private readonly SKSurface[] surfaces;
    private readonly int height;
    private readonly ManualResetEventSlim isDone = new();
    private SKPicture? shown;
    private int next;
    private int open;

    public Strips(int width, int height, nint pixels, int rowBytes)
    {
        this.height = height;
        surfaces = new SKSurface[Math.Clamp(height / LeastHeight, 1, Environment.ProcessorCount)];
        next = surfaces.Length;
        for (var i = 0; i < surfaces.Length; i++)
        {
            var top = TopOf(i);
            var info = new SKImageInfo(width, TopOf(i + 1) - top, SKColorType.Bgra8888, SKAlphaType.Premul);
            surfaces[i] = SKSurface.Create(info, pixels + (top * rowBytes), rowBytes);
        }
    }

    /// <summary>Returns when all is drawn. Who asks draws too, so nothing waits for a thread that comes late.</summary>
    public void Draw(SKPicture picture)
    {
        (shown, open) = (picture, surfaces.Length);
        isDone.Reset();
        Volatile.Write(ref next, 0);
        for (var i = 1; i < surfaces.Length; i++)
        {
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        }

        Execute();
        isDone.Wait();
    }

    public void Execute()
    {
        int index;
        while ((index = Interlocked.Increment(ref next) - 1) < surfaces.Length)
        {
            var canvas = surfaces[index].Canvas;
            canvas.ResetMatrix();
            canvas.Translate(0f, -TopOf(index));
            canvas.DrawPicture(shown);
            if (Interlocked.Decrement(ref open) == 0)
            {
                isDone.Set();
            }
        }
    }

    /// <summary>The event stays: a thread may still be about to leave.</summary>
    public void Dispose()
    {
        foreach (var surface in surfaces)
        {
            surface.Dispose();
        }
    }

    private int TopOf(int index) => height * index / surfaces.Length;
}
