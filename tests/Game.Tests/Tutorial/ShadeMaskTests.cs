/*
 * Draws a shade with a hole into a bitmap and compares the pixels with the expected borders. The
 * test builds a small tree of nodes, steps the stage once so that layout and mask are up to date,
 * and renders it. Describe then turns one row of pixels into text, so that hard and soft edges can
 * be compared as a sentence.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Tutorial;
using SkiaSharp;

namespace Quorvel.Game.Tests.Tutorial;

public sealed class ShadeMaskTests
{
    private const int Side = 200;

    /// <summary>On white ground, y down: what is covered reaches from 30 to 190 and 40 to 160, the hole from 120 to 160 and 70 to 90.</summary>
    [Theory]
    [InlineData(0f, "dark from 30 to 119, light from 120 to 159, dark from 160 to 189")]
    [InlineData(.25f, "dark from 30 to 105, light from 113 to 166, dark from 174 to 189")]
    public void TheShadeCoversItsParentButForTheHoleAndASoftBorder(float radius, string expected)
    {
        var stage = new Stage();
        stage.Display.Frame(Side, Side);
        var root = new RectNode("Root");
        root.Add(new UiCanvas());
        root.AddRect("Ground").Fill().Add(new Fill(Color.White));
        var covered = root.AddRect("Covered", 160f, 120f);
        // Offsets count from the middle of the parent with y up: the centre lies at (110, 100) in
        // the picture, that of the hole at (140, 80).
        covered.AnchoredPosition = new Vector2(10f, 0f);
        var hole = covered.AddRect("Hole", 40f, 20f);
        hole.AnchoredPosition = new Vector2(30f, 20f);
        hole.Add(new ShadeMaskController { parent = covered, color = SKColors.Black, radius = radius, feather = .5f });
        root.Parent = stage.Root;

        using var pixels = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(pixels);
        stage.Step(.02f);
        new FrameRenderer().Draw(canvas, stage);

        Assert.Equal(expected, string.Join(", ", Describe(pixels)));
        // Column 140 runs through the hole and shows that the upper and lower edge are sharp to
        // the pixel.
        Assert.Equal((SKColors.White, SKColors.Black, SKColors.Black, SKColors.White), (pixels.GetPixel(140, 39), pixels.GetPixel(140, 40), pixels.GetPixel(140, 159), pixels.GetPixel(140, 160)));
    }

    /// <summary>The line through the middle of the hole, as far as it is covered.</summary>
    private static IEnumerable<string> Describe(SKBitmap pixels)
    {
        var start = 30;
        for (var x = start + 1; x <= 190; x++)
        {
            var shade = pixels.GetPixel(start, 80).Red;
            // At 190, one past the covered part, the run is closed whatever the colour, so that
            // the last one is reported too.
            if (x < 190 && pixels.GetPixel(x, 80).Red == shade)
            {
                continue;
            }

            if (shade is 0 or 255)
            {
                yield return $"{(shade == 0 ? "dark" : "light")} from {start} to {x - 1}";
            }

            start = x;
        }
    }
}
