using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Keeps for each generator the living objects that it could be fed with, in the order in which they came.</summary>
public sealed class GeneratorRequirementProgressionSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly GameContext gameContext = contexts.game;

    private readonly Group<GameEntity> generators =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Generator).NoneOf(GameMatcher.Destroyed));

    /// <summary>Whoever carries it or holds it in a bubble or a hand has set it down.</summary>
    private readonly Collector<GameEntity> appeared = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.CampObject)
            .NoneOf(GameMatcher.DeadObject, GameMatcher.Carried, GameMatcher.Bubbled, GameMatcher.PickUp).Added());

    private readonly Collector<GameEntity> gone =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.Destroyed).Added());

    /// <summary>Notes the object with the generator if it is food for it.</summary>
    public static void CheckProgression(GameEntity generator, GameEntity entity)
    {
        if (entity.isDeadObject || generator.generator.requirements?.ContainsKey(entity.id.value) != true)
        {
            return;
        }
        // From the start with a list for each kind of food, or what was never seen would not seem to be missing.
        var amounts = generator.hasGeneratorRequirementProgression
            ? generator.generatorRequirementProgression.currentAmounts
            : generator.generator.requirements.Keys.ToDictionary(id => id, _ => new List<GameEntity>());
        var objects = amounts[entity.id.value];
        if (!objects.Contains(entity))
        {
            objects.Add(entity);
        }

        generator.ReplaceGeneratorRequirementProgression(amounts);
    }

    public void Execute()
    {
        foreach (var entity in appeared.TakeAll())
        {
            if (entity is { isEnabled: true, isDestroyed: false })
            {
                Add(entity);
            }
        }

        foreach (var entity in gone.TakeAll())
        {
            Remove(entity);
        }
    }

    public void TearDown()
    {
        appeared.Stop();
        gone.Stop();
    }

    private void Add(GameEntity entity)
    {
        if (!entity.hasGenerator)
        {
            foreach (var generator in generators)
            {
                CheckProgression(generator, entity);
            }

            return;
        }

        foreach (var id in entity.generator.requirements?.Keys ?? Enumerable.Empty<string>())
        {
            foreach (var food in gameContext.GetEntitiesWithId(id))
            {
                CheckProgression(entity, food);
            }
        }
    }

    /// <summary>The object may have lost its id by now.</summary>
    private void Remove(GameEntity entity)
    {
        foreach (var generator in generators)
        {
            if (!generator.hasGeneratorRequirementProgression)
            {
                continue;
            }

            var amounts = generator.generatorRequirementProgression.currentAmounts;
            var isKnown = false;
            foreach (var objects in amounts.Values)
            {
                isKnown |= objects.Remove(entity);
            }

            if (isKnown)
            {
                generator.ReplaceGeneratorRequirementProgression(amounts);
            }
        }
    }
}
