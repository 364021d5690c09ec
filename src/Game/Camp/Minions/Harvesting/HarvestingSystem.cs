/*
 * Adds the frame time to each running harvest and completes those whose duration is reached.
 * Completion swaps the assignment for HarvestCompleted, which HarvestActionSystem reads later in
 * the same frame. Cleanup must run after that and removes it again.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets harvests go on. A finished one costs the minion its stamina and is announced for the rest of the frame.</summary>
public sealed class HarvestingSystem(Contexts contexts) : IExecuteSystem, ICleanupSystem
{
    private readonly Group<GameEntity> harvested =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvesting, GameMatcher.AssignedHarvester).NoneOf(GameMatcher.Destroyed));

    private readonly Group<GameEntity> completed = contexts.game.GetGroup(GameMatcher.HarvestCompleted);

    public void Execute()
    {
        if (harvested.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var entity in harvested)
        {
            var (time, duration) = (entity.harvesting.timer + deltaTime, entity.harvesting.duration);
            entity.ReplaceHarvesting(time, duration);
            if (time >= duration)
            {
                Complete(entity);
            }
        }
    }

    public void Cleanup()
    {
        if (completed.Count == 0)
        {
            return;
        }

        foreach (var entity in completed)
        {
            entity.RemoveHarvestCompleted();
        }
    }

    private static void Complete(GameEntity entity)
    {
        // Read first, because the assignment that holds them is removed next.
        var (minion, isAuto) = (entity.assignedHarvester.harvester, entity.assignedHarvester.isAuto);
        entity.RemoveAssignedHarvester();
        entity.RemoveHarvesting();
        // With its minion gone, the harvest ends without cost and without pay.
        if (!minion.isEnabled)
        {
            return;
        }

        // Paid only here, so a harvest that is cancelled on the way costs nothing.
        minion.ReplaceHarvester(minion.harvester.currentStamina - ConfigManager.Of(entity).harvestableConfig.requiredStamina);
        minion.RemoveHarvestTarget();
        entity.AddHarvestCompleted(minion, isAuto);
    }
}
