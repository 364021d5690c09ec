/*
 * Switches hinting objects between a pause and a hint of random lengths. In each frame at most one
 * of the two timers runs down, and when it ends the other is drawn from the general config; the
 * result is written back to the component.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets objects that want a tap hint at it now and then.</summary>
public sealed class TapAnimationSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> hinting =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.TapAnimation, GameMatcher.View).NoneOf(GameMatcher.DeadObject));

    public void Execute()
    {
        if (hinting.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        var general = GeneralVariablesConfig.Instance;
        foreach (var entity in hinting)
        {
            var (cooldown, duration) = (entity.tapAnimation.cooldown, entity.tapAnimation.duration);
            // The pause goes first. With .01 left and a frame of .02 it ends at -.01 and a
            // duration is drawn, which counts down from the next frame on. If both are zero or
            // less, nothing starts.
            if (cooldown > 0)
            {
                cooldown -= deltaTime;
                if (cooldown <= 0)
                {
                    duration = RandomSource.Shared.Float(general.tapAnimationDurationMin, general.tapAnimationDurationMax);
                }
            }
            else if (duration > 0)
            {
                duration -= deltaTime;
                if (duration <= 0)
                {
                    cooldown = RandomSource.Shared.Float(general.tapAnimationCooldownMin, general.tapAnimationCooldownMax);
                }
            }

            entity.ReplaceTapAnimation(cooldown, duration);
        }
    }
}
