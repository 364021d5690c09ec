/*
 * Shows the day's win goals in one of three states: rewards waiting to be claimed, progress in the
 * current tier, or a countdown when neither is left. Build creates the widgets, and UpdateContent
 * alone picks the state and fills them from DailyLevelGoalHelper and the shop. It runs when the
 * panel appears, when the goals change and when the store updates. Step touches nothing but the
 * countdown, and only while UpdateContent has left isUpdateTimer set.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The wins of the day beside the camp, and the way to their rewards.</summary>
public sealed class DailyLevelGoalsPanel() : GamePanel(Id), IDailyLevelGoalsListener, IStepped
{
    public const string Id = "daily_level_goals";

    private readonly Sprite vipPassEnabledIcon = Pictures.Get("vip");
    private readonly Sprite vipPassDisabledIcon = Pictures.Get("vip_off");
    private Label progressText = null!;
    private Label moreAvailableText = null!;
    private Bar progressSlider = null!;
    private Image vipPassIcon = null!;
    private Badge badge = null!;
    private Shape ground = null!;
    private UIState stateManager = null!;
    private bool isUpdateTimer;
    /// <summary>
    /// The whole second last written to the countdown, or -1 to make the next Step write it
    /// whatever the time.
    /// </summary>
    private int shownSeconds;

    public void OnDailyLevelGoals(PlayerEntity entity, int wins, Dictionary<string, bool> isVIPRewardClaimed, Dictionary<string, bool> isFreeRewardClaimed) =>
        UpdateContent();

    public void Step()
    {
        // The cast drops the fraction, so the text is rebuilt once a second and not at each step:
        // 59.9 and 59.1 both count as 59.
        if (isUpdateTimer && (int)DailyLevelGoalHelper.GetTimeLeft() is var seconds && seconds != shownSeconds)
        {
            shownSeconds = seconds;
            moreAvailableText.Text = $"More Available in\n<size=46>{DailyLevelGoalHelper.GetRemainingTime()}</size>";
        }
    }

    protected override void Build()
    {
        var panel = Kit.Panel(Node, 290f, 150f).At(Corner.TopRight, -Theme.Space.ScreenEdge, -208f);
        Node.Add(LockedButton.Create(panel, FeatureLock.Feature.LevelChallenge));
        ground = panel.Get<Shape>()!;
        var name = Kit.Label(panel, "Daily wins", Theme.Type.Small with { Size = 36f, Color = Theme.White, Outline = Theme.Ink }, 260f, 48f);
        name.Place().At(Corner.Top, 0f, -16f);
        (progressSlider, progressText) = Kit.FigureBar(panel, Theme.GoldFill, 150f, 20f, 40f);
        progressSlider.Place().At(Corner.BottomLeft, 28f, 18f);
        var claim = Kit.Label(panel, "Claim!", Theme.Type.Amount with { Size = 46f, Color = Theme.Number }, 200f, 56f);
        claim.Place().At(Corner.TopLeft, 22f, -70f);
        var gift = Kit.Icon(panel, "gift", 88f);
        gift.Place().At(Corner.TopLeft, Corner.Center, 234f, -94f);
        moreAvailableText = Kit.Label(panel, "", Theme.Type.Small with { Size = Theme.Type.Smallest, Color = Theme.Timer, Outline = Theme.Ink }, 276f, 116f);
        moreAvailableText.Place().At(Corner.Center, 0f, 2f);
        vipPassIcon = Kit.Icon(panel, "vip_off", 56f);
        vipPassIcon.Place().At(Corner.TopLeft, Corner.Center, 8f, -8f);
        badge = Kit.Badge(panel);

        var button = Kit.AddButton(panel, ground);
        button.Clicked += OnOpenButtonClicked;
        // Each state names the nodes that belong to it, so the title and the gift are listed
        // twice. The names must match the strings UpdateContent passes to SetState.
        stateManager = panel.Add(new UIState(
            new("claim", name.Node, claim.Node, gift.Node), new("active", name.Node, progressSlider.Node, gift.Node), new("finished", moreAvailableText.Node)));
    }

    protected override void OnBeforeAppear()
    {
        Listen(Contexts.sharedInstance.player.PlayerData());
        UpdateContent();
        GameServices.Shop.OnStoreUpdate += OnStoreUpdate;
    }

    /// <summary>
    /// Pairs with the subscription in OnBeforeAppear. Without it the shop would go on calling a
    /// hidden panel, and each new appearance would add one more call per update.
    /// </summary>
    protected override void OnAfterDisappear() => GameServices.Shop.OnStoreUpdate -= OnStoreUpdate;

    private void OnStoreUpdate(object? sender, EventArgs arguments) => UpdateContent();

    private void UpdateContent()
    {
        var current = DailyLevelGoalHelper.GetCurrentTier();
        var waiting = DailyLevelGoalHelper.CountClaims();
        // Waiting rewards come before all else: with 2 to claim and no tier left the state is
        // "claim", and the countdown stays off as well.
        stateManager.SetState(waiting > 0 ? "claim" : current is null ? "finished" : "active");
        (isUpdateTimer, shownSeconds) = (waiting == 0 && current is null, -1);
        ground.Part = new PanelPart(IsLit: waiting > 0);
        badge.SetCount(waiting);
        vipPassIcon.Node.Active = GameServices.Shop.CanSell || GameServices.Shop.hasVIPPass;
        vipPassIcon.Sprite = GameServices.Shop.hasVIPPass ? vipPassEnabledIcon : vipPassDisabledIcon;
        // Without a tier the bar and its text keep their old values, which does not show, since
        // only "active" includes the bar and that state needs a tier.
        if (current is not null)
        {
            var (progress, goal) = (DailyLevelGoalHelper.GetCurrentTierProgress(), ConfigManager.Of(current).dailyLevelGoalConfig.goal);
            progressText.Text = $"{progress}/{goal}";
            progressSlider.Value = (float)progress / goal;
        }
    }

    private static void OnOpenButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("daily_level_goals", nameof(DailyLevelGoalsPanel));
        DailyLevelGoalsPopup.Open();
    }
}
