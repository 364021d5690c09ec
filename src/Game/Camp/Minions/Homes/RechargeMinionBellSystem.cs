using Quorvel.Ecs;
using Quorvel.Shadeforge.Data;
using Quorvel.UI;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Sells sleepers the rest of their night. They wake in the next frame.</summary>
public sealed class RechargeMinionBellSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private const string Popup = "generic_popup";

    private readonly GameContext gameContext = contexts.game;
    private readonly List<GameEntity> chosen = [];

    /// <summary>What it costs to give the minion all its stamina at once.</summary>
    public static int GetPrice(GameEntity minion) => GeneralVariablesConfig.Instance.minionBellRefillCost * minion.GetMissingStamina();

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Home, GameMatcher.MinionBellCmd).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasHome: true, hasMinionBellCmd: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var home in entities)
        {
            var isAll = home.minionBellCmd.isAll;
            home.RemoveMinionBellCmd();
            Choose(home.home.queue, isAll);
            var price = chosen.Sum(GetPrice);
            if (chosen.Count == 0)
            {
                Answer("Purchase Fail", "Home is Empty!");
            }
            else if (!GameServices.Wallet.CanAfford(Constants.Currencies.GEM, price))
            {
                Answer("Purchase Fail", "Not Enough Diamonds!");
            }
            else
            {
                Sell(home, price);
                Answer("Purchase Successful", isAll || chosen.Count > 1
                    ? $"{chosen.Count} minions recovered their energy."
                    : "A minion recovered his energy.");
            }
        }
    }

    private static void Answer(string title, string description)
    {
        var properties = new GenericPopupProperties { title = title, description = description, showCloseButton = true };
        properties.buttons.Add(new ButtonData("OK", ButtonColor.Green, () => UIManager.Instance?.HidePopup(Popup)));
        UIManager.Instance?.ShowPopup(Popup, properties);
    }

    private void Choose(List<string> queue, bool isAll)
    {
        chosen.Clear();
        for (var i = 0; i < (isAll ? queue.Count : Math.Min(queue.Count, 1)); i++)
        {
            if (gameContext.GetEntityWithUniqueId(queue[i]) is { } minion)
                chosen.Add(minion);
        }
    }

    private void Sell(GameEntity home, int price)
    {
        var rechargeTime = ConfigManager.GetConfigEntity(home)!.homeConfig.rechargeTime;
        foreach (var minion in chosen)
            home.home.timer += rechargeTime * minion.GetMissingStamina();
        GameServices.Wallet.SpendCurrency(Constants.Currencies.GEM, price);
        AnalyticsUtils.SendEconSpendEvent(Constants.Currencies.GEM, "recharge_minion", price, home.id.value);
        AnalyticsUtils.SendUseEvent(Constants.Currencies.GEM);
    }
}
