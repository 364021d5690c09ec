using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Finishes a production at once, for gems.</summary>
public sealed class FinishGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.FinishGenerator))
{
    /// <summary>What it costs to save so many seconds; the last ones are free.</summary>
    public static int GetFinishCost(float remainingTime)
    {
        var general = GeneralVariablesConfig.Instance;
        var cost = general.generatorDiamondsPerSecond * remainingTime;
        return cost < general.generatorMinimumFinishCost ? 0 : (int)cost;
    }

    protected override void Execute(GameEntity entity)
    {
        // The production may have ended by itself; the next one must not be paid for unasked.
        entity.isFinishGenerator = false;
        if (entity.hasGenerating)
        {
            Finish(entity);
        }
    }

    private static void Finish(GameEntity entity)
    {
        var run = entity.generating;
        var cost = GetFinishCost(run.duration - run.generateTime);
        if (!GameServices.Wallet.CanAfford(Constants.Currencies.GEM, cost))
        {
            return;
        }

        GameServices.Wallet.SpendCurrency(Constants.Currencies.GEM, cost);
        run.generateTime = run.duration;
        AnalyticsUtils.SendEconSpendEvent(Constants.Currencies.GEM, "finish_generator", cost, entity.id.value);
        AnalyticsUtils.SendUseEvent(Constants.Currencies.GEM);
    }
}
