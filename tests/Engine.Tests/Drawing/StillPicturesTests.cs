/*
 * Compares frames in which StillPictures shows sprites from prepared pieces with frames in which
 * the sprites are drawn one by one. Renderer, window and camera are shared within a test, so the
 * number of calls to Draw matters: the pieces come into play only from the second frame on. The
 * camera shows three units on 300 pixels, which makes a picture of half a unit 50 pixels wide.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

[Collection("Pictures")]
public sealed class StillPicturesTests : IDisposable
{
    private const int Size = 300;

    private readonly Stage stage = new();
    private readonly FrameRenderer renderer = new();
    private readonly SKBitmap window = new(Size, Size);
    private readonly SKCanvas canvas;
    private readonly Camera camera;
    private readonly StillPictures still;

    public StillPicturesTests()
    {
        canvas = new SKCanvas(window);
        stage.Display.Frame(Size, Size);
        camera = stage.Add("Camera").Add(new Camera { Size = 1.5f });
        still = stage.Add("Still").Add(new StillPictures(DrawLayer.Ground));
    }

    public void Dispose()
    {
        // The canvas draws into the bitmap and therefore goes first.
        canvas.Dispose();
        window.Dispose();
    }

    /// <summary>The first frame is drawn one by one, the next from pieces, also across their borders.</summary>
    [Fact]
    public void PiecesShowTheSameAsThePictures()
    {
        foreach (var place in (Vector2[])[new(-1f, -1f), new(0f, 0f), new(1f, .5f), new(.3f, 1f)])
        {
            still.Add(AddPicture(place));
        }

        var direct = Draw();
        AssertAlike(direct, Draw());

        camera.Position = new Vector2(-1.5f, 2.25f);
        var panned = Draw();
        // Zooms out and back again. The view must then look as it did before, whatever was
        // prepared for the other size.
        camera.Size = 3f;
        Draw();
        camera.Size = 1.5f;
        AssertAlike(Draw(), panned);
    }

    [Fact]
    public void ARefreshedOrRemovedPictureLooksAsItIs()
    {
        var (changed, removed) = (AddPicture(new Vector2(-1f, 0f)), AddPicture(new Vector2(1f, 0f)));
        // Taken before the pictures are handed to the still ones, this shows the bare background.
        var empty = DrawWithout(changed, removed);
        still.Add(changed);
        still.Add(removed);
        Draw();
        // Makes sure that the pictures are seen at all; otherwise the last comparison would prove
        // nothing.
        Assert.NotEqual(empty, Draw());

        changed.Enabled = false;
        // One picture stays registered and only its area is refreshed, the other is taken out
        // altogether. After both, not a trace may remain, so this time the colors must be exactly
        // equal.
        still.Refresh(changed.WorldBox);
        still.Remove(removed);
        removed.Enabled = false;
        Assert.Equal(empty, Draw());
    }

    /// <summary>Soft edges are rounded twice in a piece.</summary>
    private static void AssertAlike(SKColor[] one, SKColor[] other) => Assert.InRange(
        one.Zip(other, static (a, b) => Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)))).Max(), 0, 5);

    private SKColor[] DrawWithout(params SpriteRenderer[] pictures)
    {
        foreach (var picture in pictures)
        {
            picture.Enabled = false;
        }

        var seen = Draw();
        // Enabled again after the frame, so that the caller gets the pictures back ready for use.
        foreach (var picture in pictures)
        {
            picture.Enabled = true;
        }

        return seen;
    }

    private SpriteRenderer AddPicture(Vector2 place)
    {
        var node = stage.Add("Picture");
        node.Position = new Vector3(place, 0f);
        return node.Add(new SpriteRenderer("Icons@nowhere") { Size = new Vector2(.5f) });
    }

    private SKColor[] Draw()
    {
        // The stage is not stepped, so no time passes between two frames. Pixels hands out a new
        // array, and earlier results stay as they were.
        renderer.Draw(canvas, stage);
        return window.Pixels;
    }
}
