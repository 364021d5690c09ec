/*
 * Checks the texts that rise over the game and the images that fly to a target. xUnit makes a new
 * instance per test, so each test gets its own world and UI from the constructor and gives the
 * world back in Dispose. The tests ask the floating managers for something, let world.Play move
 * time on, and then read the scene nodes below ui.Node. Texts made with Create are looked up in
 * UILayer and those made with ShowAt in WorldLayer.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Presentation;

public sealed class FloatingTests : IDisposable
{
    private readonly ViewWorld world = new();
    private readonly UIManager ui;

    public FloatingTests()
    {
        ui = UiScene.Create(world.Stage);
        world.Frame();
    }

    [Fact]
    public void ATextRisesGrowsAndFadesInTheLastQuarter()
    {
        FloatingTextManager.Instance.Create(new FloatingTextManager.FloatingTextData { text = "+3", worldPosition = Vector2.Zero });
        var text = (RectNode)ui.Node.Find("_FloatingTextManager/UILayer")!.Children.Single();
        var start = text.AnchoredPosition.Y;
        // The three plays add up to .43, .58 and .63 seconds. The text is still fully opaque at
        // the first, almost gone at the second, and out of the tree at the third, so its life ends
        // between .58 and .63 seconds.
        world.Play(.43f);
        Assert.Equal(1f, text.Get<OpacityGroup>()!.Alpha);
        world.Play(.15f);
        Assert.InRange(text.Get<OpacityGroup>()!.Alpha, 0f, .3f);
        // The third argument is a tolerance: the rise may be 49 to 51 units, and the scale below
        // may be off by .01.
        Assert.Equal(50f, text.AnchoredPosition.Y - start, 1f);
        Assert.Equal(1.3f, text.Scale.X, .01f);

        world.Play(.05f);
        Assert.False(text.Active);
        Assert.Null(text.Parent);
    }

    /// <summary>Numbers may come in crowds.</summary>
    [Theory]
    [InlineData("All minions are busy!", "Gold storage is full!", 0f, 1)]
    [InlineData("All minions are busy!", "Gold storage is full!", 5f, 2)]
    [InlineData("+3", "+4", 0f, 2)]
    public void ANewMessageTakesThePlaceOfTheOneThatItWouldCover(string first, string second, float distance, int shown)
    {
        FloatingTextManager.ShowAt(Vector2.Zero, first);
        FloatingTextManager.ShowAt(new Vector2(0f, distance), second);
        // Two long messages at the same point leave only the second, while 5 units apart both
        // stay. The short "+3" and "+4" both stay even at distance 0.
        Assert.Equal(shown, ui.Node.Find("_FloatingTextManager/WorldLayer")!.Children.Count);
        world.Play(2f);
        Assert.Empty(ui.Node.Find("_FloatingTextManager/WorldLayer")!.Children);
    }

    /// <summary>What is too dark for the night is white.</summary>
    [Theory]
    [InlineData("FF0000", "FF0000")]
    [InlineData("00FF00", "00FF00")]
    [InlineData("5E78BD", "FFFFFF")]
    public void AWordHasItsColourUnlessNobodyCouldReadIt(string color, string shown)
    {
        FloatingTextManager.ShowAt(Vector2.Zero, "-1", Util.HexToColor(color));
        // Red and green come back unchanged, but 5E78BD is shown as FFFFFF.
        Assert.Equal(Util.HexToColor(shown), ui.Node.Find("_FloatingTextManager/WorldLayer")!.GetInChildren<Label>()!.Style.Color);
    }

    [Fact]
    public void NoBubbleCoversTheWordsThatRiseFromTheWorld()
    {
        FloatingTextManager.ShowAt(Vector2.Zero, "+3");
        var canvases = UiRoot.Of(world.Stage).Canvases.Select(canvas => canvas.Node).ToList();
        var words = canvases.IndexOf(ui.Node.Find("_FloatingTextManager/WorldLayer")!);
        // InRange includes both ends, so the +1 and -1 demand a place strictly between the two
        // canvases. A layer that is not found has index -1 and fails, because the lower bound is
        // at least 0.
        Assert.InRange(words, canvases.IndexOf(ui.ContextUIParent) + 1, canvases.IndexOf(ui.Node) - 1);
    }

    [Fact]
    public void NoMoreTextsThanAnybodyCanRead()
    {
        for (var i = 0; i < 80; i++)
        {
            FloatingTextManager.Instance.Create(new FloatingTextManager.FloatingTextData { text = "+1" });
        }

        var layer = ui.Node.Find("_FloatingTextManager/UILayer")!;
        // Of the 80 texts asked for within one frame, 51 are in the layer, and a second later none
        // is left.
        Assert.Equal(51, layer.Children.Count);
        world.Play(1f);
        Assert.Empty(layer.Children);
    }

    [Fact]
    public void EachImageTellsItsTargetWhenItArrives()
    {
        var (arrivals, target) = (0, ui.Node.AddRect("Counter"));
        var images = FloatingImageManager.Instance;
        images.SetTarget("test", target);
        images.AddTargetListener("test", Count);
        images.Fly("gold", "test", new Vector2(100f, 100f), 2.5f, scaleDown: true);
        world.Play(.2f);
        Assert.Equal(0, arrivals);
        world.Play(5f);
        // The amount 2.5 leads to three calls of the listener, none of them within the first .2
        // seconds.
        Assert.Equal(3, arrivals);

        images.Fly("no such picture", "test", Vector2.Zero, 1f, scaleDown: true);
        // No time passes after this call, so for an unknown picture the listener is told at once,
        // and only once: 3 becomes 4.
        Assert.Equal(4, arrivals);
        images.RemoveTargetListener("test", Count);

        void Count() => arrivals++;
    }

    [Fact]
    public void AKindOfImageMayShowWhatTheCallerTellsAndIsUsedAgain()
    {
        var copies = new List<ToldView>();
        Templates.Add(FloatingImageManager.TemplateFolder + "test", () =>
        {
            var root = new RectNode("Test");
            // The list grows each time the template is built, which lets the test count how many
            // copies were made.
            copies.Add(root.Add(new ToldView()));
            return root;
        });
        foreach (var word in (string[])["first", "second"])
        {
            FloatingImageManager.Instance.Fly("test", Vector2.Zero, new Vector2(10f), 1f, scaleDown: true, word);
            world.Play(2f);
            // Assert.Single holds in the second round too, so the copy from the first flight was
            // taken again, and Init gave it the new word. The two seconds played before let the
            // first flight end.
            Assert.Equal(word, Assert.Single(copies).Told);
        }
    }

    public void Dispose() => world.Dispose();

    private sealed class ToldView : SceneComponent, FloatingImageManager.IFloatingImageView
    {
        public object? Told { get; private set; }

        public void Init(object? metadata) => Told = metadata;
    }
}
