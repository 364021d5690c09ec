using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Finishes a production at once, for gems.</summary>
public sealed class FinishGeneratorSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    /// <summary>What it costs to save so many seconds; the last ones are free.</summary>
    public static int GetFinishCost(float remainingTime)
    {
        var general = GeneralVariablesConfig.Instance;
        var cost = general.generatorDiamondsPerSecond * remainingTime;
        return cost < general.generatorMinimumFinishCost ? 0 : (int)cost;
    }

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.FinishGenerator).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasGenerator: true, isFinishGenerator: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            // The production may have ended by itself; the next one must not be paid for unasked.
            entity.isFinishGenerator = false;
            if (entity.hasGenerating)
            {
                Finish(entity);
            }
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
