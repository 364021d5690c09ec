using Quorvel.Ecs;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Sells sleepers the rest of their night. They wake in the next frame.</summary>
public sealed class RechargeMinionBellSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Home, GameMatcher.MinionBellCmd))
{
    /// <summary>What it costs to give the minion all its stamina at once.</summary>
    public static int GetPrice(GameEntity minion) => GeneralVariablesConfig.Instance.minionBellRefillCost * minion.GetMissingStamina();

    /// <summary>Wakes all sleepers, or only the next one, if there are any and the player can pay. Returns what to tell the player.</summary>
    public static (string Title, string Description) Ring(GameEntity home, bool isAll)
    {
        var sleepers = home.home.queue.Take(isAll ? int.MaxValue : 1)
            .Select(uid => Contexts.sharedInstance.game.GetEntityWithUniqueId(uid)).OfType<GameEntity>().ToList();
        if (sleepers.Count == 0)
        {
            return ("Purchase Fail", "Home is Empty!");
        }

        var price = sleepers.Sum(GetPrice);
        if (!GameServices.Wallet.CanAfford(Constants.Currencies.GEM, price))
        {
            return ("Purchase Fail", "Not Enough Diamonds!");
        }

        var rechargeTime = ConfigManager.Of(home).homeConfig.rechargeTime;
        foreach (var minion in sleepers)
        {
            home.home.timer += rechargeTime * minion.GetMissingStamina();
        }

        GameServices.Wallet.SpendCurrency(Constants.Currencies.GEM, price);
        AnalyticsUtils.SendEconSpendEvent(Constants.Currencies.GEM, "recharge_minion", price, home.id.value);
        AnalyticsUtils.SendUseEvent(Constants.Currencies.GEM);
        return ("Purchase Successful", isAll ? $"{sleepers.Count} minions recovered their energy." : "A minion recovered his energy.");
    }

    protected override void Execute(GameEntity home)
    {
        var isAll = home.minionBellCmd.isAll;
        home.RemoveMinionBellCmd();
        var (title, description) = Ring(home, isAll);
        GenericPopup.Open(new GenericPopupProperties
        {
            title = title,
            description = description,
            sprite = Pictures.Get("bell"),
            showCloseButton = true,
            buttons = [new ButtonData("OK", ButtonColor.Green, GenericPopup.Dismiss)],
        });
    }
}
