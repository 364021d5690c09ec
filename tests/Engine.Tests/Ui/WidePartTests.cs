/*
 * Draws a half-transparent part at whole and fractional widths and looks along the middle row of
 * the picture for a seam. The part states ends of 10, so a fault could show where ends and middle
 * meet. All columns between its soft edges must have one colour.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Ui;

[Collection("Pictures")]
public sealed class WidePartTests
{
    [Theory]
    [InlineData(120f)]
    [InlineData(120.3f)]
    [InlineData(120.7f)]
    public void ItsMiddleMeetsItsEndsWithoutASeam(float width)
    {
        var stage = new Stage();
        stage.Display.Frame(200, 200);
        var root = new RectNode("Canvas");
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
        root.AddRect("Part", width, 60f).Add(new Shape(new Veil()));
        StagePicture.Play(stage, 0f);
        using var picture = StagePicture.Draw(stage);
        using var pixels = picture.PeekPixels();
        var row = Enumerable.Range(0, picture.Width).Select(x => pixels.GetPixelColor(x, picture.Height / 2)).ToArray();
        // The first column lies outside the part and gives the colour to compare with.
        var ground = row[0];
        var (start, end) = (Array.FindIndex(row, color => color != ground), Array.FindLastIndex(row, color => color != ground));
        Assert.True(end - start > 10, $"{start} to {end}");
        // Two columns at either end are left out, as a fractional width blends them with the
        // ground.
        Assert.Single(row[(start + 2)..(end - 1)].Distinct());
        stage.Quit();
    }

    private sealed record Veil : Part
    {
        public override float EndWidth(float height) => 10f;

        public override void Paint(SKCanvas canvas, float width, float height)
        {
            // At an alpha of 100 an overlap would come out brighter and a gap darker; an opaque
            // colour would hide the overlap.
            using var paint = new SKPaint { Color = new SKColor(255, 255, 255, 100) };
            canvas.DrawRect(0f, 0f, width, height, paint);
        }
    }
}
