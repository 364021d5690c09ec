/*
 * Turns a minion's arrival into work: its harvest target starts harvesting from zero with the base
 * time of its own config, and a separate action entity asks for the sound and names the minion as
 * activator.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lets minions begin to harvest when they arrive.</summary>
public sealed class StartHarvestingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.HarvestTarget, GameMatcher.DestinationReached))
{
    private readonly ActionContext actionContext = contexts.action;

    protected override void Execute(GameEntity minion)
    {
        var entity = minion.harvestTarget.harvestable;
        // The target may be gone by the time the minion arrives; releasing the minion makes it
        // available for another job.
        if (!entity.isEnabled)
        {
            Minions.Release(minion);
            return;
        }

        entity.ReplaceHarvesting(0, ConfigManager.Of(entity).harvestableConfig.baseTime);
        var sound = actionContext.CreateEntity();
        sound.AddPlaySound(Constants.Audio.Clip.MINION_HARVESTING_1, null, true);
        sound.AddActionInfo(new ActionInfoComponent.Info { activator = minion });
    }
}
