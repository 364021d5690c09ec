/*
 * Checks what the UI says about a selected camp object, once through the panel with its card and
 * once through the info widget alone. Tests create an object, give it the selected component, let
 * some frames pass and then collect the active labels. Frame counts matter here: the card has its
 * labels before it begins to catch taps.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class SelectedObjectPanelTests
{
    /// <summary>Three lamp trees in a row stay three lamp trees.</summary>
    [Theory]
    [InlineData("tree_5", true)]
    [InlineData("tree_4", false)]
    [InlineData("lodge", false)]
    public void TheCardSaysWhatIsTheLastOfItsChain(string id, bool isLast)
    {
        using var game = new PopupGame();
        game.Ui.ShowPanel("selected_object_panel");
        GameServices.Entity.CreateCampObject(id, new Vector2Int(2, 2)).AddSelectedCampObject(false);
        game.Camp.Frames(15);
        var labels = new List<Label>();
        game.Ui.PanelLayer.Node.CollectInChildren(labels, includeInactive: false);
        Assert.Equal(isLast, labels.Exists(static label => label.Text == "Highest"));
    }

    [Theory]
    [InlineData("tree_1", "Sell\n1 Gold")]
    [InlineData("orb_ground_1", null)]
    public void TheWidgetTellsOfTheSelectedObjectOnly(string id, string? price)
    {
        // No panel shows this widget, so the test itself calls OnAppear before the selection and
        // OnDisappear at the end.
        using var game = new PopupGame();
        var widget = ObjectInfoLayout.Create(game.Ui.Node);
        widget.OnAppear(null!);
        Assert.Empty(Texts());
        var thing = GameServices.Entity.CreateCampObject(id, new Vector2Int(2, 2));
        thing.AddSelectedCampObject(false);
        game.Camp.Frames(2);
        // The price is the third label; an object that cannot be sold shows two.
        Assert.Equal(price is null ? 2 : 3, Texts().Count);
        // Find gives null when no label begins with "Sell", so a null price demands that there is
        // none.
        Assert.Equal(price, Texts().Find(static text => text.StartsWith("Sell", StringComparison.Ordinal)));
        thing.RemoveSelectedCampObject();
        game.Camp.Frames(2);
        Assert.Empty(Texts());
        widget.OnDisappear(null!);

        // Collects anew at each call and leaves out inactive labels, so a hidden widget counts as
        // empty.
        List<string> Texts()
        {
            var labels = new List<Label>();
            widget.Node.CollectInChildren(labels, includeInactive: false);
            return [.. labels.Select(static label => label.Text)];
        }
    }

    /// <summary>Two quick taps on a tree low on the screen open the card under the finger. They must not sell the tree.</summary>
    [Fact]
    public void TheCardLetsTheSecondOfTwoTapsThrough()
    {
        using var game = new PopupGame();
        game.Ui.ShowPanel("selected_object_panel");
        var tree = GameServices.Entity.CreateCampObject("tree_1", new Vector2Int(2, 2));
        tree.AddSelectedCampObject(false);
        game.Camp.Frames(15);
        var labels = new List<Label>();
        game.Ui.PanelLayer.Node.CollectInChildren(labels, includeInactive: false);
        // The labels are already there after 15 frames, though the card does not catch taps yet;
        // without a "Sell" label this line would throw.
        var sell = (RectNode)labels.Find(label => label.Text.StartsWith("Sell", StringComparison.Ordinal))!.Node;
        // After 15 frames a tap in the middle of the label still goes through to the camp. After
        // 30 more, 45 in all, the same point belongs to the UI.
        Assert.False(Stage.Current.Pointers.IsOverUi(sell.PointAt(new Vector2(.5f))));

        game.Camp.Frames(30);
        Assert.True(Stage.Current.Pointers.IsOverUi(sell.PointAt(new Vector2(.5f))));
    }
}
