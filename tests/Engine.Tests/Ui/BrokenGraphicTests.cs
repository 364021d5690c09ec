/*
 * Puts a component that throws while painting or arranging below a canvas, runs frames, and checks
 * both the captured log and the picture. The log capture is created with each test instance and
 * released by Dispose.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Tests.Ui;

/// <summary>One broken piece of the interface must neither end the program nor take the others with it for good.</summary>
[Collection("Engine log")]
public sealed class BrokenGraphicTests : IDisposable
{
    private readonly EngineLogCapture errors = new();
    private readonly Stage stage = new();
    private readonly RectNode root = new("Root");

    public BrokenGraphicTests()
    {
        // The same size as the bitmap in Draw, so the pixel read at (50, 50) lies inside the
        // filled rectangle.
        stage.Display.Frame(100, 100);
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
    }

    public void Dispose() => errors.Dispose();

    [Fact]
    public void TheOthersComeBackWhenItIsGone()
    {
        var broken = root.AddRect("Broken").Add(new Unpaintable());
        root.AddRect("Good").Fill().Add(new Fill(Color.White));
        var renderer = new FrameRenderer();
        stage.Step(.02f);
        // Meets the failure; its colour is ignored, since only the picture after the removal has
        // to be right.
        Draw(renderer);
        broken.Node.Destroy();
        stage.Step(.02f);
        Assert.Equal(SKColors.White, Draw(renderer));
        Assert.Single(errors.Lines);
    }

    [Fact]
    public void ALayoutThatFailsIsReportedOnce()
    {
        root.AddRect("Broken").Add(new Unarrangeable());
        stage.Step(.02f);
        stage.Step(.02f);
        // The layout is still there in the second frame, yet it must not add a second line.
        Assert.Single(errors.Lines);
    }

    private SKColor Draw(FrameRenderer renderer)
    {
        // A new bitmap for each call, so the white pixel must come from the latest drawing.
        using var bitmap = new SKBitmap(100, 100);
        using var canvas = new SKCanvas(bitmap);
        renderer.Draw(canvas, stage);
        return bitmap.GetPixel(50, 50);
    }

    private sealed class Unpaintable : Graphic
    {
        protected override object Content => this;

        protected override bool IsStored => false;

        protected internal override void PaintContent(SKCanvas canvas, float width, float height) => throw new InvalidOperationException();
    }

    /// <summary>
    /// Reports valid sizes, so that arranging is the only step that fails.
    /// </summary>
    private sealed class Unarrangeable : LayoutGroup
    {
        public override float PreferredWidth => 0f;

        public override float PreferredHeightFor(float width) => 0f;

        internal override void Arrange(RectNode rect) => throw new InvalidOperationException();
    }
}
