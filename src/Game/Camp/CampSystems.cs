using Quorvel.Ecs;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Camp;

/// <summary>
/// Everything that goes on in the camp. The order decides what happens within one frame: a system sees in the same frame
/// what those before it did, and in the next one what those after it did.
/// </summary>
public sealed class CampSystems : Feature
{
    public CampSystems(Contexts contexts)
    {
        foreach (var system in InOrder(contexts))
            Add(system);
    }

    public static ISystem[] InOrder(Contexts contexts) =>
    [
        new MoveToGridSystem(contexts),
        // HighlightObjectsSystem
        // PossibleGridPositionSystem
        // HighlightGridMergeableSystem
        // HighlightOffGridMergeableSystem
        // HighlightGridSwapSystem
        // ChainMergeSystem
        // CompleteGridDraggingSystem
        // DetectGridMergeSystem
        // DetectOffGridMergeSystem
        // InitiateMergeSystem
        // SwapSystem
        // ProcessMergeSystem
        // MergeHealSystem
        // CompleteMergeSystem
        // GridPlacementSystem
        new EmptyTileSystem(contexts),
        // SellCampObjectSystem
        // OpenBubbleSystem
        new ActionSystems(contexts),
        // CarryingSystem
        // CancelCarryingSystem
        // HarvestSystems
        // HomeSystems
        // HealableSystem
        // HealingOrbMovementSystem
        // HealDeadTileSystem
        // UnlockLandSystem
        // UnlockTilesSystem
        // DeadObjectSystem
        // ChestTrackerSystem
        // CalculatePowerSystem
        // HighlightIdleHarvesterSystem
        // NewDiscoverySystem
        // UpdateStorageSystem
        // MossSystem
        // StartGeneratorSystem
        // GeneratorSystem
        // TapGeneratorSystem
        // MergeGeneratorSystem
        // CollectGeneratorSystem
        // FillGeneratorSystem
        // FinishGeneratorSystem
        // DroneNotificationSystem
        // ShopNotificationSystem
        // MinionBookNotificationSystem
        // AutoHarvestNotificationSystem
        // InGameNotificationEventDispatcherSystem
        // StartWanderingSystem
        // WanderingSystem
        // CancelWanderingSystem
        // AutoMinionSystem
        // FocusSystem
        // DestroyBubbledObjectSystem
        // GeneratorRequirementProgressionSystem
        // PlayerLevelSystem
        // TapAnimationSystem
        // CampDropCleanupSystem
    ];
}
