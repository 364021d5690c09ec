/*
 * Pins the order of the camp systems. The names in Order are split apart and compared, one by one,
 * with the type names of what CampSystems.InOrder returns for a fresh Contexts. A system that is
 * added, removed, renamed or moved fails the test until the list says the same. No system is
 * executed here.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

/// <summary>The order decides what a player sees happen in one frame, so it must not change by accident.</summary>
public sealed class CampOrderTests
{
    private const string Order = """
        MoveToGridSystem HighlightObjectsSystem PossibleGridPositionSystem HighlightGridMergeableSystem HighlightOffGridMergeableSystem
        HighlightGridSwapSystem ChainMergeSystem CompleteGridDraggingSystem DetectGridMergeSystem DetectOffGridMergeSystem
        InitiateMergeSystem SwapSystem ProcessMergeSystem MergeHealSystem CompleteMergeSystem GridPlacementSystem EmptyTileSystem
        SellCampObjectSystem OpenBubbleSystem ActionSystems CarryingSystem CancelCarryingSystem HarvestSystems HomeSystems HealableSystem
        HealingOrbMovementSystem HealDeadTileSystem UnlockLandSystem UnlockTilesSystem DeadObjectSystem ChestTrackerSystem
        CalculatePowerSystem HighlightIdleHarvesterSystem NewDiscoverySystem UpdateStorageSystem MossSystem StartGeneratorSystem
        GeneratorSystem TapGeneratorSystem MergeGeneratorSystem CollectGeneratorSystem FillGeneratorSystem FinishGeneratorSystem
        DroneNotificationSystem ShopNotificationSystem MinionBookNotificationSystem AutoHarvestNotificationSystem
        InGameNotificationEventDispatcherSystem StartWanderingSystem WanderingSystem CancelWanderingSystem AutoMinionSystem FocusSystem
        DestroyBubbledObjectSystem GeneratorRequirementProgressionSystem PlayerLevelSystem TapAnimationSystem CampDropCleanupSystem
        """;

    [Fact]
    public void CampSystemsRunInTheirOrder()
    {
        // The cast picks the char[] overload, since a bare null would fit several. A null
        // separator splits at any whitespace, so line breaks mean nothing, and a two-character
        // line ending leaves no empty name.
        var expected = Order.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(expected, CampSystems.InOrder(new Contexts()).Select(system => system.GetType().Name));
    }
}
