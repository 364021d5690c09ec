using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Sells an object of the shop for one of the game's currencies and puts it where the player looks.</summary>
public sealed class BuyObjectActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.BuyObject)
{
    private readonly GameContext gameContext = contexts.game;
    private readonly PlayerContext playerContext = contexts.player;

    protected override bool OnExecute(ActionEntity entity)
    {
        var (id, storeType) = (entity.buyObject.id, entity.buyObject.storeType);
        var price = ShopHelper.GetBuyCost(id);
        var currency = ConfigManager.Of(id).objectConfig.buyCostCurrency!;
        if (!GameServices.Wallet.CanAfford(currency, price))
        {
            AnalyticsUtils.SendStoreFunnelEvent(storeType, "false", id, "shop");
            return false;
        }

        // The goods first: if they cannot be made, nothing was paid yet.
        var bought = CreateInView(id);
        GameServices.Wallet.SpendCurrency(currency, price);
        var purchases = playerContext.PlayerData().ingamePurchases.dict;
        purchases[id] = purchases.GetValueOrDefault(id) + 1;

        bought.isCampDrop = true;
        if (!gameContext.hasFocus)
        {
            // Not closer than the player looks: who buys three eggs would dive three times.
            gameContext.SetFocus(bought.position.value, gameContext.cameraEntity!.orthographic.zoom, Constants.Game.DROP_FOCUS_TIME);
        }

        Show(() =>
        {
            AnalyticsUtils.SendEconSpendEvent(currency, "buy_object", price, id);
            AnalyticsUtils.SendUseEvent(currency);
            AnalyticsUtils.SendStoreFunnelEvent(storeType, "success", id, "shop");
            if (Constants.Audio.GetCurrencySound(currency) is { } sound)
            {
                AppServices.Audio.PlayEffect(sound, 1, 1);
            }

            TutorialEvents.OnObjectPurchased.Dispatch(new Dictionary<string, object> { ["object_id"] = id });
        });
        return true;
    }

    private GameEntity CreateInView(string id)
    {
        var point = gameContext.camera.comp.ViewportToWorld(new Vector2(.5f));
        var entity = GameServices.Entity.CreateCampObject(id, OpenGround.FindNear(point));
        if (!entity.hasGridElement)
        {
            entity.ReplacePosition(new Vector3(point + (RandomSource.Shared.PointInCircle() * .5f), 0));
        }

        return entity;
    }
}
