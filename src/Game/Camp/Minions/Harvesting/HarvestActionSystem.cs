/*
 * Runs the configured actions of an object when HarvestingSystem marks it with HarvestCompleted.
 * Choose picks the special or the ordinary actions, and Pay starts them with the minion as
 * carrier. ReleaseWhenDone is asked after paying and again whenever an action ends, so the last
 * one to finish frees the minion. Initialize and TearDown must both be called, as they add and
 * remove the listener for ended actions.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>
/// Pays finished harvests: their actions run with the minion as carrier. When the last of them has run and left the minion
/// nothing to carry, it is free again, whatever the harvest brought.
/// </summary>
public sealed class HarvestActionSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Harvestable, GameMatcher.HarvestCompleted)), IInitializeSystem, ITearDownSystem
{
    private readonly ActionContext actionContext = contexts.action;
    private readonly Group<ActionEntity> actions = contexts.action.GetGroup(ActionMatcher.ActionInfo);

    public void Initialize() => actions.Left += OnActionEnded;

    public void TearDown() => actions.Left -= OnActionEnded;

    protected override void Execute(GameEntity entity)
    {
        var (minion, isAuto) = (entity.harvestCompleted.by, entity.harvestCompleted.isAuto);
        if (ConfigManager.GetConfigEntity(entity) is { hasHarvestableConfig: true } config)
        {
            Pay(entity, Choose(config.harvestableConfig, minion), minion, isAuto);
        }

        // Needed here as well: a harvest that starts no action has no ending that could release
        // the minion.
        ReleaseWhenDone(minion);
    }

    private static string[]? Choose(HarvestableConfig harvest, GameEntity minion)
    {
        var chance = ConfigManager.GetConfigEntity(minion)?.harvesterConfig.specialHarvestChance ?? 0;
        // A chance of 0.25 wins against a draw of 0.1 but not 0.6, and a chance of 0 never wins.
        // Without special actions in the config even a winning draw gives the ordinary ones.
        return chance > RandomSource.Shared.Float(0, 1) && harvest.specialAction is { Length: > 0 } special ? special : harvest.action;
    }

    private void Pay(GameEntity entity, string[]? ids, GameEntity minion, bool isAuto)
    {
        var info = ActionExtensions.InfoOf(entity, "harvest") with { carrier = minion, isAuto = isAuto };
        foreach (var id in ids ?? [])
        {
            if (!string.IsNullOrEmpty(id))
            {
                actionContext.ExecuteAction(id, info);
            }
        }
    }

    private void OnActionEnded(ActionEntity action, int index, IComponent component)
    {
        // Actions without a carrier have no minion to free.
        if (component is ActionInfoComponent { info.carrier: { } minion })
        {
            ReleaseWhenDone(minion);
        }
    }

    private void ReleaseWhenDone(GameEntity minion)
    {
        if (!Minions.IsDone(minion))
        {
            return;
        }

        foreach (var action in actions)
        {
            // One action still running for this minion is enough to keep it; the end of that
            // action brings the next check.
            if (action.actionInfo.info.carrier == minion)
            {
                return;
            }
        }

        Minions.Release(minion);
    }
}
