using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Makes as much room for each currency as the storages of the camp give.</summary>
public sealed class UpdateStorageSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Storage).NoneOf(GameMatcher.Destroyed).AddedOrRemoved())
{
    private readonly Group<GameEntity> storages = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Storage).NoneOf(GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        // The player has the room in levels too, where the storages are not there to be counted.
        if (CampBoard.Grid == null)
        {
            return;
        }

        var limits = PlayerDefaults.GetInitialCurrencyLimits();
        foreach (var entity in storages)
        {
            limits[entity.storage.currency] = limits.GetValueOrDefault(entity.storage.currency) + entity.storage.amount;
        }

        foreach (var (currency, limit) in limits)
        {
            GameServices.Wallet.SetCurrencyLimit(currency, limit);
        }
    }
}
