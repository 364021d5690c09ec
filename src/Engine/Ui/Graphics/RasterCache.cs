using Quorvel.Engine.Drawing;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Keeps painted pieces as pictures of the exact size on the screen: drawing a frame then only copies pixels, which
/// costs a fraction of gradients and outlined text. What was not used for longest goes first.
/// </summary>
internal sealed class RasterCache
{
    private const long Budget = 160L << 20;
    private const int UnusedFrames = 300;

    private readonly Dictionary<RasterKey, Raster> stored = [];
    private readonly List<RasterKey> dropped = [];
    private readonly List<(Raster Raster, Graphic Graphic)> unpainted = [];
    private long bytes;
    private int atlas;

    public long Frame { get; private set; }

    /// <summary>A new picture is painted by the next <see cref="PaintNew"/>.</summary>
    public Raster Get(in RasterKey key, Graphic graphic)
    {
        if (!stored.TryGetValue(key, out var raster))
        {
            raster = new Raster(key, graphic.Bleed);
            stored.Add(key, raster);
            bytes += raster.Bytes;
            unpainted.Add((raster, graphic));
        }

        return raster;
    }

    /// <summary>A screen that opens brings dozens of new pieces; all processors paint them.</summary>
    public void PaintNew()
    {
        if (unpainted.Count == 1)
        {
            Paint(unpainted[0]);
        }
        else if (unpainted.Count > 1)
        {
            Parallel.ForEach(unpainted, Paint);
        }

        unpainted.Clear();
    }

    public void StartFrame(long frame)
    {
        Frame = frame;
        if (atlas != AtlasKeeper.Version)
        {
            atlas = AtlasKeeper.Version;
            Drop(int.MaxValue, isCoarseToo: true);
        }

        if (Frame % 256 == 0)
        {
            Drop(UnusedFrames);
        }
        else if (bytes > Budget && Frame % 16 == 0)
        {
            Drop(unusedFrames: 2);
        }
    }

    public void Clear() => Drop(unusedFrames: -1);

    private static void Paint((Raster Raster, Graphic Graphic) piece)
    {
        try
        {
            piece.Raster.Paint(piece.Graphic);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{piece.Graphic.GetType().Name} on '{piece.Graphic.Node}' cannot be painted", exception);
        }
    }

    private void Drop(int unusedFrames, bool isCoarseToo = false)
    {
        foreach (var (key, raster) in stored)
        {
            if (Frame - raster.LastUsed > unusedFrames || (isCoarseToo && raster.IsCoarse))
            {
                dropped.Add(key);
            }
        }

        foreach (var key in dropped)
        {
            stored.Remove(key, out var raster);
            bytes -= raster!.Bytes;
            raster.Drop();
        }

        dropped.Clear();
    }
}
