/*
 * Draws small stages into a bitmap of 100 by 100 pixels through one FrameRenderer and reads single
 * pixels back. The renderer lives as long as the test, so whatever it keeps from earlier frames is
 * still there when the scene changes between two calls of Draw. The tests let a scene come to rest
 * over many frames, change one thing, and look whether the old picture or a new one shows. Inked
 * finds where the placeholder picture lies.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

/// <summary>What is drawn once and then copied must look like what is drawn anew.</summary>
[Collection("Pictures")]
public sealed class FrameRendererTests : IDisposable
{
    private const int Side = 100;

    private readonly Stage stage = new();
    private readonly FrameRenderer renderer = new();
    private readonly SKBitmap pixels = new(Side, Side);

    public FrameRendererTests() => stage.Display.Frame(Side, Side);

    public void Dispose() => pixels.Dispose();

    [Fact]
    public void APictureThatStandsStillLooksAsBeforeAndGoesAlongWithTheView()
    {
        var camera = stage.Add("Camera").Add(new Camera { Size = 1f });
        stage.Add("Thing").Add(new SpriteRenderer("Icons@nowhere"));
        Draw(1);
        var before = Inked();
        // More frames without a change give the renderer the chance to reuse what it has drawn;
        // the place must not shift by a pixel.
        Draw(5);
        Assert.Equal(before, Inked());

        camera.Position = new Vector2(-.1f, .2f);
        Draw(1);
        // With Size 1 the 100 pixels show two units, so 50 pixels a unit. The camera goes .1 left
        // and .2 up, hence the picture goes 5 right and 10 down.
        Assert.Equal(new SKRectI(before.Left + 5, before.Top + 10, before.Right + 5, before.Bottom + 10), Inked());
    }

    [Fact]
    public void BehindACurtainAllStandsStillUntilItOpens()
    {
        var root = new RectNode("Root");
        root.Add(new UiCanvas());
        var below = root.AddRect("Below").Fill().Add(new Fill(new Color(1f, 0f, 0f)));
        var shade = root.AddRect("Shade").Fill().Add(new Fill(new Color(0f, 0f, 0f, .5f)));
        var above = root.AddRect("Above", 20f, 20f).Add(new Fill(Color.White));
        root.Add(new Curtain(shade));
        root.Parent = stage.Root;

        Draw(60);
        var dark = pixels.GetPixel(5, 5);
        // Half black over a red of 255 leaves about 127.
        Assert.InRange(dark.Red, 120, 135);

        (below.Color, above.Color) = (new Color(0f, 0f, 1f), new Color(0f, 1f, 0f));
        // Both colors change, but only the one above the shade may show: the pixel at the corner
        // keeps the old dark red while the middle turns green.
        Draw(1);
        Assert.Equal((dark, new SKColor(0, 255, 0)), (pixels.GetPixel(5, 5), pixels.GetPixel(50, 50)));

        // A change of the shade itself makes what lies behind be drawn anew, so the blue set
        // earlier comes through and no red is left.
        shade.Alpha = .9f;
        Draw(1);
        Assert.Equal(0, pixels.GetPixel(5, 5).Red);
    }

    /// <summary>The next popup goes to the top and leaves the shade at the same place.</summary>
    [Fact]
    public void BehindTheNextPopupIsWhatTheLastOneChanged()
    {
        var root = new RectNode("Root");
        root.Add(new UiCanvas());
        var below = root.AddRect("Below").Fill().Add(new Fill(new Color(1f, 0f, 0f)));
        var next = root.AddRect("Next", 20f, 20f);
        var shade = root.AddRect("Shade").Fill().Add(new Fill(new Color(0f, 0f, 0f, .5f)));
        root.AddRect("Last", 20f, 20f);
        root.Add(new Curtain(shade));
        root.Parent = stage.Root;
        Draw(60);

        below.Color = new Color(0f, 0f, 1f);
        // The order is Below, Next, Shade, Last. Next goes to the end and the shade back to place
        // 2, which gives Below, Last, Shade, Next: the same index with something else behind it.
        var place = shade.Node.SiblingIndex;
        next.SiblingIndex = int.MaxValue;
        shade.Node.SiblingIndex = place;
        Draw(60);
        Assert.Equal(0, pixels.GetPixel(5, 5).Red);
    }

    [Fact]
    public void WhatComesOverAHiddenCurtainIsSeen()
    {
        var root = new RectNode("Root");
        root.Add(new UiCanvas());
        var popups = root.AddRect("Popups").Fill();
        var group = popups.Add(new OpacityGroup());
        root.Add(new Curtain(popups.AddRect("Shade").Fill().Add(new Fill(new Color(0f, 0f, 0f, .5f)))));
        root.Parent = stage.Root;
        Draw(60);

        // The shade is now invisible through its group, not through its own color, and must not
        // hold back the dialog that comes later in the tree.
        group.Alpha = 0f;
        root.AddRect("Dialog", 20f, 20f).Add(new Fill(Color.White));
        Draw(60);
        Assert.Equal(SKColors.White, pixels.GetPixel(50, 50));
    }

    private void Draw(int frames)
    {
        using var canvas = new SKCanvas(pixels);
        for (var i = 0; i < frames; i++)
        {
            stage.Step(.02f);
            renderer.Draw(canvas, stage);
        }
    }

    /// <summary>The placeholder is the one bright thing.</summary>
    private SKRectI Inked()
    {
        // Starts inside out, so that the first bright pixel sets all four sides. Right and Bottom
        // are the last bright pixels themselves, not one past them.
        var box = new SKRectI(Side, Side, 0, 0);
        for (var i = 0; i < Side * Side; i++)
        {
            var (x, y) = (i % Side, i / Side);
            if (pixels.GetPixel(x, y).Red > 120)
            {
                box = new SKRectI(Math.Min(box.Left, x), Math.Min(box.Top, y), Math.Max(box.Right, x), Math.Max(box.Bottom, y));
            }
        }

        return box;
    }
}
