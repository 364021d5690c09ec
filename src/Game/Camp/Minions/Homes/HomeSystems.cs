using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The nights of minions: from the way to a home until they wake with new strength.</summary>
public sealed class HomeSystems(Contexts contexts) : Feature(
    new GoToHomeSystem(contexts),
    new StartSleepingSystem(contexts),
    new MergeSleepingSystem(contexts),
    new RechargeStaminaSystem(contexts),
    new RechargeMinionBellSystem(contexts),
    new DestroyHomeSystem(contexts));
