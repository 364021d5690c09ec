/*
 * Reacts when a harvestable object gets an AssignedHarvester, and either sends that minion there
 * or takes the assignment back. On success the minion gets the object as HarvestTarget, so both
 * point at each other from then on. Refuse handles a minion that already has a target.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Sends minions to the objects that they are to harvest, as long as there is room for what they will bring.</summary>
public sealed class AssignHarvesterSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game, GameMatcher.AllOf(GameMatcher.Harvestable, GameMatcher.AssignedHarvester).NoneOf(GameMatcher.Destroyed))
{
    private const float StopDistance = .5f;

    private readonly Group<GameEntity> emptyTiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty));

    protected override void Execute(GameEntity entity)
    {
        var minion = entity.assignedHarvester.harvester;
        if (emptyTiles.Count == 0)
        {
            HarvestTexts.ShowNoSpace(entity);
            entity.RemoveAssignedHarvester();
        }
        else if (!minion.isEnabled)
        {
            // Without this the object would stay reserved for a minion that no longer exists.
            entity.RemoveAssignedHarvester();
        }
        else if (minion.hasHarvestTarget)
        {
            Refuse(entity, minion);
        }
        else
        {
            Minions.Send(minion, entity, StopDistance);
            minion.AddHarvestTarget(entity);
        }
    }

    private static void Refuse(GameEntity entity, GameEntity minion)
    {
        ErrorReporting.RecordException(
            "Harvester already has harvest", $"Harvester already has harvest target! Harvester: {minion} Entity: {entity}");
        // The earlier target wins and the new object becomes free again. If both are the same
        // object, its assignment is still valid and stays.
        if (minion.harvestTarget.harvestable != entity)
        {
            entity.RemoveAssignedHarvester();
        }

        minion.isAvailable = false;
    }
}
