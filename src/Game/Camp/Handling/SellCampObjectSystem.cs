/*
 * Turns a sell request into an action entity that adds the configured currency and carries the
 * object's info. Objects that aren't free, or have no sale currency, get no such action.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Turns objects into money.</summary>
public sealed class SellCampObjectSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.SellObject, GameMatcher.CampObject))
{
    private readonly ActionContext actionContext = contexts.action;

    protected override void Execute(GameEntity entity)
    {
        // Cleared before the checks, so that a refused request doesn't linger and can be made
        // anew.
        entity.isSellObject = false;
        if (!MergeRules.IsFree(entity)
            || ConfigManager.GetConfigEntity(entity) is not { hasObjectConfig: true, objectConfig: { sellCostCurrency.Length: > 0 } price })
        {
            return;
        }

        var action = actionContext.CreateEntity();
        action.AddActionInfo(ActionExtensions.InfoOf(entity, "sell_object"));
        action.AddAddCurrency(price.sellCostCurrency, price.sellCost);
        action.isDestroyActivator = true;
        // With a full storage the sale is refused in words.
        if (GameServices.Wallet.GetStorageEmptySpace(price.sellCostCurrency) > 0)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_SOLD, 1, 1);
            // The |= keeps a collect request that is already set; a generator with stored actions
            // is marked for collection along with the sale.
            entity.isCollectGenerator |= entity is { hasGenerator: true, generator.actionStorage.Count: > 0 };
        }
    }
}
