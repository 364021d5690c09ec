/*
 * Credits a currency to the wallet, taking id and amount from the activator's currency bag or else
 * from the action. OnExecute splits the amount by the room that GetSpace reports: Pay books what
 * fits in the wallet and the camp session, and AddBag handles the rest. The result matters to
 * ActionSystem: false leaves the activator where it is, true lets it be destroyed if the action
 * says so.
 */
namespace Quorvel.Shadeforge;

/// <summary>Pays a currency. What there is no room for goes into a bag in the camp.</summary>
public sealed class AddCurrencyActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.AddCurrency)
{
    /// <summary>
    /// Caps the flying images, not the payment: 200 coins show 15 images, 3 coins show 3.
    /// </summary>
    private const int MostImages = 15;

    private readonly GameContext gameContext = contexts.game;

    protected override bool OnExecute(ActionEntity entity)
    {
        if (RequireActivator(entity) is not { } activator)
        {
            return false;
        }

        var info = entity.actionInfo.info;
        // A bag made by AddBag carries its own id and amount, and these win over the numbers of
        // the action.
        var (id, amount) = activator.hasCurrencyBag
            ? (activator.currencyBag.id, activator.currencyBag.amount)
            : (entity.addCurrency.id, entity.addCurrency.amount);
        var space = GetSpace(id);

        // A coin can wait until there is room, but what was paid for with money is handed out at once.
        if (space <= 0 && info.source != "shop")
        {
            ShowStorageFull(id, info);
            return false;
        }

        // With 50 to pay and room for 20, 30 go to AddBag and 20 to the wallet. A shop payment
        // that finds no room goes to AddBag whole, and Pay is skipped.
        if (amount > space)
        {
            AddBag(id, amount - space, info);
            amount = space;
        }

        if (amount > 0)
        {
            Pay(id, amount);
            if (id == Constants.Currencies.GOLD)
            {
                AppServices.Audio.PlayEffect(Constants.Audio.Clip.GOLD_GAINED, 1, 1);
            }
        }

        Show(() =>
        {
            AnalyticsUtils.SendEconEarnEvent(id, info.source, amount, activator.hasId ? activator.id.value : null);
            FloatingImageManager.Instance.FlyWorld(id, id, info.activatePosition, (int)Math.Min(amount, MostImages), false);
        });
        return true;
    }

    private void Pay(string id, double amount)
    {
        GameServices.Wallet.AddCurrency(id, amount);
        if (!gameContext.hasCampSession)
        {
            return;
        }

        // Taken by ref so that the sums below change the session itself and not a local copy.
        ref var session = ref gameContext.campSession.data;
        if (id == Constants.Currencies.GOLD)
        {
            session.coinEarned += amount;
        }
        else if (id == Constants.Currencies.GEM)
        {
            session.gemEarned += amount;
        }
    }

    /// <summary>
    /// A limit of 0 or less counts as no limit, so nothing is left over for a bag. Negative space
    /// is raised to 0, or the bag would get more than the amount.
    /// </summary>
    private static double GetSpace(string id) =>
        GameServices.Wallet.GetCurrencyLimit(id) > 0 ? Math.Max(GameServices.Wallet.GetStorageEmptySpace(id), 0) : double.MaxValue;

    private static void AddBag(string id, double amount, ActionInfoComponent.Info info)
    {
        var bagId = ConfigManager.Of(id).currencyConfig.bagId;
        if (!string.IsNullOrEmpty(bagId))
        {
            GameServices.Entity.CreateCampObject(bagId, info.activatePosition).GetObjectInside().AddCurrencyBag(id, amount);
        }
    }

    private static void ShowStorageFull(string id, ActionInfoComponent.Info info) =>
        FloatingTextManager.ShowAt(info.activatePosition, ConfigManager.Of(id).info.name + " storage is full!");
}
