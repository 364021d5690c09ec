using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// The work of minions, from the player's wish to the pay. In this order a wish becomes a way within a frame, and a finished
/// harvest is paid in the frame in which it ends.
/// </summary>
public sealed class HarvestSystems(Contexts contexts) : Feature(
    new DoubleTapToHarvestSystem(contexts),
    new DragAndDropToHarvestSystem(contexts),
    new HarvestingSystem(contexts),
    new AssignHarvesterSystem(contexts),
    new StartHarvestingSystem(contexts),
    new HarvestActionSystem(contexts),
    new CancelHarvestingSystem(contexts));
