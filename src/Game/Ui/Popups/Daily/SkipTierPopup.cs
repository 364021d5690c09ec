using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Asks whether a tier of the day is worth its gems.</summary>
public sealed class SkipTierPopup() : GamePopup<SkipTierPopupProperties>(Id), IAnyCurrencyListener, IDailyLevelGoalsListener
{
    public const string Id = "skip_tier_popup";

    private PopupFrame window = null!;
    private GenericButton skipButton = null!;

    public static void Open(string tier) => UIManager.Instance?.ShowPopup(Id, new SkipTierPopupProperties { tierId = tier });

    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) => UpdateSkipButton();

    /// <summary>The day begins anew, and the tier lies farther away than its price says.</summary>
    public void OnDailyLevelGoals(
        PlayerEntity entity, int wins, Dictionary<string, bool> isVIPRewardClaimed, Dictionary<string, bool> isFreeRewardClaimed) => Close();

    protected override void Build()
    {
        window = Kit.Window(Node, 760f, "", Close);
        Kit.Text(window.Node, "It counts as won. Walking is free.", Theme.Type.Body, 640f);
        skipButton = AddButton(window.Node, Theme.Green, "", 360f, 150f, "skip", OnSkipButtonClicked);
        window.RaiseClose();
    }

    protected override void OnBeforeAppear()
    {
        window.Ribbon.Title = "Skip " + Properties!.tierId.Replace('_', ' ');
        UpdateSkipButton();
        Listen(Contexts.sharedInstance.player.PlayerData());
    }

    private void UpdateSkipButton()
    {
        if (ConfigManager.GetConfigEntity(Properties!.tierId) is not { } tier)
        {
            skipButton.Button.Interactable = false;
            return;
        }

        var price = tier.dailyLevelGoalConfig.skipCost;
        skipButton.Text.Text = Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.GEM) + price;
        skipButton.Button.Interactable = GameServices.Wallet.CanAfford(Constants.Currencies.GEM, price);
    }

    private void OnSkipButtonClicked()
    {
        Contexts.sharedInstance.player.CreateEntity().AddSkipDailyLevelGoalCmd(Properties!.tierId);
        Close();
    }
}

/// <summary>The tier to skip.</summary>
public sealed class SkipTierPopupProperties : PopupProperties
{
    public string tierId = "";
}
