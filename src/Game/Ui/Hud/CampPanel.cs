/*
 * Builds the lower edge of the camp's screen and sees to it that its tabs open one popup at a
 * time. Build makes the buttons, and OnInitialized, which needs them, ties each tab to a popup. A
 * tap on a tab ends in SetTab, which opens the popup at once or, if another tab's popup is
 * current, notes the choice in nextPopup and asks UIManager to hide the old one. OnPopupClosed
 * then opens what was noted. The play button stands outside of this and opens its popups directly.
 */
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// The lower edge of the camp's screen: the way into a level, and four tabs of which one popup at a time is open.
/// </summary>
public sealed class CampPanel() : GamePanel(Id)
{
    public const string Id = "camp_panel";

    private const string Screen = nameof(CampPanel);
    private const float FirstTab = 104f;
    private const float TabDistance = 150f;

    /// <summary>In the order in which an open one is looked for.</summary>
    private readonly Dictionary<Button, PopupData> tabButtons = [];

    private Button shopButton = null!;
    private Button bookButton = null!;
    private Button droneButton = null!;
    private Button settingsButton = null!;
    private Label outpost = null!;
    private RectNode playLight = null!;
    private TabLight selectedButtonBg = null!;
    /// <summary>
    /// The tab popup taken to be open, or null. Popups opened from elsewhere are not noted here.
    /// </summary>
    private PopupData? currentPopup;
    /// <summary>
    /// Waits for the current popup to close; OnPopupClosed uses it up, and leaving the screen drops
    /// it.
    /// </summary>
    private PopupData? nextPopup;

    protected override void Build()
    {
        selectedButtonBg = TabLight.Create(Node);
        shopButton = AddTab(0, "shop", "Shop", Constants.UI.SHOP_BADGE_ID);
        bookButton = AddTab(1, "book", "Crew", Constants.UI.BOOK_BADGE_ID);
        droneButton = AddTab(2, "drone", "Drone", Constants.UI.DRONE_BADGE_ID);
        settingsButton = AddTab(3, "settings", "Menu", badgeId: null);
        settingsButton.Node.Add<EscapeKey>();
        shopButton.Clicked += OnShopButtonClicked;
        bookButton.Clicked += OnBookButtonClicked;
        droneButton.Clicked += OnDroneButtonClicked;
        settingsButton.Clicked += OnSettingsButtonClicked;

        var images = FloatingImageManager.Instance;
        shopButton.Node.Add(new TutorialPlace("shop_button"));
        droneButton.Node.Add(new TutorialPlace("drone_button"));
        // PlaceTabs reads all four button fields, so the locks are made only after the last
        // AddTab. The settings tab gets no lock.
        Node.Add(LockedButton.Create(shopButton.Place(), FeatureLock.Feature.Shop, PlaceTabs));
        Node.Add(LockedButton.Create(bookButton.Place(), FeatureLock.Feature.MinionBook, PlaceTabs));
        Node.Add(LockedButton.Create(droneButton.Place(), FeatureLock.Feature.DroneUpgrade, PlaceTabs));
        images.SetTarget("drone_button", droneButton.Place());
        images.SetTarget(Constants.Currencies.UPGRADE_POINT, droneButton.Place());
        images.SetTarget("drop", droneButton.Place());
        droneButton.Node.GetInChildren<Image>()!.Node.Add(new FloatingImageReachScaler("drone_button"));
        AddPlayButton();
        Node.Add<NextMoveHand>();
    }

    protected override void OnInitialized()
    {
        tabButtons.Add(settingsButton, new PopupData(SettingsPopup.Id, SettingsPopup.Open));
        tabButtons.Add(droneButton, new PopupData(DronePopup.Id, DronePopup.Open));
        tabButtons.Add(bookButton, new PopupData(MinionBookPopup.Id, MinionBookPopup.Open));
        // Wrapped because ShopPopup.Open can also be given a section to open at, while a tab's
        // action takes no argument.
        tabButtons.Add(shopButton, new PopupData(ShopPopup.Id, static () => ShopPopup.Open()));
    }

    protected override void OnBeforeAppear()
    {
        UIManager.Instance!.OnPopupClosed += OnPopupClosed;
        selectedButtonBg.Hide();
        // Starts from no tab; OnAfterAppear sets it again if one of the popups is still open.
        currentPopup = null;
        ShowPlayLight();
        // Names the level to be played next: with 0 completed levels it reads "Outpost 1".
        outpost.Text = $"Outpost {Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount + 1}";
    }

    /// <summary>A tab's popup may have stayed open while the panel was away.</summary>
    protected override void OnAfterAppear()
    {
        foreach (var (button, popup) in tabButtons)
        {
            if (UIManager.Instance!.IsActive(popup.id))
            {
                selectedButtonBg.MoveTo(button.Place());
                // Noted without opening anything, so that a tap on another tab knows it has to
                // close this one first.
                currentPopup = popup;
                return;
            }
        }
    }

    /// <summary>What was to open next has no place outside the camp.</summary>
    protected override void OnBeforeDisappear()
    {
        UIManager.Instance!.OnPopupClosed -= OnPopupClosed;
        // The close event is no longer heard from here on, so a choice left behind would open at
        // some later close, after the panel has come back.
        nextPopup = null;
    }

    private void OnClicked()
    {
        AnalyticsUtils.SendUIEvent("play", Screen);
        // Only asks whether there is one unit of energy; none is taken here.
        if (GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, 1))
        {
            LevelEnterPopup.Open();
        }
        else
        {
            OutOfEnergyPopup.Open();
        }
    }

    private void OnShopButtonClicked()
    {
        SetTab(shopButton);
        AnalyticsUtils.SendUIEvent("shop", Screen);
        AnalyticsUtils.SendStoreFunnelEvent("minions", "storeOpen", null, Id);
    }

    private void OnBookButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("book", Screen);
        SetTab(bookButton);
    }

    private void OnDroneButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("drone", Screen);
        SetTab(droneButton);
    }

    private void OnSettingsButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("settings", Screen);
        SetTab(settingsButton);
    }

    /// <summary>Another tab's popup has to close first; until then the last choice counts.</summary>
    private void SetTab(Button button)
    {
        var popup = tabButtons[button];
        // A second tap on the tab whose popup is current neither reopens nor closes it. The ids
        // are compared, and with no current popup the test fails and the method goes on.
        if (currentPopup?.id == popup.id)
        {
            return;
        }

        if (currentPopup is not null)
        {
            // Has to be set before HidePopup: the close may be reported within that call, and
            // OnPopupClosed must then find the choice.
            nextPopup = popup;
            UIManager.Instance!.HidePopup(currentPopup.id);
        }
        else
        {
            ShowPopup(popup);
        }

        // The light goes to the new tab at once, even if its popup still waits for the old one to
        // close.
        selectedButtonBg.MoveTo(button.Place());
    }

    private void ShowPopup(PopupData popup)
    {
        popup.open();
        currentPopup = popup;
    }

    /// <summary>PLAY calls from the first merge to the first win.</summary>
    private void ShowPlayLight() => playLight.Active =
        AppServices.Tutorial.IsGroupCompleted(TutorialStepID.Group.GAME_START) && !GameServices.Tutorial.IsTutorialLevelPlayed();

    /// <summary>
    /// Hears of each popup that closes, not only those of the tabs. The play light is checked for
    /// all of them, and the rest runs only for the current tab popup.
    /// </summary>
    private void OnPopupClosed(string id)
    {
        ShowPlayLight();
        if (currentPopup?.id != id)
        {
            return;
        }

        if (nextPopup is { } next)
        {
            // The light stays as it is, since SetTab has already moved it to this tab.
            ShowPopup(next);
            nextPopup = null;
        }
        else
        {
            currentPopup = null;
            selectedButtonBg.MoveTo(null);
        }
    }

    /// <summary>Those that are hidden leave no gaps.</summary>
    private void PlaceTabs()
    {
        var left = FirstTab;
        // A hidden tab is given a place too but takes no width. With the book hidden, the shop
        // stands at 104, the book and the drone both at 254, and the settings at 404.
        foreach (var button in (ReadOnlySpan<Button>)[shopButton, bookButton, droneButton, settingsButton])
        {
            button.Place().At(Corner.BottomLeft, Corner.Center, left, 148f);
            left += button.Node.Active ? TabDistance : 0f;
        }
    }

    private Button AddTab(int index, string icon, string name, string? badgeId)
    {
        var button = Kit.RoundButton(Node, Theme.Blue, icon, 128f, name);
        // The places with all tabs shown: 104, 254, 404 and 554. PlaceTabs works out the same
        // ones, so the height 148 has to agree in both.
        button.Place().At(Corner.BottomLeft, Corner.Center, FirstTab + (TabDistance * index), 148f);
        if (badgeId is not null)
        {
            button.Node.Add(new NotificationBadgeElement(Kit.Badge(button.Place()), badgeId) { isExclamationMark = badgeId == Constants.UI.DRONE_BADGE_ID });
        }

        return button;
    }

    private void AddPlayButton()
    {
        playLight = Kit.Ground(Node, new GlowPart(new Gradient("#ffe79ae0, #ffdc6c90 .55, #ffdc6c00")), 620f, 420f, isHitTarget: false);
        // 195 is half of the button's width of 390. Both are placed by their middle, so the
        // button's right side keeps ScreenEdge from the screen's edge and the light lies centred
        // on it.
        playLight.At(Corner.BottomRight, Corner.Center, -Theme.Space.ScreenEdge - 195f, 152f);
        playLight.Add<Breathing>();
        var play = Kit.Button(Node, Theme.Gold, "PLAY", 390f, 176f, OnClicked);
        play.Place().At(Corner.BottomRight, Corner.Center, -Theme.Space.ScreenEdge - 195f, 152f);
        play.Node.Add(new TutorialPlace("play_button"));
        // Keeps a strip of 44 free, which is the height of the outpost label below.
        play.Text.Place().Fill(20f, 0f, 20f, 44f);
        outpost = Kit.Label(play.Text.Node.Parent!, "", Theme.Type.Small with { Color = Theme.Gold.TextOutline }, 340f, 44f);
        outpost.Place().At(Corner.Bottom, 0f, 22f);
    }

    /// <summary>
    /// The id must be the one under which UIManager knows the popup, as it is used to hide it, to
    /// ask whether it is active and to recognise its close.
    /// </summary>
    private sealed record PopupData(string id, Action open);
}
