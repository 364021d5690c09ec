/*
 * Builds the upper edge of the camp's screen, with the level ring, the XP bar and the pills for
 * gold, energy and gems, and keeps the figures current. OnBeforeAppear subscribes to the buttons,
 * the player entity and the bar, and then fills in the present values. After that a currency
 * change rewrites all pills, an energy change rewrites the time below its pill, and new XP goes to
 * the animated bar, whose own events write the level and the points. The plus buttons open the
 * shop at the section that fits.
 */
using System.Globalization;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The upper edge of the camp's screen: the player's level and what is in the purse.</summary>
public sealed class CurrencyPanel() : GamePanel(Id), IAnyCurrencyListener, IEnergyListener, IAnyXpListener
{
    public const string Id = "currency_panel";

    private const string Screen = nameof(CurrencyPanel);

    private Label levelText = null!;
    private Label xpText = null!;
    private AnimatedProgressBar xpBar = null!;
    private Label energyText = null!;
    private Label energyTimerText = null!;
    private Label coinText = null!;
    private Label gemText = null!;
    private Button coinButton = null!;
    private Button gemButton = null!;
    private double currentEnergy;
    /// <summary>
    /// In seconds, as OnEnergy turns the difference to the timer into milliseconds.
    /// </summary>
    private float energyDuration;

    private static WalletService Wallet => GameServices.Wallet;

    private static PlayerEntity? Player => Contexts.sharedInstance.player.playerDataEntity;

    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) => UpdateCurrencyTexts();

    /// <summary>
    /// The time left is the duration minus the timer: 600 and 125.5 leave 474.5 s, which is 474500
    /// ms. A full store shows "FULL" whatever the timer says.
    /// </summary>
    public void OnEnergy(PlayerEntity entity, float timer) => energyTimerText.Text =
        Wallet.IsStorageFull(Constants.Currencies.ENERGY) ? "FULL" : UIUtils.FormatTime(
            TimeSpan.FromMilliseconds(Math.Round((energyDuration - timer) * 1000d)));

    /// <summary>
    /// Sets no text itself; the bar reports its values through OnValueChanged, so the figures run
    /// along with the animation.
    /// </summary>
    public void OnAnyXp(PlayerEntity entity, int point) => xpBar.SetValue(point, isAnimated: true);

    protected override void Build()
    {
        Node.AddRect("Shade").FillTop(TopShade.Height).Add(new Shape(new TopShade()));
        BuildLevel();
        (coinText, var coin) = AddPill(Constants.Currencies.GOLD, 236f, -628f, hasPlus: true);
        (energyText, _) = AddPill(Constants.Currencies.ENERGY, 112f, -392f, hasPlus: false);
        (gemText, var gem) = AddPill(Constants.Currencies.GEM, 214f, -175f, hasPlus: true);
        (coinButton, gemButton) = (coin!, gem!);
        // AddPill hands back only the label and the button, so the node that the time hangs on is
        // reached through the label's parent.
        var energy = (RectNode)energyText.Node.Parent!;
        energyTimerText = Kit.Label(
            energy, "", Theme.Type.Amount with { Size = 34f, Weight = FontWeight.Bold, Color = Theme.Timer }, 140f, 40f);
        energyTimerText.Place().At(Corner.Bottom, Corner.Center, 10f, -22f);
    }

    protected override void OnBeforeAppear()
    {
        coinButton.Clicked += OnCoinButtonClick;
        gemButton.Clicked += OnGemButtonClick;
        // The player entity must exist before the panel appears; there is no fallback without one.
        var player = Player!;
        Listen(player);

        // Has to be set before UpdateCurrencyTexts, which ends in OnEnergy and works out the time
        // from it.
        energyDuration = GeneralVariablesConfig.Instance.energyRefillDuration;
        UpdateCurrencyTexts();

        var limits = ConfigManager.Of("player_level_config").playerLevelConfig.requiredXP;
        // Subscribed before Initialize, so that whatever the bar reports while it is being set up
        // already reaches the texts.
        xpBar.OnLimitsChanged += XpBarOnOnLimitsChanged;
        xpBar.OnValueChanged += XpBarOnOnValueChanged;
        xpBar.Initialize(Array.ConvertAll(limits, static limit => (float)limit), player.xp.point);
        // Writes the first level directly, so the number is right whether or not Initialize
        // reports its starting index.
        XpBarOnOnLimitsChanged(xpBar.StartingLimitIndex);
    }

    protected override void OnBeforeDisappear()
    {
        // OnBeforeAppear adds these handlers each time; if they stayed, one tap would open the
        // shop twice after the panel had come back.
        coinButton.Clicked -= OnCoinButtonClick;
        gemButton.Clicked -= OnGemButtonClick;
        xpBar.OnLimitsChanged -= XpBarOnOnLimitsChanged;
        xpBar.OnValueChanged -= XpBarOnOnValueChanged;
    }

    private static string Amount(double amount) => amount.ToString(CultureInfo.InvariantCulture);

    private void UpdateCurrencyTexts()
    {
        var gold = Wallet.GetCurrency(Constants.Currencies.GOLD);
        var limit = Wallet.GetCurrencyLimit(Constants.Currencies.GOLD);
        // A negative limit means that there is none. With a limit of 500, 499 gold stays white and
        // 500 takes the refusal colour.
        coinText.Color = limit >= 0 && gold >= limit ? Theme.Refusal : Theme.White;
        coinText.Text = Amount(gold);
        gemText.Text = Amount(Wallet.GetCurrency(Constants.Currencies.GEM));
        currentEnergy = Wallet.GetCurrency(Constants.Currencies.ENERGY);
        energyText.Text = Amount(currentEnergy);
        // The amount of energy decides between "FULL" and a time, so the time is rewritten here
        // too and does not wait for the next energy change.
        OnEnergy(Player!, Player!.energy.timer);
    }

    /// <summary>
    /// The index counts from 0 and levels from 1, so index 0 shows "1".
    /// </summary>
    private void XpBarOnOnLimitsChanged(int index) => levelText.Text = (index + 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The casts cut off the fraction that the value has while the bar moves: 41.7 of 100 reads
    /// "41/100".
    /// </summary>
    private void XpBarOnOnValueChanged(float value, float length) => xpText.Text = $"{(int)value}/{(int)length}";

    private void OnCoinButtonClick()
    {
        ShopPopup.Open(ShopPopup.Coins);
        AnalyticsUtils.SendUIEvent("coin", Screen);
        AnalyticsUtils.SendStoreFunnelEvent("coins", "storeOpen", null, Id);
    }

    private void OnGemButtonClick()
    {
        ShopPopup.Open(ShopPopup.Gems);
        AnalyticsUtils.SendUIEvent("gem", Screen);
        AnalyticsUtils.SendStoreFunnelEvent("iap", "storeOpen", null, Id);
    }

    /// <summary>A golden ring with the level over the end of a pill with the way to the next one.</summary>
    private void BuildLevel()
    {
        var pill = Kit.Panel(Node, 209f, 58f, 29f).At(Corner.TopLeft, 120f, -64f);
        (var bar, xpText) = Kit.FigureBar(pill, Theme.GreenFill, 148f, 16f, 32f);
        bar.Place().At(Corner.BottomRight, -18f, 7f);
        xpBar = pill.Add(new AnimatedProgressBar(bar));

        (var ring, levelText) = Kit.RingNumber(Node);
        ring.At(Corner.TopLeft, Corner.Center, 96f, -93f);
        AddTarget("xp", ring);
        // The pill and the ring both hang directly on the panel's node, so each needs a lock of
        // its own for the same feature.
        Node.Add(LockedButton.Create(pill, FeatureLock.Feature.PlayerLevel));
        Node.Add(LockedButton.Create(ring, FeatureLock.Feature.PlayerLevel));
        FloatingImageManager.Instance.AddTargetListener("xp", static () => AppServices.Audio.PlayEffect("XP-Gained"));
    }

    /// <summary>The place is that of the pill's middle, from the right edge of the screen.</summary>
    private (Label Amount, Button? Button) AddPill(string currency, float width, float x, bool hasPlus)
    {
        var pill = Kit.CurrencyPill(Node, currency, "", width, hasPlus);
        pill.Node.At(Corner.TopRight, Corner.Center, x, -93f);
        // The width of a pill is fixed, so a long amount is made smaller to stay inside it.
        pill.Amount.ShrinksToFit = true;
        // Looks for a node named after the currency, so Kit.CurrencyPill has to give one inside
        // the pill that name.
        AddTarget(currency, (RectNode)pill.Node.Find(currency)!);
        return (pill.Amount, pill.Button);
    }

    private static void AddTarget(string id, RectNode target)
    {
        FloatingImageManager.Instance.SetTarget(id, target);
        // The scaler must get the id under which the target was just registered, or it would
        // answer to other arrivals.
        target.Add(new FloatingImageReachScaler(id));
    }
}
