using Quorvel.Ecs;
using Quorvel.Shadeforge.Camp;

namespace Quorvel.Shadeforge.Data;

/// <summary>
/// The states of the game and the changes between them. A state hears of a change in the frame in which an earlier
/// system asked for it, and otherwise in the next.
/// </summary>
public sealed class GameStateSystems : Feature
{
    public GameStateSystems(Contexts contexts)
    {
        foreach (var system in InOrder(contexts))
        {
            Add(system);
        }
    }

    public static ISystem[] InOrder(Contexts contexts) =>
    [
        new GameStateTransitionTimeSystem(contexts),
        new CampGameStateSystem(contexts),
        new TransitionGameStateSystem(contexts),
        new ChangeGameStateSystem(contexts),
    ];
}
