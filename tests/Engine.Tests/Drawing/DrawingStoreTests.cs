/*
 * Checks that a DrawingStore returns drawings that look like the SVG texts they were written from,
 * and that half a file still yields its whole drawings. Write fills a temporary file from a
 * folder, and Find looks a drawing up by its full SVG text.
 */
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

[Collection("Pictures")]
public sealed class DrawingStoreTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void StoredDrawingsLookLikeTheirTexts()
    {
        DrawingStore.Write(Pictures.Folder, file);
        var store = new DrawingStore(file);

        var texts = Directory.GetFiles(Pictures.Folder, "*.svg", SearchOption.AllDirectories).Select(File.ReadAllText);
        // Every fifth text is enough to compare; both drawings are rendered and their pixels must
        // be equal.
        Assert.All(texts.Where((_, index) => index % 5 == 0), svg => Assert.Equal(Draw(SvgText.Read(svg)), Draw(store.Find(svg)!)));
        Assert.Null(store.Find("<svg/>"));
    }

    [Fact]
    public void AFileCutShortGivesWhatIsWhole()
    {
        var folder = Path.Combine(Pictures.Folder, "ui", "icons");
        DrawingStore.Write(folder, file);
        using (var cut = File.OpenWrite(file))
        {
            cut.SetLength(cut.Length / 2);
        }

        var store = new DrawingStore(file);
        var found = Directory.GetFiles(folder).Select(path => store.Find(File.ReadAllText(path))).ToList();
        // Half the file must lose some drawings but not all.
        Assert.Contains(null, found);
        Assert.Contains(found, drawing => drawing is not null);
    }

    private static byte[] Draw(SKPicture drawing)
    {
        var area = drawing.CullRect;
        using var bitmap = new SKBitmap(100, 100);
        using var canvas = new SKCanvas(bitmap);
        // Fits the longer side to the 100 pixels, so drawings of different sizes fill the bitmap.
        canvas.Scale(100f / MathF.Max(area.Width, area.Height));
        canvas.DrawPicture(drawing);
        return bitmap.Bytes;
    }
}
