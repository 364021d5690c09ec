/*
 * Offers the VIP boost and previews a reward from each daily tier. Build makes the fixed nodes and
 * an empty list; OnBeforeAppear fills in the duration, price and pictures at each opening, so they
 * follow the current configuration. The subscribe button passes the product to the shop and leaves
 * the popup open; closing is up to the close button or Dismiss.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Offers the boost that doubles the rewards of the day.</summary>
public sealed class VIPPassPopup() : GamePopup(Id)
{
    public const string Id = "vip_pass_popup";

    private Label infoText = null!;
    private ListController rewards = null!;
    private GenericButton subscribeButton = null!;

    /// <summary>
    /// Looked up at each use, so the button reads the bundle id when pressed, not when built.
    /// </summary>
    private static IAPConfig Product => ConfigManager.Of(Constants.Shop.VIP_BOOST).iAPConfig;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public static void Dismiss() => UIManager.Instance?.HidePopup(Id);

    protected override void Build()
    {
        var window = RewardWindow.Create(Node, 860f, "VIP boost", Close);
        var light = Kit.Rays(window.Node, 420f);
        Kit.Picture(light, "vip_pass", 400f, 280f);
        infoText = Kit.Text(window.Node, "", Theme.Type.Body with { Color = Theme.White }, 750f);
        var well = Kit.Well(window.Node, 760f, 170f);
        well.Add(new HorizontalLayout { Spacing = 30f, Alignment = Corner.Center });
        // The factory only says how to make one picture; CreateList sets how many there are and
        // fills them.
        rewards = well.Add(new ListController(() => Kit.Picture(well, "gift", 116f).Node));
        subscribeButton = AddButton(window.Node, Theme.Gold, "", 430f, 160f, "subscribe", static () => GameServices.Shop.Purchase(Product.bundleId));
        window.RaiseClose();
    }

    protected override void OnBeforeAppear()
    {
        infoText.Text = "Purchase a VIP Boost to unlock the VIP rewards available with each challenge completed. "
            + $"The VIP Boost lasts for {GeneralVariablesConfig.Instance.vipBoostDay} days.";
        subscribeButton.Text.Text = Product.defaultPrice ?? "";
        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);
        // One picture for each tier, matched by index to the array just read.
        rewards.CreateList<Image>(tiers.Length, (index, image) => image.Sprite = PictureOf(tiers[index].dailyLevelGoalConfig));
    }

    private static Sprite? PictureOf(DailyLevelGoalConfigComponent tier)
    {
        // Of a tier's VIP rewards, the first action and the first thing in it are shown. The seed
        // is the one the tier rows use, so a reward of chance looks the same in both places.
        var action = tier.vipRewardActions?.Keys.FirstOrDefault() ?? "";
        var reward = ActionExtensions.GetActionContent(action, DailyLevelGoalHelper.GetSeed()).Keys.FirstOrDefault() ?? "";
        return ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(reward));
    }
}
