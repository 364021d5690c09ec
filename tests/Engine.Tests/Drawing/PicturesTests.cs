/*
 * Loads the picture files and draws them into bitmaps, both from their own source and from a
 * PictureAtlas. An atlas works on the sprites it was built from between Use and Free, so the tests
 * draw the plain version before Use and the shared one before Free. Names have the form
 * atlas@picture, and a name that leads nowhere gives a sprite that draws a placeholder, which is
 * why the tests ask IsMissing as well.
 */
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

[Collection("Pictures")]
public class PicturesTests
{
    [Fact]
    public void EveryPictureOfTheLibraryCanBeDrawn()
    {
        var files = Directory.GetFiles(Pictures.Folder, "*.svg", SearchOption.AllDirectories);
        Assert.NotEmpty(files);

        Parallel.ForEach(files, file =>
        {
            // The folder right above the file decides the atlas; a folder not named here counts as
            // Level.
            var atlas = Path.GetFileName(Path.GetDirectoryName(file))! switch
            {
                "icons" => "Icons",
                "parts" => "Parts",
                "camp" => "Camp",
                _ => "Level",
            };
            var sprite = Pictures.Get($"{atlas}@{Path.GetFileNameWithoutExtension(file)}");
            Assert.False(sprite.IsMissing, file);

            // The placeholder would be drawn in place of a broken one.
            Assert.True(Record.Exception(() => SvgText.Read(File.ReadAllText(file))) is null, $"{file} is broken");
            using var bitmap = new SKBitmap(64, 64);
            using var canvas = new SKCanvas(bitmap);
            sprite.Draw(canvas, SKRect.Create(64, 64));
            Assert.True(bitmap.Pixels.Any(pixel => pixel.Alpha > 0), $"{file} is empty");
        });
    }

    [Fact]
    public void BareNamesFindIconsFirst()
    {
        // Same and not Equal: both names must lead to one and the same sprite object.
        Assert.Same(Pictures.Get("Icons@gem"), Pictures.Get("gem"));
        Assert.Same(Pictures.Get("Camp@tree_1"), Pictures.Get("tree_1"));
    }

    /// <summary>Some drawing programs write the one, some the other.</summary>
    [Fact]
    public void BothKindsOfQuotesAreRead()
    {
        var svg = File.ReadAllText(Path.Combine(Pictures.Folder, "camp", "candle_3.svg"));
        // Turns the double quotes into single ones, so that both texts must give the same view box
        // and lose the same references.
        var other = svg.Replace('"', '\'');
        Assert.Equal(SvgText.ReadViewBox(svg), SvgText.ReadViewBox(other));
        Assert.DoesNotContain("url(#s)", SvgText.WithoutShadow(other));
        Assert.DoesNotContain("url(#g)", SvgText.WithoutGlow(other));
    }

    [Theory]
    [InlineData("Camp@no_such_thing")]
    [InlineData("Nowhere@gem")]
    [InlineData("Icons@../icons/gem")]
    [InlineData("")]
    public void AMissingPictureShowsAsPlaceholder(string name)
    {
        // The name with dots in it would lead back to a file that exists, but must count as
        // missing too.
        var sprite = Pictures.Get(name);
        Assert.True(sprite.IsMissing);
        using var picture = Draw(sprite, 1f);
        Assert.Equal(new SKColor(0xffea4a6c), picture.GetPixel(50, 20));
    }

    [Fact]
    public void PicturesLookTheSameFromTheAtlas()
    {
        var sprites = new[] { "Camp@burrow", "Camp@tree_4", "Icons@gem", "Camp@coin" }
            .Select(name => Pictures.Get(name).With(PictureFilter.Tint(new Color(1f, .5f, .75f))!)).ToArray();
        // Drawn before the atlas is in use, as the measure for what comes from it.
        var alone = sprites.Select(sprite => Draw(sprite, .5f)).ToArray();
        var atlas = PictureAtlas.Build(sprites, density: .625f);
        atlas.Use();
        for (var i = 0; i < sprites.Length; i++)
        {
            using var shared = Draw(sprites[i], .5f);
            // Scaling from the atlas softens edges a little, so a mean difference of up to 3 of
            // 255 passes.
            Assert.InRange(Difference(alone[i], shared), 0f, 3f);
        }

        atlas.Free();
    }

    [Fact]
    public void OneColorCoversAWideAreaWithoutPixelsOfItsOwn()
    {
        var night = Pictures.Get("Level@night");
        var atlas = PictureAtlas.Build([night, Pictures.Get("Level@grove")], density: .33f);
        atlas.Use();
        using var wide = Draw(night, 12f);
        // Built for .33 but good for a scale of 12 and more, since one color can be stretched
        // without loss.
        Assert.True(night.Shared!.Density >= 12f);
        atlas.Free();
        Assert.Equal([new SKColor(0xff120f2e)], wide.Pixels.Distinct());
    }

    private static SKBitmap Draw(Sprite sprite, float scale)
    {
        // The size is cut to whole pixels. The caller owns the bitmap and has to dispose it.
        var bitmap = new SKBitmap((int)(sprite.Area.Width * scale), (int)(sprite.Area.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        // Comes after the scale and so counts in units of the picture: the top left of its area
        // lands on pixel 0, 0.
        canvas.Translate(-sprite.Area.Left, -sprite.Area.Top);
        sprite.Draw(canvas);
        return bitmap;
    }

    /// <summary>
    /// Mean difference per channel, from 0 to 255. If one channel is off by 12 in all pixels, the
    /// result is 12 / 4 = 3. Both bitmaps need the same size, as Zip stops at the shorter one.
    /// </summary>
    private static float Difference(SKBitmap a, SKBitmap b) =>
        a.Pixels.Zip(b.Pixels, static (x, y) => Math.Abs(x.Red - y.Red) + Math.Abs(x.Green - y.Green) + Math.Abs(x.Blue - y.Blue) + Math.Abs(x.Alpha - y.Alpha)).Sum() / (4f * a.Pixels.Length);
}
