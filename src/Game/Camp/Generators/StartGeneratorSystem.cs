/*
 * Reacts to changes of living generators that have no run in progress. When nothing is missing and
 * the store has room, it adds Generating, which GeneratorSystem then advances, and sets the
 * requirements back to the full amounts from the config.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Starts a production wherever there is room and all that it takes was fed.</summary>
public sealed class StartGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Generator).NoneOf(GameMatcher.DeadObject))
{
    protected override bool Filter(GameEntity entity) => entity is { hasGenerator: true, hasGenerating: false, isDeadObject: false };

    protected override void Execute(GameEntity entity)
    {
        var generator = entity.generator;
        if (!IsHungry(generator) && entity.CanGenerate())
        {
            Start(entity, generator);
        }

        // Cleared even when no run starts, so time left over counts only for a run that follows at
        // once. It must come after Start, which reads it as the run's starting time.
        generator.remainingTime = 0;
    }

    private static bool IsHungry(GeneratorComponent generator)
    {
        if (generator.requirements == null)
        {
            return false;
        }

        foreach (var missing in generator.requirements.Values)
        {
            if (missing > 0)
            {
                return true;
            }
        }

        return false;
    }

    private static void Start(GameEntity entity, GeneratorComponent generator)
    {
        AnalyticsUtils.SendPGeneratorEvent("start", entity.id.value);
        var config = ConfigManager.Of(entity).generatorConfig;
        entity.AddGenerating(config.timeToProduce.GetValue(), generator.remainingTime);
        if (generator.requirements == null || config.inputRequirements == null)
        {
            return;
        }

        // The next one takes as much again.
        generator.requirements.Clear();
        // Copied entry by entry, because feeding counts these numbers down and the config's own
        // amounts must stay whole.
        foreach (var (id, count) in config.inputRequirements)
        {
            generator.requirements.Add(id, count);
        }
    }
}
