/*
 * Replays one recorded picture into a separate image for each place and hands the images to the
 * mosaic. Either Start paints in the background, IsDone is polled and Finish is called once, or
 * Run does it all before it returns. The mosaic's pieces change only in Finish, on the caller's
 * thread.
 */
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Paints some pieces of a mosaic from one picture of them all.</summary>
internal sealed class MosaicJob(Mosaic mosaic, List<(int X, int Y)> places, SKPicture picture)
{
    /// <summary>
    /// A copy, because Mosaic.FindMissing clears and refills the list it is given; images[i]
    /// belongs to places[i].
    /// </summary>
    private readonly (int X, int Y)[] places = [.. places];
    private readonly SKImage[] images = new SKImage[places.Count];
    private Task? painting;

    public Mosaic Mosaic => mosaic;

    /// <summary>
    /// Also true when painting failed; Finish then throws.
    /// </summary>
    public bool IsDone => painting?.IsCompleted == true;

    /// <summary>A view that has come to rest needs a hundred pieces at the same time. Half of the processors are left to the game.</summary>
    public void Start() => painting = Task.Run(() => PaintAll(Math.Max(1, Environment.ProcessorCount / 2)));

    public void Finish()
    {
        // Waits if need be and rethrows a failure before any piece is set. The picture may go only
        // afterwards, as the painting threads read it.
        painting?.GetAwaiter().GetResult();
        picture.Dispose();
        for (var i = 0; i < places.Length; i++)
        {
            mosaic.Set(places[i], images[i]);
        }
    }

    public void Run(GRRecordingContext? graphics)
    {
        if (graphics is null)
        {
            PaintAll(Environment.ProcessorCount);
        }
        else
        {
            // One after another, since a graphics context belongs to one thread.
            for (var i = 0; i < images.Length; i++)
            {
                images[i] = Paint(graphics, i);
            }
        }

        Finish();
    }

    /// <summary>
    /// Each index writes only its own slot, so no lock is needed.
    /// </summary>
    private void PaintAll(int processors) =>
        Parallel.For(0, images.Length, new ParallelOptions { MaxDegreeOfParallelism = processors }, i => images[i] = Paint(null, i));

    private SKImage Paint(GRRecordingContext? graphics, int index)
    {
        var place = Mosaic.PlaceOf(places[index]);
        var info = new SKImageInfo(place.Width, place.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = (graphics is null ? SKSurface.Create(info) : SKSurface.Create(graphics, budgeted: true, info))
            ?? throw new InvalidOperationException("There is no room for a piece of the ground");
        surface.Canvas.Clear(SKColors.Transparent);
        // Piece (2, -1) starts at pixel (512, -256), so the picture moves by (-512, 256).
        surface.Canvas.Translate(-place.Left, -place.Top);
        surface.Canvas.DrawPicture(picture);
        var piece = surface.Snapshot();
        return graphics is null ? WithoutTransparency(piece) : piece;
    }

    /// <summary>Pixels that are known to cover all below them are copied, not mixed.</summary>
    private static SKImage WithoutTransparency(SKImage piece)
    {
        using var pixels = piece.PeekPixels();
        foreach (var pixel in pixels.GetPixelSpan<uint>())
        {
            // Alpha is the top byte, so anything smaller is not fully opaque.
            if (pixel < 0xff000000)
            {
                return piece;
            }
        }

        using var covering = pixels.WithAlphaType(SKAlphaType.Opaque);
        // The relabelled pixels are still the piece's memory, so they are copied before it is
        // disposed.
        var copy = SKImage.FromPixelCopy(covering);
        piece.Dispose();
        return copy;
    }
}
