using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>What goes on with the player wherever the game is.</summary>
public sealed class PlayerSystems(Contexts contexts) : Feature(
    new EnergySystem(contexts),
    new StatUpgradeSystem(contexts),
    new VIPBoostSystem(contexts));
