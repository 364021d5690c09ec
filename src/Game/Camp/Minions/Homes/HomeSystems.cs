using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>The nights of minions: from the way to a home until they wake with new strength.</summary>
public sealed class HomeSystems : Feature
{
    public HomeSystems(Contexts contexts)
    {
        Add(new GoToHomeSystem(contexts));
        Add(new StartSleepingSystem(contexts));
        Add(new MergeSleepingSystem(contexts));
        Add(new RechargeStaminaSystem(contexts));
        Add(new RechargeMinionBellSystem(contexts));
        Add(new DestroyHomeSystem(contexts));
    }
}
