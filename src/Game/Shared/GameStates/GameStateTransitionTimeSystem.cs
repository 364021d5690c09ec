/*
 * Adds the frame's time to each running GameStateTransition and removes the component when its
 * time is over, which lets ChangeGameStateSystem carry out the request it sat on.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Counts down the wait before a change of state.</summary>
public sealed class GameStateTransitionTimeSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> waiting = contexts.game.GetGroup(GameMatcher.GameStateTransition);

    public void Execute()
    {
        foreach (var entity in waiting)
        {
            var transition = entity.gameStateTransition;
            transition.currentDuration += Stage.Current.Clock.DeltaTime;
            // Hitting the duration exactly still waits for another step.
            if (transition.currentDuration > transition.duration)
            {
                entity.RemoveGameStateTransition();
            }
        }
    }
}
