using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

public class PicturesTests
{
    [Fact]
    public void EveryPictureOfTheLibraryCanBeDrawn()
    {
        var files = Directory.GetFiles(Pictures.Folder, "*.svg", SearchOption.AllDirectories);
        Assert.NotEmpty(files);

        Parallel.ForEach(files, file =>
        {
            var atlas = Path.GetFileName(Path.GetDirectoryName(file))! switch
            {
                "icons" => "Icons",
                "parts" => "Parts",
                "camp" => "Camp",
                _ => "Level",
            };
            var sprite = Pictures.Get($"{atlas}@{Path.GetFileNameWithoutExtension(file)}");
            Assert.False(sprite.IsMissing, file);
            using var bitmap = new SKBitmap(64, 64);
            using var canvas = new SKCanvas(bitmap);
            sprite.Draw(canvas, SKRect.Create(64, 64));
            Assert.True(bitmap.Pixels.Any(pixel => pixel.Alpha > 0), $"{file} is empty");
        });
    }

    [Fact]
    public void BareNamesFindIconsFirst()
    {
        Assert.Same(Pictures.Get("Icons@gem"), Pictures.Get("gem"));
        Assert.Same(Pictures.Get("Camp@tree_1"), Pictures.Get("tree_1"));
    }
}
