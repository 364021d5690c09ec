/*
 * Checks how large rectangles become and where they end up, on a stage whose root node carries a
 * canvas. The constructor gives the display 1125 by 2000 pixels, the size at which one canvas unit
 * is one pixel. Tests hang nodes below that root; those about the canvas, columns, rows and grids
 * call Step(0) before they read results, while stretching and text measuring are read at once.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Engine.Tests.Ui;

public class LayoutTests
{
    private readonly Stage stage = new();
    private readonly RectNode root = new("Root");

    public LayoutTests()
    {
        stage.Display.Resize(1125, 2000);
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
    }

    /// <summary>
    /// The scale is the smaller of width / 1125 and height / 2000, so the canvas is never narrower
    /// or lower than that. For 900 by 2100 it is min(.8, 1.05) = .8, which gives 1125 by 2625
    /// units; for 1920 by 1080 it is .54, which gives about 3556 by 2000.
    /// </summary>
    [Theory]
    [InlineData(1125, 2436, 1125, 2436)]
    [InlineData(1080, 1920, 1125, 2000)]
    [InlineData(900, 2100, 1125, 2625)]
    [InlineData(1536, 2048, 1500, 2000)]
    [InlineData(1920, 1080, 3556, 2000)]
    public void TheCanvasFillsTheDisplayInItsOwnUnits(int width, int height, float canvasWidth, float canvasHeight)
    {
        stage.Display.Resize(width, height);
        var corner = root.AddRect("Corner", 100, 60).At(Corner.TopRight, -44, -64);
        stage.Step(0);

        Assert.Equal(canvasWidth, root.Width, 1f);
        Assert.Equal(canvasHeight, root.Height, 1f);
        // The offset of the corner is in canvas units but PointAt answers in display pixels, so
        // the offset is scaled before it is taken from the display's size.
        var expected = stage.Display.Size - (new Vector2(44, 64) * stage.Display.Scale);
        Assert.True(Vector2.Distance(expected, corner.PointAt(Corner.TopRight)) < .1f);
    }

    [Fact]
    public void PlacesCanBeAskedForBeforeTheCanvasWasEverShown()
    {
        // The node is inactive and no step is run, so the answer cannot lean on an earlier layout.
        var hidden = new RectNode("Hidden") { Active = false, Parent = stage.Root };
        hidden.Add(new UiCanvas());
        var child = hidden.AddRect("Child");
        Assert.True(child.TryToFraction(Vector2.Zero, out var place));
        Assert.Equal(new Vector2(.5f), place);
    }

    [Fact]
    public void RectanglesStretchWithTheirParentAndKeepTheirPlaceInTheWorldWhenMoved()
    {
        var parent = root.AddRect("Parent", 400, 200);
        var child = parent.AddRect("Child").Fill(10, 20, 30, 40);
        // The first and third insets take from the width, the others from the height: 400 - 10 -
        // 30 = 360 and 200 - 20 - 40 = 140.
        Assert.Equal(new Vector2(360, 140), child.Size);
        parent.Size = new Vector2(500, 300);
        Assert.Equal(new Vector2(460, 240), child.Size);

        var point = child.PointAt(Corner.TopLeft);
        child.SetParent(root, keepWorldPlacement: true);
        // The child still stretches, so its size is that of its parent plus SizeDelta. Taking off
        // the new parent's size brings back 460 by 240, without which the corners could not be
        // compared.
        child.SizeDelta = new Vector2(460, 240) - root.Size;
        Assert.True(Vector2.Distance(point, child.PointAt(Corner.TopLeft)) < .01f);
    }

    [Fact]
    public void AColumnFollowsItsTextsAndItsFrameFollowsTheColumn()
    {
        var frame = root.AddRect("Frame", 400, 10);
        frame.Add(new VerticalLayout { Padding = new Insets(20, 30), Spacing = 10, Alignment = Corner.Top });
        frame.Add(new ContentFitter());
        var text = frame.AddRect("Text", 360, 0).Add(new Label("One line", new TextStyle(FontWeight.Bold, 40)));
        text.Node.Add(new ContentFitter());
        var foot = frame.AddRect("Foot", 100, 50);
        stage.Step(0);
        // Padding, one line of 52, spacing, foot, padding: 172 in all.
        Assert.Equal(30 + 52 + 10 + 50 + 30, frame.Height, .1f);

        text.Text = "A text that needs several lines in so narrow a frame";
        stage.Step(0);
        var lines = text.LineCount;
        Assert.True(lines > 1);
        // Everything but the lines stays the same: 30 + 10 + 50 + 30 = 120. The foot has to move
        // down with the longer text and keep its 30 above the frame's lower edge.
        Assert.Equal((lines * 52) + 120, frame.Height, .1f);
        Assert.Equal(frame.PointAt(Corner.Bottom).Y + 30, foot.PointAt(Corner.Bottom).Y, .1f);

        text.Node.Active = false;
        stage.Step(0);
        // An inactive child gives up its spacing along with its height, which leaves 30 + 50 + 30.
        Assert.Equal(110, frame.Height, .1f);
    }

    [Fact]
    public void ATextThatWasSetSmallerGrowsWithItsRoom()
    {
        var room = root.AddRect("Text", 300, 60);
        var text = room.Add(new Label("Many words that need a few lines", new TextStyle(FontWeight.Bold, 40)) { ShrinksToFit = true });
        var low = text.PreferredHeightFor(300);
        Assert.InRange(low, 20, 60);
        room.Height = 300;
        // At least two full lines of 52 are wanted here, so the size found for the low room must
        // not stick once there is space again.
        Assert.InRange(text.PreferredHeightFor(300), 104, 300);
    }

    [Fact]
    public void ARowStretchesItsChildrenAndAGridBreaksItsRows()
    {
        var row = root.AddRect("Row", 300, 50);
        row.Add(new HorizontalLayout { Spacing = 10, Stretches = true });
        row.AddRect("First", 100, 10);
        var second = row.AddRect("Second", 80, 10);

        var grid = root.AddRect("Grid", 320, 10);
        grid.Add(new GridLayout { CellSize = new Vector2(100, 80), Spacing = 10, RowSpacing = 20, Alignment = Corner.Top });
        grid.Add(new ContentFitter());
        for (var i = 0; i < 4; i++)
        {
            grid.AddRect($"Cell {i}");
        }

        stage.Step(0);
        Assert.Equal(new Vector2(80, 50), second.Size);
        // Three cells and two gaps fill the width exactly (3 * 100 + 2 * 10 = 320), so the fourth
        // cell starts a second row and the height is 80 + 20 + 80.
        Assert.Equal(180, grid.Height);
        // A short last row starts below the first cell, although the grid as a whole is aligned to
        // the middle.
        Assert.Equal(((RectNode)grid.Children[0]).PointAt(Corner.TopLeft).X, ((RectNode)grid.Children[3]).PointAt(Corner.TopLeft).X, .01f);
    }
}
