/*
 * Pins down in which order SceneRenderer draws and what it leaves out. For the order, Noted
 * components paint nothing but write the name of their node into a shared list when they are
 * drawn, so the list reads from back to front. The tests on clips, motion and visible pixels go
 * through StagePicture instead and look at the colors of the finished image.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Drawing;

[Collection("Pictures")]
public class SceneRendererTests
{
    private readonly Stage stage = new();
    private readonly List<string> drawn = [];

    [Fact]
    public void LayerOrderDepthHeightAndTreeDecideWhatCoversWhat()
    {
        Add("in front by layer", layer: DrawLayer.Fog);
        Add("far down", y: -3f);
        Add("high up", y: 3f);
        Add("hovering", depth: -1f, y: 9f);
        Add("hovering higher", depth: -2f, y: 9f);
        Add("deep", depth: 1f, y: -9f);
        Add("ordered up", order: 1, y: 9f);
        Add("ordered down", order: -1, y: -9f);
        Add("ground", layer: DrawLayer.Ground, order: 5);
        Add("far down too", y: -3f);

        // Depth below zero beats even the layer, so both hovering ones come after the fog. Among
        // the rest the layer decides, then the order, then the greater depth first, then the
        // greater height first. The two at -3 are equal in all of that and keep the order of the
        // tree.
        Assert.Equal(
            ["ground", "ordered down", "deep", "high up", "far down", "far down too", "ordered up", "in front by layer", "hovering", "hovering higher"],
            Draw());
    }

    [Fact]
    public void PartsOfOneViewStayTogether()
    {
        var behind = AddView("behind", y: 1f);
        var front = AddView("front", y: 0f);
        Add("behind, low part", y: -5f, parent: behind);
        Add("front, high part", y: 5f, parent: front);
        Add("behind, last part", y: 5f, parent: behind);

        // By its own height the front part at 5 would come before the low one at 1 - 5 = -4.
        // Instead the height of the view decides, 1 before 0, and inside a view the order of the
        // tree, which is why the low part precedes the last one.
        Assert.Equal(["behind, low part", "behind, last part", "front, high part"], Draw());
    }

    [Fact]
    public void WhatIsHiddenOrOutsideIsNotDrawn()
    {
        // Draw looks at -20 to 20 both ways, so 1000 is well outside.
        Add("far away", y: 1000f);
        Add("inactive").Active = false;
        Add("seen");
        Assert.Equal(["seen"], Draw());
    }

    [Fact]
    public void AClipHidesOnlyWhatHangsBelowIt()
    {
        using var builder = new SKPathBuilder();
        // The upper half of what the camera sees, as y goes up in the scene. With showsInside off,
        // this is the half that vanishes.
        builder.AddRect(SKRect.Create(-1f, 0f, 2f, 1f));
        stage.Display.Frame(100, 100);
        stage.Add("Camera").Add(new Camera { Size = 1f });
        var below = AddView("below", y: 0f);
        below.Add(new ClipShape(builder.Detach(), showsInside: false));
        // Two units wide and high, so it fills the frame and a dark pixel can only come from the
        // clip.
        new SceneNode("clipped") { Parent = below }.Add(new SpriteRenderer("Icons@nowhere") { Size = new Vector2(2f) });

        using var image = StagePicture.Draw(stage);
        using var pixels = SKBitmap.FromImage(image);
        Assert.NotEqual(pixels.GetPixel(50, 90), pixels.GetPixel(50, 10));
        // Row 75 is y = -.5 and stays bright; row 25 is y = .5 and lies in the clip.
        Assert.InRange(pixels.GetPixel(25, 75).Red, 200, 255);
        Assert.InRange(pixels.GetPixel(25, 25).Red, 0, 80);
    }

    [Fact]
    public void APictureWhoseMotionEndsShowsWhole()
    {
        stage.Display.Frame(100, 100);
        stage.Add("Camera").Add(new Camera { Size = 1f });
        var picture = stage.Add("Lamp").Add(new SpriteRenderer("Icons@nowhere") { Size = new Vector2(2f) });
        var whole = Pixel();
        picture.Motion = new Dim();
        Assert.NotEqual(whole, Pixel());
        // The motion is still set, but a still picture must not take its alpha of .2.
        picture.IsStill = true;
        Assert.Equal(whole, Pixel());
    }

    /// <summary>As a tween does that outlives its target. The drawing library would take the whole program down.</summary>
    [Fact]
    public void WhatWasDestroyedMayStillBeGivenAnotherLook()
    {
        var node = stage.Root.AddRect("Node");
        var (picture, graphic) = (node.Add(new SpriteRenderer("Icons@nowhere")), node.Add(new Shape()));
        node.Destroy();
        (picture.Color, picture.Blend) = (new Color(1f, 0f, 0f, .5f), BlendMode.Add);
        (graphic.Color, graphic.Material) = (new Color(1f, 0f, 0f), Material.Silhouette);
        // The color given after the end is still kept, here by its alpha.
        Assert.Equal(.5f, picture.Alpha);
    }

    private SKColor Pixel()
    {
        using var image = StagePicture.Draw(stage);
        using var pixels = SKBitmap.FromImage(image);
        return pixels.GetPixel(25, 50);
    }

    private List<string> Draw()
    {
        using var surface = SKSurface.Create(new SKImageInfo(8, 8));
        // A new renderer for each call, while the list belongs to the test. The surface can be
        // tiny and the matrix plain because Noted ignores both.
        new SceneRenderer().DrawWorld(surface.Canvas, stage.Root, new Box(new Vector2(-20f), new Vector2(20f)), Matrix3x2.Identity);
        return drawn;
    }

    private SceneNode AddView(string name, float y)
    {
        var node = stage.Add(name);
        node.Position = new Vector3(0f, y, 0f);
        node.Add(new View());
        return node;
    }

    private SceneNode Add(string name, DrawLayer layer = DrawLayer.Object, int order = 0, float depth = 0f, float y = 0f, SceneNode? parent = null)
    {
        // Position is relative to the parent, so y adds to the height of a view.
        var node = new SceneNode(name) { Parent = parent ?? stage.Root, Position = new Vector3(0f, y, depth) };
        node.Add(new Noted(drawn, layer, order));
        return node;
    }

    private sealed class Dim : PictureMotion
    {
        public override Matrix3x2 ShapeAt(float time, Vector2 place) => Matrix3x2.Identity;

        /// <summary>
        /// Weak enough to tell from the whole picture by one pixel.
        /// </summary>
        public override float AlphaAt(float time, Vector2 place) => .2f;
    }

    private sealed class View : SceneComponent, IViewRoot;

    private sealed class Noted(List<string> drawn, DrawLayer layer, int order) : SceneComponent, IDrawable
    {
        public DrawLayer Layer => layer;

        public int Order => order;

        /// <summary>
        /// A box without size at the place of the node, so that the place alone decides whether it
        /// is in view.
        /// </summary>
        public bool IsIn(in Box view) => view.Touches(new Box(Node.WorldMatrix.Translation, Node.WorldMatrix.Translation));

        public void Draw(SKCanvas canvas, in Matrix3x2 toPixels) => drawn.Add(Node.Name);
    }
}
