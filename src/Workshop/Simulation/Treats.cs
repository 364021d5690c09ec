/*
 * Proposes small luxuries for the simulated player, at most one per interval. Find asks for a
 * drone upgrade, then energy, then a woken crew member, and stops at the first that is possible.
 * Each proposal pairs a text with a gesture that does nothing until the caller runs it. The caller
 * must keep Time up to date, since the interval is measured against it.
 */
using System.Collections;

namespace Quorvel.Shadeforge;

/// <summary>What nobody needs and everybody likes: a better drone, one more level tonight, a crew that is awake.</summary>
internal sealed class Treats(GameContext game, ButtonHand buttons, CampHabits habits)
{
    private const float BetweenTreats = 45f;
    private const int DearestCall = 15;

    /// <summary>With fewer free cells, nobody wishes for more to come home.</summary>
    private const int RoomForLoot = 20;

    /// <summary>
    /// Starts at 0, so no treat comes before Time reaches 45.
    /// </summary>
    private float last;

    public float Time { get; set; }

    private static double Energy => GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY);

    /// <summary>
    /// Falls below zero when there are fewer gems than the savings: 30 gems with 50 to keep give
    /// -20, and no price above that is paid.
    /// </summary>
    private double GemsToSpend => GameServices.Wallet.GetCurrency(Constants.Currencies.GEM) - habits.Savings;

    public (string What, IEnumerator Gesture)? Find()
    {
        // The interval is checked first, so nothing is looked up while it runs. The order of the
        // three is their priority.
        if (Time - last < BetweenTreats || (ImproveDrone() ?? BuyEnergy() ?? WakeCrew()) is not { } treat)
        {
            return null;
        }

        // Set when a treat is proposed, whether or not its gesture is run. A search that finds
        // nothing leaves it alone, so the next call may try again.
        last = Time;
        return treat;
    }

    /// <summary>The cheapest step first.</summary>
    private (string What, IEnumerator Gesture)? ImproveDrone()
    {
        if (!FeatureLock.Get(FeatureLock.Feature.DroneUpgrade).IsUnlocked)
        {
            return null;
        }

        var stats = Contexts.sharedInstance.player.PlayerData().droneStats.Stats;
        // Parts at their highest level are left out before prices are compared. When none remains,
        // MinBy gives null and there is no treat.
        var part = ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig)
            .Where(config => stats[config.droneUpgradeConfig.type].Level < config.droneUpgradeConfig.maxLevel)
            .MinBy(config => PriceOf(config.droneUpgradeConfig.type));
        if (part is null || !GameServices.Wallet.CanAfford(Constants.Currencies.UPGRADE_POINT, PriceOf(part.droneUpgradeConfig.type)))
        {
            return null;
        }

        return ($"improves {part.info.name}", Improve());

        // The price is that of the level to be reached: a part at level 2 is priced for level 3.
        double PriceOf(string type) => DroneStatHelper.GetUpgradeCost(type, stats[type].Level + 1);

        IEnumerator Improve()
        {
            yield return buttons.Press("Drone");
            yield return 1f;
            yield return buttons.Press(part.info.name);
            yield return 1f;
            yield return buttons.Press(Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT));
            yield return 1f;
        }
    }

    private (string What, IEnumerator Gesture)? BuyEnergy()
    {
        // Energy is bought only if it is short of one level's cost, at least 20 cells are empty
        // and the gems beyond the savings cover the refill.
        if (Energy >= GeneralVariablesConfig.Instance.levelEnergyCost
            || game.GetGroup(GameMatcher.Empty).Count < RoomForLoot
            || GemsToSpend < GeneralVariablesConfig.Instance.energyRefillCost)
        {
            return null;
        }

        return ("buys energy", Buy());

        IEnumerator Buy()
        {
            yield return buttons.Press("PLAY");
            yield return 1.5f;
            yield return buttons.Press("Refill");
            yield return 3f;
        }
    }

    /// <summary>When all lie in bed and there is work.</summary>
    private (string What, IEnumerator Gesture)? WakeCrew()
    {
        var home = game.GetGroup(GameMatcher.Home.NoneOf(GameMatcher.DeadObject)).FirstOrDefault(static home => home.home.queue.Count > 0);
        // The pattern on the price only gives it a name; the limits follow it. With 12 gems to
        // spend a price of 12 passes and 13 does not, and above 15 it is refused however many gems
        // there are. One harvester awake with stamina left is enough to call it off.
        if (home?.GetNextSleepingEntity(removeIfNotExists: false) is not { } sleeper
            || RechargeMinionBellSystem.GetPrice(sleeper) is var price && (price > GemsToSpend || price > DearestCall)
            || game.GetGroup(GameMatcher.Harvester).Any(static minion => minion is { hasSleeping: false, harvester.currentStamina: > 0 }))
        {
            return null;
        }

        return ($"wakes {sleeper.id.value}", Wake());

        IEnumerator Wake()
        {
            // The popup is opened directly for the home found above, so the press that follows
            // concerns the same queue.
            MinionBellPopup.Open(home);
            yield return 1.5f;
            yield return buttons.Press("Next in line");
            yield return 1f;
        }
    }
}
