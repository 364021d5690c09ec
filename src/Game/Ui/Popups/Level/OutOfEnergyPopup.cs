/*
 * Offers energy for gems when the player has too little for a level, and counts down to the next
 * bit of it. The popup has two states, told apart by refillAnimation: while it is null the popup
 * waits, follows the timer and closes as soon as the energy suffices. After a purchase the routine
 * ShowRefill takes over, counts the energy up, closes the popup and opens the one for entering a
 * level. OnBeforeAppear restores the waiting state, and OnBeforeDisappear ends the routine.
 */
using System.Collections;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Refills the energy for gems, or shows how long the next bit takes.</summary>
public sealed class OutOfEnergyPopup() : GamePopup(Id), IAnyCurrencyListener, IEnergyListener
{
    public const string Id = "out_of_energy_popup";

    private const string Energy = Constants.Currencies.ENERGY;
    private const string Gem = Constants.Currencies.GEM;
    /// <summary>
    /// Energy units per second in the count after a refill: a target of 25 takes about 2.5 seconds.
    /// </summary>
    private const float CountedEachSecond = 10f;

    private PopupFrame window = null!;
    private Label amountText = null!;
    private Label energyText = null!;
    private Label descriptionText = null!;
    private Label timeText = null!;
    private GenericButton buyButton = null!;
    /// <summary>
    /// Set by Refresh and read by OnEnergy, so Refresh has to run first; otherwise the time left
    /// would be reckoned from an old or zero duration.
    /// </summary>
    private float energyDuration;
    private Routine? refillAnimation;

    private static GeneralVariablesConfig.Data General => GeneralVariablesConfig.Instance;

    private static bool CanPlay => GameServices.Wallet.CanAfford(Energy, General.levelEnergyCost);

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    /// <summary>However the energy came, there is nothing left to wait for.</summary>
    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits)
    {
        // During the refill the energy suffices too, but then ShowRefill closes the popup itself
        // once its count is done.
        if (refillAnimation is null && CanPlay)
        {
            Close();
        }
    }

    public void OnEnergy(PlayerEntity entity, float timer)
    {
        // The timer counts upwards, so the time left is the duration less the timer: 300 and 120
        // give 180 seconds.
        if (refillAnimation is null)
        {
            timeText.Text = "Time to next energy:\n" + UIUtils.FormatTime(energyDuration - timer);
        }
    }

    public override void OnFocus()
    {
        base.OnFocus();
        // Gems or energy may have changed while something else had the focus, so the button's
        // colour and the amounts are read again.
        Refresh();
    }

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "Out of energy", Close, Theme.GreyRibbon);
        var view = Kit.PictureWindow(window.Node, 748f, 420f);
        Kit.Ground(view, GlowPart.Cool, 520f, 460f, isHitTarget: false);
        Kit.Icon(view, "Parts@energy_refill", 420f, 380f);
        amountText = Kit.Label(view, "", Theme.Type.Title, 200f, 80f);
        amountText.Place().At(Corner.BottomRight, -20f, 14f);
        energyText = Kit.Label(window.Node, "", Theme.Type.ObjectName with { Size = 96f }, 700f, 110f);

        // Higher than the button that plays on: a finger in its rhythm does not meet it.
        buyButton = AddButton(window.Node, Theme.Green, "", 420f, 190f, "buy", OnBuyButtonClicked);
        buyButton.Text.FontSize = 58f;
        descriptionText = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        timeText = Kit.Text(window.Node, "", Theme.Type.Body with { Color = Theme.Timer }, 700f);
        window.RaiseClose();
    }

    protected override void OnBeforeAppear()
    {
        Refresh();
        var player = Contexts.sharedInstance.player.PlayerData();
        Listen(player);
        // Called by hand so that the time is there at once and does not wait for the next energy
        // event.
        OnEnergy(player, player.energy.timer);
        // A refill hides these controls and turns the ribbon golden, so this and the next lines
        // put the waiting look back for another showing.
        SetWaiting(true);
        window.Ribbon.Colors = Theme.GreyRibbon;
        window.Ribbon.Title = "Out of energy";
        descriptionText.Text = "Refill your energy \nto continue playing levels.";
    }

    protected override void OnBeforeDisappear()
    {
        // Stopping keeps the routine from opening the level popup after this one was closed some
        // other way. The null lets the listeners react again at the next showing.
        refillAnimation?.Stop();
        refillAnimation = null;
    }

    private static string Amount(string currency, double amount) => $"{Constants.UI.RichTextSprites.GetCurrencyRichText(currency)}{amount}";

    /// <summary>Who cannot pay can still press, and gets to the gems.</summary>
    private void Refresh()
    {
        buyButton.Node.Get<ButtonLook>()!.Colors = GameServices.Wallet.CanAfford(Gem, General.energyRefillCost) ? Theme.Green : Theme.Disabled;
        buyButton.Text.Text = "Refill\n" + Amount(Gem, General.energyRefillCost);
        amountText.Text = "+" + Amount(Energy, General.energyRefillAmount);
        energyText.Text = Amount(Energy, GameServices.Wallet.GetCurrency(Energy));
        energyDuration = General.energyRefillDuration;
    }

    /// <summary>
    /// The buy button, the close button and the time go together: none of them is there while the
    /// refill is shown, so no second purchase can be pressed.
    /// </summary>
    private void SetWaiting(bool isWaiting) => buyButton.Node.Active = window.Close!.Node.Active = timeText.Node.Active = isWaiting;

    private void OnBuyButtonClicked()
    {
        // If enough energy has come in the meantime, the press only closes the popup and costs no
        // gems.
        if (CanPlay)
        {
            Close();
            return;
        }

        var wallet = GameServices.Wallet;
        // Read once, so that the check, the payment and the analytics events use the same figures.
        var (price, amount) = (General.energyRefillCost, General.energyRefillAmount);
        if (!wallet.CanAfford(Gem, price))
        {
            ShopPopup.Open(ShopPopup.Gems);
            return;
        }

        wallet.SpendCurrency(Gem, price);
        wallet.AddCurrency(Energy, amount);
        AnalyticsUtils.SendEconSpendEvent(Gem, "buy_out_of_energy", price, null);
        AnalyticsUtils.SendEconEarnEvent(Energy, "buy_out_of_energy", amount, null);
        AnalyticsUtils.SendUseEvent(Gem);
        SetWaiting(false);
        // The target is the whole balance after the purchase, not just the amount bought.
        refillAnimation = Stage.Routines.Start(ShowRefill(wallet.GetCurrency(Energy)), Node);
    }

    private IEnumerator ShowRefill(double target)
    {
        (window.Ribbon.Title, window.Ribbon.Colors) = ("Moth is awake", Theme.GoldRibbon);
        descriptionText.Text = "Refill Successful!";
        // Counts from 0, not from the balance before the purchase. The cast drops fractions, and
        // the last step can end short of the target, so the exact amount is written after the
        // loop.
        for (var shown = 0f; shown < target; shown += Stage.Clock.DeltaTime * CountedEachSecond)
        {
            energyText.Text = Amount(Energy, (int)shown);
            yield return null;
        }

        energyText.Text = Amount(Energy, (int)target);
        yield return Wait.Seconds(.5f);
        Close();
        LevelEnterPopup.Open();
    }
}
