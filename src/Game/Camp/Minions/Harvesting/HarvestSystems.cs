using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>
/// The work of minions, from the player's wish to the pay. In this order a wish becomes a way within a frame, and a finished
/// harvest is paid in the frame in which it ends.
/// </summary>
public sealed class HarvestSystems : Feature
{
    public HarvestSystems(Contexts contexts)
    {
        Add(new DoubleTapToHarvestSystem(contexts));
        Add(new DragAndDropToHarvestSystem(contexts));
        Add(new HarvestingSystem(contexts));
        Add(new AssignHarvesterSystem(contexts));
        Add(new StartHarvestingSystem(contexts));
        Add(new HarvestActionSystem(contexts));
        Add(new CancelHarvestingSystem(contexts));
    }
}
