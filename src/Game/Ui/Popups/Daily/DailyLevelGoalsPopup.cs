using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>All rewards for the wins of the day, those of the boost beside the free ones.</summary>
public sealed class DailyLevelGoalsPopup() : GamePopup(Id), IDailyLevelGoalsListener, IAnyVIPBoostListener, IStepped
{
    public const string Id = "daily_level_goals_popup";

    private const float Margin = 44f;
    private const float Width = 945f;
    private const float ListTop = 524f;

    private Label remainingTimeText = null!;
    private Label expireTimerText = null!;
    private Label progressionText = null!;
    private Label winsText = null!;
    private Label vipInfoText = null!;
    private Bar progressionSlider = null!;
    private ListController listController = null!;
    private RectNode vipPassNotPurchasedContainer = null!;
    private RectNode vipPassPurchasedContainer = null!;
    private RectNode strip = null!;
    private RectNode free = null!;
    private RectNode boost = null!;
    private RectNode view = null!;
    private SceneNode[] progressionContainer = [];
    private bool updateVIPPassTimer;
    private int shownSeconds;

    private static PlayerEntity Player => Contexts.sharedInstance.player.PlayerData();

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public void OnDailyLevelGoals(PlayerEntity entity, int wins, Dictionary<string, bool> isVIPRewardClaimed, Dictionary<string, bool> isFreeRewardClaimed) =>
        UpdateContent();

    public void OnAnyVIPBoost(PlayerEntity entity, long expireDate) => UpdateContent();

    public void Step()
    {
        var seconds = (int)DailyLevelGoalHelper.GetTimeLeft();
        if (seconds == shownSeconds)
        {
            return;
        }

        shownSeconds = seconds;
        remainingTimeText.Text = DailyLevelGoalHelper.GetRemainingTime();
        if (updateVIPPassTimer && Player.hasVIPBoost && Player.vIPBoost.expireDate - GameServices.TimeService.GetServerTime() is >= 0 and var left)
        {
            expireTimerText.Text = UIUtils.FormatTime(left);
        }
    }

    protected override void Build()
    {
        var window = ListWindow.Create(Node, 1033f, "Daily wins", Close);
        winsText = Kit.Label(window.Node, "", Theme.Type.Small with { Size = 36f, Color = Theme.White }, 620f, 58f, Corner.Left);
        winsText.Place().At(Corner.TopLeft, Margin + 8f, -84f);
        var pill = Kit.Panel(window.Node, 250f, 58f, 29f).At(Corner.TopRight, -Margin, -84f);
        Kit.Icon(pill, "clock", 72f).Place().At(Corner.Left, Corner.Center, 8f);
        remainingTimeText = Kit.Label(pill, "", Theme.Type.Small with { Color = Theme.White, Outline = Theme.Ink }, 190f, 58f);
        remainingTimeText.Place().At(Corner.Right, -8f);
        (progressionSlider, progressionText) = Kit.TextBar(window.Node, Theme.GoldFill, Width, 50f, 0f, "");
        progressionSlider.Place().At(Corner.Top, 0f, -160f);
        progressionContainer = [winsText.Node, progressionSlider.Node];
        BuildStrip(window.Node);

        free = Kit.Label(window.Node, "Free", Theme.Type.Amount with { Size = 40f }, 372f, 50f)
            .Place().At(Corner.TopLeft, Margin + UIDailyLevelGoalItem.FreeLeft, -464f);
        boost = Kit.Label(window.Node, "<sprite name=vip>  Boost", Theme.Type.Amount with { Size = 40f, Color = Theme.Number }, 372f, 50f)
            .Place().At(Corner.TopRight, -Margin - UIDailyLevelGoalItem.Inset, -464f);

        view = window.Node.AddRect("Tiers").Fill(22f, ListTop, 22f, 26f);
        var list = Kit.ScrollArea(view, 22f, new Insets(22f, 10f, 22f, 30f));
        listController = list.Content.Add(new ListController(() => UIDailyLevelGoalItem.Create(list.Content)));
        ListWindow.Fit(window, list);
        window.RaiseClose();
    }

    protected override void OnBeforeAppear()
    {
        Listen(Player);
        vipInfoText.Text = $"Grab a VIP Boost to get amazing rewards for the next {GeneralVariablesConfig.Instance.vipBoostDay} days!";
        UpdateContent();
        GameServices.Shop.OnStoreUpdate += OnStoreUpdate;
        SceneAttachment.AddPauseListener(OnPause);
    }

    protected override void OnBeforeDisappear()
    {
        GameServices.Shop.OnStoreUpdate -= OnStoreUpdate;
        SceneAttachment.RemovePauseListener(OnPause);
    }

    private void BuildStrip(RectNode frame)
    {
        strip = Kit.Ground(frame, new RowPart(IsOffer: true), Width, 190f, isHitTarget: false, "Boost").At(Corner.Top, 0f, -244f);
        vipPassNotPurchasedContainer = strip.AddRect("Offer").Fill();
        Kit.Picture(vipPassNotPurchasedContainer, "vip_pass", 230f, 150f).Place().At(Corner.Left, 24f);
        vipInfoText = Kit.Label(vipPassNotPurchasedContainer, "", Theme.Type.Small with { Color = Theme.White, Outline = Theme.Ink }, 410f, 160f, Corner.Left, wraps: true);
        vipInfoText.Place().At(Corner.Left, 270f);
        Kit.Button(vipPassNotPurchasedContainer, Theme.Gold, "GET", 206f, 112f, VIPPassPopup.Open).Place().At(Corner.Right, -24f);

        vipPassPurchasedContainer = strip.AddRect("Running").Fill();
        Kit.Icon(vipPassPurchasedContainer, "vip", 140f).Place().At(Corner.Left, 60f);
        expireTimerText = Kit.Label(vipPassPurchasedContainer, "", Theme.Type.Title with { Color = Theme.Timer, LowerColor = null }, 640f, 100f);
        expireTimerText.Place().At(Corner.Right, -60f);
    }

    private void UpdateContent()
    {
        var hasPass = GameServices.Shop.hasVIPPass;
        updateVIPPassTimer = hasPass && GameServices.TimeService.IsConnected;
        if (hasPass && !updateVIPPassTimer)
        {
            expireTimerText.Text = "No Internet Connection";
        }

        shownSeconds = -1;
        ShowBoost(hasPass || GameServices.Shop.CanSell);
        vipPassNotPurchasedContainer.Active = !hasPass;
        vipPassPurchasedContainer.Active = hasPass;
        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);
        listController.CreateList<UIDailyLevelGoalItem>(tiers.Length, (index, item) => item.Set(tiers[index]));

        var current = DailyLevelGoalHelper.GetCurrentTier();
        var progress = DailyLevelGoalHelper.GetCurrentTierProgress();
        var goal = current is null ? 0 : ConfigManager.Of(current).dailyLevelGoalConfig.goal;
        progressionText.Text = $"{progress}/{goal}";
        winsText.Text = $"{progress} of {goal} wins to the next reward";
        progressionSlider.Value = goal == 0 ? 0f : (float)progress / goal;
        foreach (var node in progressionContainer)
        {
            node.Active = current is not null;
        }
    }

    /// <summary>Where nothing is sold for money the boost and its rewards are not spoken of, and the list moves up.</summary>
    private void ShowBoost(bool isOffered)
    {
        strip.Active = boost.Active = free.Active = isOffered;
        view.Fill(22f, isOffered ? ListTop : ListTop - 270f, 22f, 26f);
    }

    private void OnStoreUpdate(object? sender, EventArgs arguments) => UpdateContent();

    /// <summary>The boost may have run out meanwhile.</summary>
    private void OnPause(bool isPaused)
    {
        if (!isPaused)
        {
            GameServices.TimeService.CheckServerTime(_ => UpdateContent(), _ => UpdateContent());
        }
    }
}
