/*
 * Takes the frame's seconds off each running timer and sets the mark at zero or below. The group
 * leaves out marked entities, so a timer that has run out is not counted down further.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Marks entities whose time is up; the next frame removes them.</summary>
public sealed class DestroyTimerSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> timed = contexts.game.GetGroup(GameMatcher.DestroyTimer.NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (timed.Count == 0)
        {
            return;
        }

        var seconds = Stage.Current.Clock.DeltaTime;
        foreach (var entity in timed)
        {
            entity.destroyTimer.time -= seconds;
            if (entity.destroyTimer.time <= 0)
            {
                entity.isDestroyed = true;
            }
        }
    }
}
