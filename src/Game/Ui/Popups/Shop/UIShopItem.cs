using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One thing on offer, or a cloud where the player has not seen it yet.</summary>
public sealed class UIShopItem(Card card, RectNode lockContainer, Image silhouette, ListController amountList) : SceneComponent
{
    /// <summary>
    /// Looked up while the tile is constructed, so the card must already have its "Light" child by
    /// then.
    /// </summary>
    private readonly SceneNode light = card.Node.Find("Light")!;
    private readonly TutorialPlace place = card.Node.Add(new TutorialPlace(""));
    private readonly TutorialPlace buyPlace = card.Button.Node.Add(new TutorialPlace(""));
    private ConfigEntity? entity;
    private Action<ConfigEntity>? onClicked;

    public static UIShopItem Create(SceneNode parent)
    {
        var node = parent.AddRect("Item", 448f, 476f);
        var card = Kit.Card(node, "", 1, "shop", Theme.Green, "", null, isFree: true);
        card.Button.Node.Get<KelmButton>()!.wiggleIfDisabled = true;
        var amounts = Kit.Ground(card.Node, new PillPart(), 200f, 64f, isHitTarget: false, "Amounts").At(Corner.Bottom, 0f, 140f);
        amounts.Add(new HorizontalLayout { Alignment = Corner.Center, Padding = new Insets(18f, 0f) });
        amounts.Add(new ContentFitter(width: true, height: false));
        var list = amounts.Add(new ListController(() => UIShopItemInfoEntry.Create(amounts).Node));
        var locked = Kit.LockedCard(node, "Find one in the grove first");
        return node.Add(new UIShopItem(card, locked.Node, locked.Picture, list));
    }

    public void Set(ConfigEntity config, Action<ConfigEntity> onClicked)
    {
        (place.Id, buyPlace.Id) = ("shop_" + config.id.value, "buy_" + config.id.value);
        if (entity != config)
        {
            // The tile is about to stand for another thing, so input held by its button is let go
            // first. This has to happen before entity is overwritten, as the comparison needs the
            // old one.
            UiRoot.Of(Stage).Input.Release(card.Button.Node);
        }

        (entity, this.onClicked) = (config, onClicked);
        var isUnlocked = ShopHelper.IsUnlock(config);
        (card.Node.Active, lockContainer.Active) = (isUnlocked, !isUnlocked);
        // A locked thing needs only its silhouette. The hidden card keeps its former texts until
        // the tile is set to something unlocked.
        if (!isUnlocked)
        {
            silhouette.Sprite = ObjectPreview.PictureOf(config);
            return;
        }

        card.Name.Text = config.info.name;
        ObjectPreview.Show(card.Picture, config);
        // Things without an object config count as level 0, which hides the level together with
        // the node around its label.
        var level = config.hasObjectConfig ? config.objectConfig.level : 0;
        card.Level.Text = $"LVL{level}";
        card.Level.Node.Parent!.Active = level >= 1;
        // Hidden by default, so that a tile which showed a product before does not keep its
        // amounts beside an object's price.
        amountList.Node.Active = false;
        if (config.hasObjectConfig)
        {
            ShowPrice(config);
        }
        else if (config.hasIAPConfig)
        {
            ShowProduct(config.iAPConfig);
        }
    }

    protected override void OnWake() => card.Button.Button.Clicked += OnBuyButtonClicked;

    protected override void OnDestroy() => card.Button.Button.Clicked -= OnBuyButtonClicked;

    private void ShowPrice(ConfigEntity config)
    {
        // A price of 0 reads "Free" and turns the button gold with the light on; a price of 50
        // reads as the currency's rich text followed by 50.
        var (currency, price) = (config.objectConfig.buyCostCurrency!, ShopHelper.GetBuyCost(config.id.value));
        var isFree = price == 0;
        ShowButton(
            isFree ? "Free" : $"{Constants.UI.RichTextSprites.GetCurrencyRichText(currency)}{price}",
            GameServices.Wallet.CanAfford(currency, price),
            isFree);
    }

    private void ShowProduct(IAPConfig product)
    {
        ShowButton(product.defaultPrice ?? "", isInteractable: true, isFree: false);
        // Sums by id, so a product that gives the same id as 5 and again as 10 gets one entry of
        // 15.
        var contents = new Dictionary<string, double>();
        foreach (var (id, amount) in (product.rewardActions ?? []).SelectMany(action => ActionExtensions.GetActionContent(action)))
        {
            contents[id] = contents.GetValueOrDefault(id) + amount;
        }

        amountList.Node.Active = contents.Count > 0;
        amountList.ClearList();
        foreach (var (id, amount) in contents)
        {
            amountList.AddElement<UIShopItemInfoEntry>(entry => entry.Set(id, amount));
        }
    }

    private void ShowButton(string text, bool isInteractable, bool isFree)
    {
        card.Button.Text.Text = text;
        card.Button.Button.Interactable = isInteractable;
        card.Button.Node.Get<ButtonLook>()!.Colors = isFree ? Theme.Gold : Theme.Green;
        light.Active = isFree;
    }

    /// <summary>
    /// Set stores entity and callback together, so entity is not null once there is a callback.
    /// Before that, a click does nothing.
    /// </summary>
    private void OnBuyButtonClicked() => onClicked?.Invoke(entity!);
}
