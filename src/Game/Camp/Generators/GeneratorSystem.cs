/*
 * Adds the frame's time to each running production and, once its duration is reached, turns it
 * into stored seeds. Each seed stands for one product, whose content CollectGeneratorSystem works
 * out when it hands it out. Finishing removes Generating and announces the generator, which lets
 * StartGeneratorSystem begin the next run with the time left over.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets productions go on and stores what they make. A generator that needs no food catches up after the player was away.
/// </summary>
public sealed class GeneratorSystem(Contexts contexts) : IExecuteSystem
{
    private const int SeedCount = int.MaxValue - 1;

    private readonly Group<GameEntity> running = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Generator, GameMatcher.Generating));

    public void Execute()
    {
        if (running.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var entity in running)
        {
            Advance(entity, deltaTime);
        }
    }

    private static void Advance(GameEntity entity, float deltaTime)
    {
        var (duration, before) = (entity.generating.duration, entity.generating.generateTime);
        // Written in place, which announces nothing; a step from 1.98 to 2.01 crosses a whole
        // second and is announced below.
        var time = entity.generating.generateTime = before + deltaTime;

        // Timers on the screen count whole seconds.
        if (MathF.Floor(time) > MathF.Floor(before))
        {
            entity.ReplaceGenerating(duration, time);
        }

        if (time >= duration)
        {
            Finish(entity, duration, time);
        }
    }

    private static void Finish(GameEntity entity, float duration, float time)
    {
        var generator = entity.generator;
        var isFed = generator.requirements is { Count: > 0 };
        var capacity = ConfigManager.Of(entity).generatorConfig.actionCapacity;
        // Without food, a time of 25 against a duration of 10 stores two products and leaves 5 for
        // the next run. A fed generator paid for one product only, so it gets one and no leftover.
        Store(generator, isFed ? 1 : (int)(time / duration), capacity);
        // When the store is full, the surplus time is not kept.
        if (generator.actionStorage.Count < capacity)
        {
            generator.remainingTime = isFed ? 0 : time % duration;
        }

        if (isFed)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.JUICE_PRODUCTION_COMPLETE, 1, 1);
        }

        entity.RemoveGenerating();
        entity.ReplaceGenerator();
        AnalyticsUtils.SendPGeneratorEvent("achieve", entity.id.value);
    }

    private static void Store(GeneratorComponent generator, int count, int capacity)
    {
        for (var i = 0; i < count && generator.actionStorage.Count < capacity; i++)
        {
            generator.actionStorage.Add(generator.lastSeed);
            // The remainder wraps the seed back to 0 before adding 1 could overflow.
            generator.lastSeed = (generator.lastSeed + 1) % SeedCount;
        }
    }
}
