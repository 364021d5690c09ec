using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets objects that want a tap hint at it now and then.</summary>
public sealed class TapAnimationSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>More at the same time would show nothing.</summary>
    private const int MostHints = 2;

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
        var shown = 0;
        foreach (var entity in hinting)
        {
            shown += entity.tapAnimation.duration > 0 ? 1 : 0;
        }

        foreach (var entity in hinting)
        {
            var (cooldown, duration) = (entity.tapAnimation.cooldown, entity.tapAnimation.duration);
            if (cooldown > 0)
            {
                cooldown -= deltaTime;
                if (cooldown <= 0 && (shown == MostHints || Stage.Current.Camera?.Shows(entity.position.value.Flat()) == false))
                {
                    cooldown = RandomSource.Shared.Float(1f, general.tapAnimationCooldownMin);
                }
                else if (cooldown <= 0)
                {
                    shown++;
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
