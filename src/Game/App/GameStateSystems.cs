using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// The states of the game and the changes between them. A state hears of a change in the frame in which an earlier
/// system asked for it, and otherwise in the next.
/// </summary>
public sealed class GameStateSystems(Contexts contexts) : Feature(
    new GameStateTransitionTimeSystem(contexts),
    new CampGameStateSystem(contexts),
    new TransitionGameStateSystem(contexts),
    new LevelGameStateSystem(contexts),
    new ChangeGameStateSystem(contexts));
