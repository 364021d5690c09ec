using Quorvel.Ecs;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Lets minions begin to harvest when they arrive.</summary>
public sealed class StartHarvestingSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly ActionContext actionContext = contexts.action;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.HarvestTarget, GameMatcher.DestinationReached).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasHarvestTarget: true, isDestinationReached: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var minion in entities)
        {
            var entity = minion.harvestTarget.harvestable;
            if (!entity.isEnabled)
            {
                Minions.Release(minion);
                continue;
            }

            entity.ReplaceHarvesting(0, ConfigManager.GetConfigEntity(entity)!.harvestableConfig.baseTime);
            var sound = actionContext.CreateEntity();
            sound.AddPlaySound(Constants.Audio.Clip.MINION_HARVESTING_1, null, true);
            sound.AddActionInfo(new ActionInfoComponent.Info { activator = minion });
        }
    }
}
