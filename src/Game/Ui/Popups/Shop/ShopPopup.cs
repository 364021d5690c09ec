/*
 * Shows the shop as tabs over a grid of offers. InitializeMap sorts the offers of the game data
 * into one list per category, and a tab's index is also the index into that map. ShowTab turns to
 * a page from its top, while UpdateContent refills the page in place and also serves changes of
 * currency and store. Buying an object sends an action and hides the shop for a moment; buying a
 * product goes to the shop service.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Sells objects for the game's currencies and products for real money, on one page for each category of the game data.</summary>
public sealed class ShopPopup() : GamePopup<ShopPopupProperties>(Id), IAnyCurrencyListener
{
    public const string Id = "shop_popup";

    /// <summary>Pages, counted from 0 in the order of the game data.</summary>
    public const int Coins = 2;
    /// <summary>
    /// Must match the position of the category in the game data, as it decides where the closed
    /// store appears.
    /// </summary>
    public const int Gems = 3;

    /// <summary>A bought object is shown in the camp before the shop comes back.</summary>
    private const float TimeAway = 1f;

    private PopupFrame window = null!;
    private ListController tabListController = null!;
    private ListController contentListController = null!;
    private GridLayout gridLayoutGroup = null!;
    private ScrollArea scrollArea = null!;
    private RectNode closedStore = null!;
    /// <summary>
    /// One list for each category, in the order of the titles. Filled by InitializeMap, which has
    /// to run before a page is shown.
    /// </summary>
    private List<ConfigEntity>[] entityCategoryMap = [];
    private int lastSelectedTabIndex;
    /// <summary>
    /// Set only while the shop is hidden after a purchase.
    /// </summary>
    private Tween? pendingReappear;

    public override bool OverridePanels => true;

    /// <summary>The purse stays in sight.</summary>
    public override IReadOnlyList<PopupPanels> PopupPanels => PursePanels.Raised();

    private static ShopCategory Categories => ConfigManager.Of("shop_data").shopCategory;

    /// <summary>An open shop turns to the page; one that is closing or away for a moment comes back with it.</summary>
    public static void Open(int page = 0)
    {
        // The order matters: the popup is looked up by its id only after it is known to be open.
        // While the shop is hidden or closing it goes through ShowPopup instead.
        if (UIManager.Instance is { } ui && ui.PopupLayer.IsOpen(Id) && ui.IsActive(Id) && ui.PopupLayer.GetPopups()[Id] is ShopPopup shop)
        {
            shop.ShowTab(page);
            return;
        }

        UIManager.Instance?.ShowPopup(Id, new ShopPopupProperties { index = page });
    }

    /// <summary>
    /// Refills the page without going back to the top, so the player keeps the place in the list
    /// after paying.
    /// </summary>
    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) =>
        UpdateContent(lastSelectedTabIndex);

    protected override void Build()
    {
        window = ListWindow.Create(Node, 1033f, "Shop", Close);
        var tabs = window.Node.AddRect("Tabs").FillTop(177f, 80f);
        tabs.Add(new HorizontalLayout { Spacing = 14f, Alignment = Corner.Bottom });
        tabListController = tabs.Add(new ListController(() => UIShopTab.Create(tabs).Node));

        scrollArea = ListWindow.AddList(window, 250f, 0f);
        var items = scrollArea.Content.AddRect("Items", 930f);
        gridLayoutGroup = items.Add(
            new GridLayout { CellSize = new(448f, 476f), Columns = 2, Spacing = Theme.Space.Medium, RowSpacing = Theme.Space.Large });
        items.Add(new ContentFitter());
        closedStore = ClosedStore.Create(scrollArea.Content);
        contentListController = items.Add(new ListController(() => UIShopItem.Create(items).Node));
    }

    /// <summary>
    /// Paired with OnDestroy: the service outlives the popup, and a handler left behind would keep
    /// it alive and be called on it.
    /// </summary>
    protected override void OnWake() => GameServices.Shop.OnStoreUpdate += ShopUpdate;

    protected override void OnDestroy() => GameServices.Shop.OnStoreUpdate -= ShopUpdate;

    protected override void OnBeforeAppear()
    {
        // The map comes first, since both the number of tabs and the first page are read from it.
        // The tabs come before ShowTab, which marks the selected one.
        InitializeMap();
        Listen(Contexts.sharedInstance.player.PlayerData());
        tabListController.CreateList<UIShopTab>(entityCategoryMap.Length, (index, tab) => tab.Set(index, OnTabClicked));
        ShowTab(Properties?.index ?? 0);
        CancelReappearing();
        gridLayoutGroup.Alignment = AppServices.Tutorial.IsGroupCompleted("FirstLootOpen") ? Corner.Top : Corner.TopLeft;
    }

    /// <summary>
    /// Otherwise a shop that was closed within the moment away would switch its node on again.
    /// </summary>
    protected override void OnBeforeDisappear() => CancelReappearing();

    /// <summary>
    /// A negative limit means no limit. With a limit of 1 the product is offered at 0 purchases and
    /// gone at 1, and a limit of 0 never offers it.
    /// </summary>
    private static bool IsPurchasable(ConfigEntity product) =>
        product.iAPConfig.purchasableLimit < 0
        || Contexts.sharedInstance.player.PlayerData().GetPurchaseAmount(product.id.value) < product.iAPConfig.purchasableLimit;

    private void InitializeMap()
    {
        var categories = Categories;
        entityCategoryMap = new List<ConfigEntity>[categories.title.Length];
        for (var i = 0; i < entityCategoryMap.Length; i++)
        {
            var offers = new List<ConfigEntity>();
            // A tag without entities may give null, which counts as an empty list.
            foreach (var entity in categories.tagList[i].SelectMany(tag => ObjectTagLookup.GetEntitiesWithTag(tag) ?? []))
            {
                if (entity.hasObjectConfig && !string.IsNullOrEmpty(entity.objectConfig.buyCostCurrency))
                {
                    offers.Add(entity);
                }

                // Products for money are left out altogether when the service cannot sell, which
                // is what makes room for the closed store.
                if (GameServices.Shop.CanSell && entity is { hasIAPConfig: true, iAPConfig.showInShop: true } && IsPurchasable(entity))
                {
                    offers.Add(entity);
                }
            }

            // The sort is stable: offers that IsUnlock ranks alike keep the order of the game
            // data.
            entityCategoryMap[i] = [.. offers.OrderByDescending(ShopHelper.IsUnlock)];
        }
    }

    /// <summary>
    /// The index is not checked here and must be one of the categories.
    /// </summary>
    private void ShowTab(int index)
    {
        scrollArea.Offset = 0f;
        UpdateContent(index);
        ListWindow.PlayEntrance(contentListController);
    }

    private void UpdateContent(int index)
    {
        // Stored before UpdateTabs, which marks the tab by this field. Later refreshes and the
        // purchase action read it too.
        lastSelectedTabIndex = index;
        UpdateTabs();
        window.Ribbon.Title = Categories.title[index];
        var offers = entityCategoryMap[index];
        // Needs both the page of gems and a service that cannot sell; on other pages the notice
        // stays hidden.
        closedStore.Active = index == Gems && !GameServices.Shop.CanSell;
        contentListController.CreateList<UIShopItem>(offers.Count, (i, item) => item.Set(offers[i], OnBuyButtonClicked));
    }

    private void UpdateTabs()
    {
        var tabs = tabListController.GetElements();
        for (var i = 0; i < tabs.Count; i++)
        {
            tabs[i].Get<UIShopTab>()!.SetSelected(i == lastSelectedTabIndex);
        }
    }

    /// <summary>
    /// What can be sold and what has reached its limit may have changed, so the map is built again
    /// before the page is refilled.
    /// </summary>
    private void ShopUpdate(object? sender, EventArgs arguments)
    {
        InitializeMap();
        UpdateContent(lastSelectedTabIndex);
    }

    private void OnTabClicked(int index)
    {
        // A tap on the open tab neither scrolls nor reports.
        if (index == lastSelectedTabIndex)
        {
            return;
        }

        var title = Categories.title[index];
        Report(title + "_tab");
        AnalyticsUtils.SendStoreFunnelEvent(title, "tabClicked", null, "shop");
        ShowTab(index);
    }

    private void OnBuyButtonClicked(ConfigEntity entity)
    {
        Report("buy");
        // Object config is asked first, so an entity that has both kinds is bought as an object.
        if (entity.hasObjectConfig)
        {
            Contexts.sharedInstance.action.CreateEntity().AddBuyObject(entity.id.value, Categories.title[lastSelectedTabIndex]);
            // An earlier call is dropped before a new one is planned, so at most one is pending
            // and the full second counts from the last purchase.
            CancelReappearing();
            Node.Active = false;
            pendingReappear = Stage.Tweens.Call(TimeAway, Reappear);
        }
        else if (entity.hasIAPConfig)
        {
            AnalyticsUtils.SendStoreFunnelEvent("iap", "itemClicked", entity.id.value, "shop");
            GameServices.Shop.Purchase(entity.iAPConfig.bundleId);
        }
    }

    private void Reappear()
    {
        pendingReappear = null;
        Node.Active = true;
    }

    /// <summary>
    /// Does nothing when no call is pending, so it can be used freely on opening, closing and
    /// buying.
    /// </summary>
    private void CancelReappearing()
    {
        pendingReappear?.Cancel();
        pendingReappear = null;
    }
}

/// <summary>The page of the shop that opens.</summary>
public sealed class ShopPopupProperties : PopupProperties
{
    /// <summary>
    /// Counted from 0; left unset it opens the first page.
    /// </summary>
    public int index;
}
