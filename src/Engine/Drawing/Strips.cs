using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Pixels in memory that all processors draw together, each one strip.</summary>
public sealed class Strips : IDisposable
{
    private const int LeastHeight = 32;

    private readonly SKSurface[] surfaces;
    private readonly int height;

    public Strips(int width, int height, nint pixels, int rowBytes)
    {
        this.height = height;
        surfaces = new SKSurface[Math.Clamp(height / LeastHeight, 1, Environment.ProcessorCount)];
        for (var i = 0; i < surfaces.Length; i++)
        {
            var top = TopOf(i);
            var info = new SKImageInfo(width, TopOf(i + 1) - top, SKColorType.Bgra8888, SKAlphaType.Premul);
            surfaces[i] = SKSurface.Create(info, pixels + (top * rowBytes), rowBytes);
        }
    }

    public void Draw(SKPicture picture) => Parallel.For(0, surfaces.Length, i =>
    {
        var canvas = surfaces[i].Canvas;
        canvas.ResetMatrix();
        canvas.Translate(0f, -TopOf(i));
        canvas.DrawPicture(picture);
    });

    public void Dispose()
    {
        foreach (var surface in surfaces)
        {
            surface.Dispose();
        }
    }

    private int TopOf(int index) => height * index / surfaces.Length;
}
