/*
 * Checks the purse, the level bar, the sale of a selected object, the tabs and the popups of the
 * camp. Tests change the wallet or an entity's components, or click a button found by its text,
 * and then step frames so that panels and popups can follow. TextsOf and Press both search the
 * active part of one panel found by PanelNode, and OpenPopups names the popups that are active.
 * Most waits are there for animations and delayed openings, so the number of frames belongs to
 * what is tested.
 */
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Ui;

/// <summary>The camp's panels over a running camp, seen and pressed as a player does.</summary>
public sealed class HudTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom: the game comes first, then the UI on
    /// Stage.Current, and the constructor enters the camp only when both exist.
    /// </summary>
    private readonly CampGame game = new();
    private readonly UIManager ui = UiScene.Create(Stage.Current);

    public HudTests() => game.Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThePurseShowsWhatThePlayerHas()
    {
        GameServices.Wallet.SetCurrency("gold", 123456);
        GameServices.Wallet.SetCurrency("gem", 2.5);
        GameServices.Wallet.SetCurrency("energy", 3);
        game.Frames(90);
        // The panel may show more than this, but each of these texts must be among its own.
        // "07:58" is a running clock, so it fits only the number of frames stepped above.
        Assert.Superset(new HashSet<string> { "123456", "2.5", "3", "07:58" }, TextsOf("currency_panel"));

        GameServices.Wallet.SetCurrency("energy", 6);
        game.Frame();
        Assert.Contains("FULL", TextsOf("currency_panel"));
    }

    [Fact]
    public void TheLevelRisesWhenTheBarPassesItsEnd()
    {
        Assert.Superset(new HashSet<string> { "0", "4/8" }, TextsOf("currency_panel"));
        // The bar starts at 4 of 8. Experience of 10 passes that end by 2, which makes level 1
        // with 2/17. Two frames later the old level must still be shown, because the bar has not
        // reached its end yet.
        game.Contexts.player.playerDataEntity!.ReplaceXp(10);
        game.Frames(2);
        Assert.Contains("0", TextsOf("currency_panel"));
        game.Frames(120);
        Assert.Superset(new HashSet<string> { "1", "2/17" }, TextsOf("currency_panel"));
    }

    [Fact]
    public void AFindOnItsWayToTheChestEndsWithTheOutpost()
    {
        game.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Frames(150);
        GameServices.Entity.CreateDropItem(game.Context.playerEntity!.position.value.Flat(), "drop_apple");
        GameTerminalCommands.Win();
        for (var i = 0; i < 300 && !IsAnythingFlying(); i++)
        {
            game.Frame();
        }

        // Something must really be in the air first, or the last check would pass without anything
        // ever having flown.
        Assert.True(IsAnythingFlying());
        game.Context.levelSessionEntity!.RemoveLevelCompleted();
        while (game.Context.gameState.currentState != GameState.Camp)
        {
            game.Frame();
        }

        game.Frame();
        Assert.False(IsAnythingFlying());

        // Where the FloatingImages node is missing the comparison gives false, which counts as
        // nothing flying.
        bool IsAnythingFlying() => ui.Node.Find("FloatingImages")?.Children.Any(static image => image.Active) == true;
    }

    [Fact]
    public void TheSelectedObjectIsTheOneThatIsSold()
    {
        var trees = game.Objects.Where(found => found is { id.value: "tree_1", isDeadObject: false }).ToArray();
        // The panel gets time to show the first tree before the second is selected, so a button
        // that kept its first object would sell the wrong one.
        trees[0].AddSelectedCampObject(false);
        game.Frames(30);
        trees[0].RemoveSelectedCampObject();
        trees[1].AddSelectedCampObject(false);
        game.Frames(30);
        var gold = GameServices.Wallet.GetCurrency("gold");

        Press("selected_object_panel", "Sell <sprite name=\"gold\">1\n<size=32>-1<sprite name=\"power\"></size>");
        game.Frames(30);

        Assert.Equal(gold + 1, GameServices.Wallet.GetCurrency("gold"));
        Assert.True(trees[0].isEnabled);
        Assert.False(trees[1].isEnabled);
        Assert.Empty(TextsOf("selected_object_panel"));
    }

    [Fact]
    public void OfSeveralTabsOnlyTheLastOneOpens()
    {
        Press("camp_panel", "Shop");
        game.Frames(30);
        // No frame runs between these two presses, so the second choice arrives while the first
        // still waits for the shop to make room.
        Press("camp_panel", "Drone");
        Press("camp_panel", "Crew");
        game.Frames(60);
        Assert.Equal(["minion_book_popup"], OpenPopups());
    }

    [Fact]
    public void ATabThatWasChosenBeforeThePlayerLeftStaysShut()
    {
        Press("camp_panel", "Shop");
        game.Frames(30);
        Press("camp_panel", "Drone");
        // The camp is entered again while the Drone tab is still waiting, and that wish must not
        // outlive it.
        game.Enter();
        game.Frames(60);
        Assert.Empty(OpenPopups());

        // Closing a popup is the moment at which a waiting tab could open, so an ordinary close
        // shows whether the old choice is still remembered.
        Press("camp_panel", "Shop");
        game.Frames(30);
        ui.HidePopup("shop_popup");
        game.Frames(60);
        Assert.Empty(OpenPopups());
    }

    [Fact]
    public void EscapeOpensTheMenuAndClosesIt()
    {
        Stage.Current.Keyboard.Press(Key.Escape);
        game.Frames(60);
        Assert.Equal(["settings_popup"], OpenPopups());
        Stage.Current.Keyboard.Press(Key.Escape);
        game.Frames(60);
        Assert.Empty(OpenPopups());
    }

    [Theory]
    [InlineData(1, "level_enter_popup")]
    [InlineData(0, "out_of_energy_popup")]
    public void PlayingNeedsEnergy(double energy, string popup)
    {
        GameServices.Wallet.SetCurrency("energy", energy);
        Press("camp_panel", "PLAY");
        // No frame is stepped after the press, so the popup has to count as active at once.
        Assert.Equal([popup], OpenPopups());
    }

    private IEnumerable<string> OpenPopups() => ui.GetPopups().Where(ui.IsActive);

    /// <summary>
    /// Being a set, this tells which texts are visible but not how often. Empty labels are left
    /// out, so a panel without words gives an empty set.
    /// </summary>
    private HashSet<string> TextsOf(string panel)
    {
        var labels = new List<Label>();
        PanelNode(panel).CollectInChildren(labels, includeInactive: false);
        return [.. labels.Select(label => label.Text).Where(text => text.Length > 0)];
    }

    /// <summary>The button with this text on it or below it.</summary>
    private void Press(string panel, string text)
    {
        var buttons = new List<Button>();
        PanelNode(panel).CollectInChildren(buttons, includeInactive: false);
        // Single throws if no active button or more than one carries the text, so a press can
        // never go to an arbitrary match.
        buttons.Single(button => HasText(button.Node, text)).Click();
    }

    private static bool HasText(SceneNode node, string text)
    {
        var labels = new List<Label>();
        node.CollectInChildren(labels);
        return labels.Exists(label => label.Text == text);
    }

    private SceneNode PanelNode(string id) => ui.Node.Find("Panels/" + id)!;
}
