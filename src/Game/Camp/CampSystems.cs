/*
 * Builds the camp's systems and hands them to the base Feature as one ordered list. For generators
 * the order forms a loop: StartGeneratorSystem adds a run, GeneratorSystem advances it in the same
 * frame, and TapGeneratorSystem and MergeGeneratorSystem set the mark that CollectGeneratorSystem
 * answers further down. Collecting, filling and finishing a run change state that
 * StartGeneratorSystem or GeneratorSystem reads, and as both stand earlier, they respond in the
 * next frame.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Everything that goes on in the camp. The order decides what happens within one frame: a system sees in the same frame
/// what those before it did, and in the next one what those after it did. A tap belongs to the first that takes off its mark.
/// </summary>
public sealed class CampSystems(Contexts contexts) : Feature(InOrder(contexts))
{
    /// <summary>
    /// Static because the result is an argument of the base constructor, where no instance method
    /// can be called. Moving an entry can shift its effect by a frame: with CollectGeneratorSystem
    /// above TapGeneratorSystem, a tap would hand out products one frame later.
    /// GeneratorRequirementProgressionSystem stands below FillGeneratorSystem, so food eaten in a
    /// frame leaves the generators' lists in that same frame.
    /// </summary>
    public static ISystem[] InOrder(Contexts contexts) =>
    [
        new MoveToGridSystem(contexts),
        new HighlightObjectsSystem(contexts),
        new PossibleGridPositionSystem(contexts),
        new HighlightGridMergeableSystem(contexts),
        new HighlightOffGridMergeableSystem(contexts),
        new HighlightGridSwapSystem(contexts),
        new ChainMergeSystem(contexts),
        new CompleteGridDraggingSystem(contexts),
        new DetectGridMergeSystem(contexts),
        new DetectOffGridMergeSystem(contexts),
        new InitiateMergeSystem(contexts),
        new SwapSystem(contexts),
        new ProcessMergeSystem(contexts),
        new MergeHealSystem(contexts),
        new CompleteMergeSystem(contexts),
        new GridPlacementSystem(contexts),
        new EmptyTileSystem(contexts),
        new SellCampObjectSystem(contexts),
        new OpenBubbleSystem(contexts),
        new ActionSystems(contexts),
        new CarryingSystem(contexts),
        new CancelCarryingSystem(contexts),
        new HarvestSystems(contexts),
        new HomeSystems(contexts),
        new HealableSystem(contexts),
        new HealingOrbMovementSystem(contexts),
        new HealDeadTileSystem(contexts),
        new UnlockLandSystem(contexts),
        new UnlockTilesSystem(contexts),
        new DeadObjectSystem(contexts),
        new ChestTrackerSystem(contexts),
        new CalculatePowerSystem(contexts),
        new HighlightIdleHarvesterSystem(contexts),
        new NewDiscoverySystem(contexts),
        new UpdateStorageSystem(contexts),
        new MossSystem(contexts),
        new StartGeneratorSystem(contexts),
        new GeneratorSystem(contexts),
        new TapGeneratorSystem(contexts),
        new MergeGeneratorSystem(contexts),
        new CollectGeneratorSystem(contexts),
        new FillGeneratorSystem(contexts),
        new FinishGeneratorSystem(contexts),
        new DroneNotificationSystem(contexts),
        new ShopNotificationSystem(contexts),
        new MinionBookNotificationSystem(contexts),
        new AutoHarvestNotificationSystem(contexts),
        new InGameNotificationEventDispatcherSystem(contexts),
        new StartWanderingSystem(contexts),
        new WanderingSystem(contexts),
        new CancelWanderingSystem(contexts),
        new AutoMinionSystem(contexts),
        new FocusSystem(contexts),
        new DestroyBubbledObjectSystem(contexts),
        new GeneratorRequirementProgressionSystem(contexts),
        new PlayerLevelSystem(contexts),
        new TapAnimationSystem(contexts),
        new CampMusicSystem(contexts),
        new CampDropCleanupSystem(contexts),
    ];
}
