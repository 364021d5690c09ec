using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Level;

/// <summary>What goes on with the player wherever the game is.</summary>
public sealed class PlayerSystems : Feature
{
    public PlayerSystems(Contexts contexts)
    {
        Add(new EnergySystem(contexts));
        Add(new StatUpgradeSystem(contexts));
        Add(new VIPBoostSystem(contexts));
    }
}
