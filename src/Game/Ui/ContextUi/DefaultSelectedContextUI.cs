/*
 * Builds a name with a sell button below it, and fills both for the entity it is lent to. Create
 * makes the nodes once, while OnShow runs at each showing and reads the entity's config. A click
 * only marks the selected camp object with isSellObject; the sale itself is not done here.
 */
using System.Numerics;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The name of a selected object with a button to sell it, for when no panel shows them.</summary>
public sealed class DefaultSelectedContextUI : ContextUIObject
{
    public const string Path = "Prefabs/ContextUI/DefaultSelectedUI";

    public required Label nameText { get; init; }

    public required Button sellButton { get; init; }

    public required Label sellText { get; init; }

    public static RectNode Create()
    {
        // With no size of its own, the root is a single point, and both children hang below it.
        var root = new RectNode("DefaultSelectedUI") { SizeDelta = Vector2.Zero };
        var name = Kit.Label(root, "", Theme.Type.CardName, 400f, 60f);
        name.Place().At(Corner.Center, Corner.Top, 0f, -60f);
        var sell = Kit.Button(root, Theme.Blue, "", 260f, 104f);
        sell.Place().At(Corner.Center, Corner.Top, 0f, -130f);
        root.Add(new DefaultSelectedContextUI { nameText = name, sellButton = sell.Button, sellText = sell.Text });
        return root;
    }

    /// <summary>
    /// Tied to the life of the node and not to showing, so a piece lent out many times still
    /// handles a click once.
    /// </summary>
    protected override void OnWake() => sellButton.Clicked += OnSellButtonClicked;

    protected override void OnDestroy() => sellButton.Clicked -= OnSellButtonClicked;

    protected override void OnShow()
    {
        var config = ConfigManager.Of(gameEntity);
        // Set both ways, since the node may have been hidden for the entity before.
        nameText.Node.Active = config.hasInfo;
        if (config.hasInfo)
        {
            nameText.Text = config.info.name;
        }

        var currency = config.hasObjectConfig ? config.objectConfig.sellCostCurrency : null;
        // Without a currency there is no button. A currency that is set also proves that
        // objectConfig exists, so its cost can be read below.
        sellButton.Node.Active = !string.IsNullOrEmpty(currency);
        if (sellButton.Node.Active)
        {
            sellText.Text = $"Sell {Constants.UI.RichTextSprites.GetCurrencyRichText(currency!)}{config.objectConfig.sellCost}";
        }
    }

    private static void OnSellButtonClicked()
    {
        // Takes the current selection, not gameEntity; with nothing selected the click does
        // nothing.
        if (Contexts.sharedInstance.game.selectedCampObjectEntity is { } selected)
        {
            selected.isSellObject = true;
        }
    }
}
